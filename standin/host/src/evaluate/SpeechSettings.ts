/** What can go wrong with the engines, with the words for people. */
export const speechTroubles = {
  none: 'Engines work',
  refused: 'Microphone refused',
  noStart: 'Fails to start',
  noResult: 'Fails while evaluating',
  silentStart: 'Never answers a start',
  silentResult: 'Never sends a result',
}

export type SpeechTrouble = keyof typeof speechTroubles

export interface SpeechState {
  trouble: SpeechTrouble
  /** Of every reading; null gives each word a score of its own. */
  score: number | null
  /** Scores of single words, such as "apple 45, pear 70". */
  words: string
}

/** How the engines behave and score, set by people on the host page and by tests. */
export class SpeechSettings {
  state: SpeechState = { trouble: 'none', score: null, words: '' }
  private readonly listeners = new Set<() => void>()

  subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  change(part: Partial<SpeechState>): void {
    this.state = { ...this.state, ...part }
    for (const listener of this.listeners) listener()
  }

  scoreOf(word: string): number {
    const name = word.toLowerCase()
    const set = [...this.state.words.toLowerCase().matchAll(/([a-z'’-]+)\s*:?\s*(\d+(?:\.\d+)?)/g)]
    const own = set.find(([, each]) => each === name)
    return own ? Number(own[2]) : (this.state.score ?? usualScore(name))
  }
}

const usualScores = [96, 88, 74, 91, 52, 85, 100, 67, 93, 79]

/** The same word always gets the same score. */
function usualScore(word: string): number {
  const sum = [...word].reduce((total, letter) => total + letter.charCodeAt(0), word.length)
  return usualScores[sum % usualScores.length] ?? 0
}
