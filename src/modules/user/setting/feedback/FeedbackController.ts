/*
 * Holds the text of the feedback form and sends it, one submission at a time through `occupy`.
 */
import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { toast } from '@/design/overlay/feedback'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The form for the user's feedback about the application. */
export class FeedbackController {
  @observable accessor content = ''
  private readonly page = find(OpenPage)

  onInit() {
    // Gives the page the one field to keep, with the shape its value must have.
    this.page.keep(this, z.object({ content: z.string() }))
  }

  async submitFeedback() {
    const { content } = this
    if (!content) return toast('请输入反馈内容')
    await this.page.occupy(async () => {
      await Apis.userFeedback({ content }, { form: this })
      toast('提交成功')
      // Reached only after the request has succeeded. A failure throws before it, so the text
      // stays for another try.
      this.content = ''
    })
  }
}
