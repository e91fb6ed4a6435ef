type Answers = Map<string, Record<string, unknown>>

/** The answers by name, of each pupil on each phone. Whoever sends one again replaces it. */
const phones = new Map<unknown, Map<unknown, Answers>>()

export function saveAnswer(
  phone: unknown,
  pupilId: unknown,
  name: string,
  answer: Record<string, unknown>,
): void {
  const pupils = phones.get(phone) ?? new Map<unknown, Answers>()
  const answers = pupils.get(pupilId) ?? new Map()
  phones.set(phone, pupils.set(pupilId, answers.set(name, answer)))
}

export const savedAnswers = (phone: unknown, pupilId: unknown): Record<string, Record<string, unknown>> =>
  Object.fromEntries(phones.get(phone)?.get(pupilId) ?? [])

/** Those of all pupils who use the phone. */
export const answersOnPhone = (phone: unknown): Record<string, Record<string, unknown>> =>
  Object.fromEntries([...(phones.get(phone)?.values() ?? [])].flatMap(answers => [...answers]))
