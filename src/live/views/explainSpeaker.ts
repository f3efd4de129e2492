import { toast } from '@/design/overlay/feedback'

/** Browsers can't switch between loudspeaker and earpiece, so the button only explains what to do. */
export const explainSpeaker = () => toast('请使用系统音量键调节')
