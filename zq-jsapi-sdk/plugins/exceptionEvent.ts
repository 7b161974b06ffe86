import { buildEvent, schemas } from '../events'
import { createId } from '../text'
import type { Core } from '../types'

export function reportException(core: Core, type: 'white' | 'freeze', replyDuration: number): void {
  const { pageViewId, pageCode } = core.state.curPvData
  const data = { eid: createId(), type, replyDuration, pageViewId, pageCode }
  const item = { schema: schemas.exceptionSchema, data }
  core.reportManager.enqueueRequest(buildEvent(core, 'exception', [item]))
}
