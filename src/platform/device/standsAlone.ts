/**
 * Only iPhones tell whether the application was opened from the home screen. There it has no browser around it, which
 * could show or save a file.
 */
export const standsAlone = () => (navigator as { standalone?: boolean }).standalone

export const isIphone = () => standsAlone() !== undefined
