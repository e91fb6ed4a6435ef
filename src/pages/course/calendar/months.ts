/** The first day of the month, at midnight. */
const monthOf = (date: Date) => new Date(date.getFullYear(), date.getMonth())

/** The months from the earlier date to the later one. */
export function monthsBetween(one: Date, other: Date): Date[] {
  const [from, to] = one < other ? [one, other] : [other, one]
  const months: Date[] = []
  for (let month = monthOf(from); month <= to; month = new Date(month.getFullYear(), month.getMonth() + 1)) {
    months.push(month)
  }
  return months
}

/** The days of a month by weeks that begin on Sunday: first a null for each day of the month before. */
export function daysOf(month: Date): (Date | null)[] {
  const [year, number] = [month.getFullYear(), month.getMonth()]
  const length = new Date(year, number + 1, 0).getDate()
  return [
    ...Array.from({ length: month.getDay() }, () => null),
    ...Array.from({ length }, (_, index) => new Date(year, number, index + 1)),
  ]
}

/** 20240305 */
export const dayKey = (date: Date): number =>
  date.getFullYear() * 10000 + (date.getMonth() + 1) * 100 + date.getDate()
