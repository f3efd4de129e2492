/** Writes 30 as "30.0". */
const degrees = (value: number) => (Number.isInteger(value) ? value.toFixed(1) : String(value))

/** A place in the map provider's form, with the longitude first. */
export const mapPoint = (latitude: number, longitude: number) => `${degrees(longitude)},${degrees(latitude)}`
