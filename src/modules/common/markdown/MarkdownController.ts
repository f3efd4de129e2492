import { observable } from 'mobx'
import { Apis } from '@/api/Apis'

/** A text that the operator keeps on the server under a key. */
export class MarkdownController {
  @observable accessor content = ''

  constructor(
    readonly title: string,
    private readonly key: string,
  ) {}

  onInit() {
    void this.loadMarkdown()
  }

  private async loadMarkdown() {
    this.content = (await Apis.baseCommParam({ key: this.key })) ?? ''
  }
}
