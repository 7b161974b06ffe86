/*
 * Sends each tagged message to the native app's log and, outside production, also to the browser
 * console.
 */
import { isProd } from '../env'
import { hostLog } from './hostLog'

export function consoleLog(...values: unknown[]): void {
  if (!isProd()) console.log(...values)
}

export function logInfo(tag: string, details?: unknown): void {
  hostLog.info(tag, details)
  consoleLog(tag, details)
}

export function logError(tag: string, details?: unknown): void {
  hostLog.error(tag, details)
  consoleLog(tag, details)
}
