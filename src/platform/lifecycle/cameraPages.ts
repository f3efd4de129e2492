import { Occupation } from '../state/Occupation'

/**
 * Whether a page films, to take a picture or to find a code. Many phones open one camera at a time: whatever else uses it
 * lets go of it meanwhile, as it does in the background.
 */
export const cameraPages = new Occupation()
