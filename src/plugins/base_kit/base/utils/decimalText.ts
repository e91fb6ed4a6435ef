/** With one decimal at least: "85.0", "72.25". */
export const decimalText = (value: number): string =>
  Number.isInteger(value) ? value.toFixed(1) : String(value)
