import { toast } from '@/design/overlay/feedback'

/** Loudspeaker or earpiece is the phone's own choice: browsers offer none. */
export const explainSpeaker = () => toast('请使用系统音量键调节')
