/** Letters and the engine's phone codes for them; the first that fits is taken. */
const spellings = `
  eigh=ey tion=sh+ax+n ough=ao igh=ay tch=ch dg=jh ch=ch sh=sh th=th ph=f wh=w wr=r kn=n ck=k qu=k+w ng=ng
  ee=iy ea=iy oo=uw ai=ey ay=ey oa=ow ow=ow ou=aw oi=oy oy=oy au=ao aw=ao ar=aa or=ao er=ax ir=er ur=er
  a=ae e=eh i=ih o=oo u=ah y=iy c=k j=jh h=hh x=k+s`
  .trim()
  .split(/\s+/)
  .map(entry => entry.split('='))

const longVowels: Record<string, string> = { a: 'ey', e: 'iy', i: 'ay', o: 'ow', u: 'uw' }

/** How an English word is spoken, near enough, in phone codes such as k, ae, t. */
export function phonesOf(word: string): string[] {
  const letters = word
    .toLowerCase()
    .replace(/[^a-z]/g, '')
    .replace(/([^aeiou])\1/g, '$1')
  // A silent "e" at the end makes the vowel before it long, as in "name".
  const [, start = '', vowel, consonant = ''] = /^(.*)([aeiou])([^aeiouwxy])e$/.exec(letters) ?? []
  if (vowel) return [...spell(start), longVowels[vowel] ?? vowel, ...spell(consonant)]
  return spell(letters.replace(/([aeiou].*[^aeiou])e$/, '$1'))
}

function spell(letters: string): string[] {
  const first = letters.charAt(0)
  if (!first) return []
  const [spelling = first, codes = first] = spellings.find(([each = '']) => letters.startsWith(each)) ?? []
  return [...codes.split('+'), ...spell(letters.slice(spelling.length))]
}
