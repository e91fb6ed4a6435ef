/** Web views of before 2021 make none themselves. */
export const uniqueId = (): string => Math.random().toString(36).slice(2)
