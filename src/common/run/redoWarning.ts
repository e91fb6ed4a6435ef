/** What a pupil reads before a new attempt takes the place of the last one. */
export const redoWarning = '重新作答后，将清除你原先的学习记录哦~是否确定？'
