/** An address that others may have: without the pupil's session. */
export const withoutSession = (address: string): string =>
  address.replace(/([?&])(?:authToken=[^&#]*(&?))+/gi, (_, before: string, after: string) => after && before)
