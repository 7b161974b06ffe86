export * from './deleteState'
