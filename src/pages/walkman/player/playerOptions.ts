import { KeyValue } from '@/publicModel/KeyValue.ts'

/** Stops with the material that is heard. */
export const afterCurrent = '0'
/** The pupil types the minutes. */
export const ownMinutes = '-1'

const optionsOf = (labels: readonly (readonly [key: string, label: string])[], selected: string) =>
  labels.map(([key, label]) => new KeyValue(key, label, key === selected))

/** How fast it plays. */
export const createRateOptions = (): KeyValue<string>[] =>
  optionsOf(
    ['0.5', '0.75', '1.0', '1.25', '1.5', '1.75', '2.0'].map(rate => [rate, `${rate}x`] as const),
    '1.0',
  )

/** When the listening ends by itself: seconds, but for the first, the second and the last. */
export const createTimerOptions = (): KeyValue<string>[] =>
  optionsOf(
    [
      ['', '不开启'],
      [afterCurrent, '播放当前声音后'],
      ['600', '10分钟后'],
      ['900', '15分钟后'],
      ['1800', '30分钟后'],
      ['3600', '60分钟后'],
      [ownMinutes, '自定义'],
    ],
    '',
  )

export function selectOption(options: readonly KeyValue[], isChosen: (option: KeyValue) => boolean): void {
  for (const option of options) option.selected = isChosen(option)
}
