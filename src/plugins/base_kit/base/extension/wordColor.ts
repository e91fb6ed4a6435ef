import { scoreColor } from './scoreColor.ts'

/** Negative values colour text that has no score. */
const fixedColors = new Map([
  [-100, 0xff1976ff],
  [-1, 0xff333333],
  [-2, 0xffffffff],
  [-3, 0xff000000],
  [-4, 0xff93a2aa],
  [-5, 0xff597280],
  [-6, 0xff199bff],
  [-7, 0xff3d454a],
  [-8, 0xff828f97],
  [-9, 0xff999999],
])

/** The colour of a word in a scored text. */
export const wordColor = (score: number): number => fixedColors.get(score) ?? scoreColor(score)
