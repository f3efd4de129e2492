import { observable } from 'mobx'
import { Apis } from '@/api/Apis'

/** A page that the operator keeps on the server as HTML under a key. */
export class HtmlController {
  @observable accessor content = ''

  constructor(private readonly key: string) {}

  onInit() {
    void this.loadHtml()
  }

  private async loadHtml() {
    this.content = (await Apis.baseCommParam({ key: this.key })) ?? ''
  }
}
