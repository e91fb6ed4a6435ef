import type { MessageDialogOptions } from '@/plugins/base_ui/widgets/MessageDialog.tsx'

/** The dialog for a pupil who cannot save a practice: the way out costs what was answered. */
export const unsavedExit = (retry: () => void, leave: () => void): [string, MessageDialogOptions] => [
  '保存失败，现在退出会丢失本次的记录哦~要再试一次吗？',
  {
    confirmText: '重试',
    cancelText: '退出',
    onWillPop: false,
    confirmCallback: retry,
    cancelCallback: leave,
  },
]
