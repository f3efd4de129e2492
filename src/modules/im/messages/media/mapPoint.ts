/** Whole degrees keep their decimal point. */
const degrees = (value: number) => (Number.isInteger(value) ? value.toFixed(1) : String(value))

/** A place as the map provider writes it: longitude first. */
export const mapPoint = (latitude: number, longitude: number) => `${degrees(longitude)},${degrees(latitude)}`
