/**
 * Whether the application was opened from an iPhone's home screen. There it has no browser around it, which could show
 * or save a file.
 */
export const standsAlone = (): boolean => (navigator as { standalone?: boolean }).standalone === true
