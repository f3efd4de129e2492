import { Helper } from '@/x_app_design/overlay/Helper'

/** Loudspeaker or earpiece is the phone's own choice: browsers offer none. */
export const explainSpeaker = () => Helper.toast('请使用系统音量键调节')
