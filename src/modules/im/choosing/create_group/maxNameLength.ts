/** The longest name of a group, or of a member in it. The field counts characters; the server counts UTF-16 units. */
export const MAX_NAME_LENGTH = 15
