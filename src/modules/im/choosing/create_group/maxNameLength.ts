/** Of a group's name, and of one's own in it: so many characters can be typed, and so many UTF-16 units are stored. */
export const MAX_NAME_LENGTH = 15
