import * as z from 'zod/mini'

/** How a mini-program introduces itself. */
export const AppletInfo = z.object({
  appId: z.string(),
  appTitle: z.string(),
  appAvatar: z.optional(z.string()),
  params: z.object({ desc: z.optional(z.string()) }),
  appStartParams: z.object({ path: z.string() }),
})
export type AppletInfo = z.infer<typeof AppletInfo>

const Introduction = z.object({ type: z.literal('applet'), applet: AppletInfo })

/** The mini-program's introduction, if the message is one. */
export const appletIn = (message: unknown) => z.safeParse(Introduction, message).data?.applet
