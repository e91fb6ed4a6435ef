/** One page of a list, as the call asks for it. */
export function pageOf<Row>(rows: readonly Row[], { page, pageSize }: Record<string, unknown>) {
  const [number, size] = [Number(page), Number(pageSize)]
  return { total: rows.length, pageContents: rows.slice((number - 1) * size, number * size) }
}
