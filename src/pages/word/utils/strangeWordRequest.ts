import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'

/** Puts a word into the pupil's own book of strange words, or takes it out. */
export const strangeWordRequest = (wordId: string, isStrange: boolean) =>
  new VLDioRequestTask({
    path: '/strangeWordBook/add',
    data: isStrange ? { wordIds: wordId } : { wordIds: wordId, state: '1' },
    bodyMode: 1,
    outlivesScreen: true,
  })
