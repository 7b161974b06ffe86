/*
 * Watches the browser's `longtask` entries and reports each one that lasts longer than
 * `freezeThreshold` milliseconds as a `freeze` exception.
 */
import { observeEntries } from '../entries'
import type { Core, Plugin } from '../types'
import { reportException } from './exceptionEvent'

export class TrackFreezePlugin implements Plugin {
  name = 'TrackFreezePlugin'
  freezeThreshold = 1000
  private core!: Core

  apply(core: Core): void {
    this.core = core
    // A configured 0 is kept and lets every long task through.
    this.freezeThreshold = core.config.freezeThreshold ?? this.freezeThreshold
    this.startDetect()
  }

  startDetect(): void {
    observeEntries('longtask', (entries) => {
      for (const { duration } of entries)
        if (duration > this.freezeThreshold) reportException(this.core, 'freeze', duration)
    })
  }
}
