// Speaks the words and the syllables of the sample books, and the phonetic symbols. After a change of `units` or of the
// symbols run it: npx tsx standin/backend/words/record.ts. It needs espeak-ng and ffmpeg. All sounds lie one after the
// other in sounds.mp3, at the bytes that sounds.json names.
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { symbols } from '../phonetics/symbols.ts'
import { type Accent, type Word, words } from './words.ts'

const voices: Record<Accent, string> = { uk: 'en-gb', us: 'en-us' }
const accents = ['uk', 'us'] as const

/** Phonemes as espeak-ng writes them. Those that it writes alike are left out. */
const phonemes: Record<string, string> = Object.fromEntries(
  `iː=i: ɪ=I e=E æ=a ɑː=A: ɒ=0 ɔː=O: ʊ=U uː=u: ʌ=V ɜː=3: ə=@ ər=3 eɪ=eI aɪ=aI əʊ=oU oʊ=oU aʊ=aU ɪə=i@3 eə=e@
  ɔɪ=OI ʊə=U@ ʃ=S tʃ=tS dʒ=dZ θ=T ð=D ʒ=Z ɡ=g ŋ=N`
    .split(/\s+/)
    .map(pair => pair.split('=')),
)

const filter =
  'silenceremove=start_periods=1:start_threshold=-50dB,areverse,silenceremove=start_periods=1:start_threshold=-50dB,areverse,apad=pad_dur=0.08'

/** Each sound can be played alone: no frame uses bits of the one before. */
function speak(text: string, accent: Accent): Buffer {
  const wave = execFileSync('espeak-ng', ['-v', voices[accent], '-s', '135', '--stdout', text])
  const form = '-ar 16000 -ac 1 -b:a 24k -reservoir 0 -write_xing 0 -id3v2_version 0 -f mp3 -'.split(' ')
  return execFileSync('ffmpeg', ['-loglevel', 'error', '-i', '-', '-af', filter, ...form], { input: wave })
}

const phonemeText = (syllable: string[]) => `[[${syllable.map(each => phonemes[each] ?? each).join('')}]]`

const soundsOf = (word: Word) =>
  accents.flatMap(accent => [
    { name: `word-${word.id.slice(2)}-${accent}`, accent, text: word.name },
    ...word.phonetics[accent].map(each => ({ name: each.sound, accent, text: phonemeText(each.phonemes) })),
  ])

/** A consonant cannot be heard alone. */
const soundOfSymbol = ({ id, name }: (typeof symbols)[number]) => {
  const sound = name.slice(1, -1)
  const isVowel = /^[aeiouɪæɑɒɔʊʌɜə]/.test(sound)
  return { name: id, accent: 'uk' as const, text: phonemeText(isVowel ? [sound] : [sound, 'ə']) }
}

const places = new Map<string, [start: number, length: number]>()
const recorded = new Map<string, [start: number, length: number]>()
const parts: Buffer[] = []
let end = 0
for (const { name, accent, text } of [...words.flatMap(soundsOf), ...symbols.map(soundOfSymbol)]) {
  const key = `${text.startsWith('[[') ? '' : accent} ${text}`
  const known = recorded.get(key)
  if (known) {
    places.set(name, known)
    continue
  }
  const sound = speak(text, accent)
  recorded.set(key, [end, sound.length])
  places.set(name, [end, sound.length])
  parts.push(sound)
  end += sound.length
}

const file = (name: string) => fileURLToPath(new URL(name, import.meta.url))
writeFileSync(file('./sounds.mp3'), Buffer.concat(parts))
const lines = [...places].map(([name, place]) => `  "${name}": [${place.join(', ')}]`)
writeFileSync(file('./sounds.json'), `{\n${lines.join(',\n')}\n}\n`)
