/**
 * All endpoints of the operator's API: `await Apis.orderInfoDetails({ id })`. Each is one row of a table in
 * `catalogue`. Only the tables that a page uses are loaded with it, as long as this stays a list of names.
 */
export * as Apis from './catalogue'
