import { type MountedOverlay, mountComponent } from '../../../components/overlays/mountComponent'
import type { Id } from '../../../core/records'
import TaskProgress from './TaskProgress.vue'

interface TaskOptions {
  taskId: Id
  /** What is counted. */
  taskTipsText?: string
  onClose?: () => void
}

let shown: MountedOverlay | undefined

/** Follows what the services do with several items, until it is done. */
export const taskStatusDialog = {
  show({ taskId, taskTipsText = '通过主题数', onClose }: TaskOptions): void {
    taskStatusDialog.hide()
    const close = () => {
      taskStatusDialog.hide()
      onClose?.()
    }
    shown = mountComponent({
      component: TaskProgress,
      props: { taskId, taskTipsText, onClose: close },
    })
    shown.parentNode.id = 'task-status-dialog-container'
    // Whoever goes back in a browser has no wish to wait for the end.
    window.addEventListener('hashchange', taskStatusDialog.hide, { once: true })
  },
  hide(): void {
    shown?.remove()
    shown = undefined
  },
}
