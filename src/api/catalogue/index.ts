export * from './account'
export * from './meetingAndDrama'
export * from './messaging'
export * from './shop'
