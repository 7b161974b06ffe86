import { type MountedOverlay, mountComponent } from '../../../components/overlays/mountComponent'
import type { Id } from '../../../core/records'
import TaskProgress from './TaskProgress.vue'

interface TaskOptions {
  taskId: Id
  taskTipsText?: string
  onClose?: () => void
}

let shown: MountedOverlay | undefined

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
    // The dialog is not part of the page, so it must be closed if the user leaves the page.
    window.addEventListener('hashchange', taskStatusDialog.hide, { once: true })
  },
  hide(): void {
    shown?.remove()
    shown = undefined
  },
}
