import { expect, test } from 'vitest'
import { WrittenWord } from './WrittenWord.ts'

test.each([
  { name: 'Kite', typed: 'kITE', text: 'kITE', isRight: true },
  { name: 'kite', typed: 'kiet', text: 'kiet', isRight: false },
  { name: ' ice  cream ', typed: 'ice cream', text: 'ice cream', isRight: true },
  { name: 'ice cream', typed: 'icecream', text: 'ice cream', isRight: true },
  { name: "o'clock", typed: 'o’clock', text: 'o’clock', isRight: true },
  { name: 'T–shirt', typed: 't-shirt', text: 't-shirt', isRight: true },
  { name: 'cafe\u0301', typed: 'cafe', text: 'cafe', isRight: true },
  { name: 'from … to …', typed: 'from.to.', text: 'from . to .', isRight: true },
  { name: 'a.m.', typed: 'a。m。', text: 'a。m。', isRight: true },
  { name: 'ice\u200b cream\u200e', typed: 'ice cream', text: 'ice cream', isRight: true },
  { name: 'cat', typed: 'ｃａｔｓ', text: 'ｃａｔ', isRight: true },
  { name: null, typed: 'x', text: '', isRight: false },
])('$name, typed as $typed, is right: $isRight', ({ name, typed, text, isRight }) => {
  const word = new WrittenWord(name)
  word.type(typed)
  expect([word.text, word.isFull, word.isRight]).toEqual([text, true, isRight])
  expect(new WrittenWord(name, word.text).text).toBe(text)
})

test('letters are taken away backwards and replaced one by one', () => {
  const word = new WrittenWord('kite')
  word.type('kit')
  word.erase()
  word.erase()
  expect([word.text, word.cursor]).toEqual(['k', 1])
  word.type('itex')
  expect([word.text, word.cursor]).toEqual(['kite', 3])

  word.moveTo(1)
  word.type('ab')
  expect(word.text).toBe('kate')
  word.moveTo(1)
  word.erase()
  expect([word.text, word.isFull, word.cursor]).toEqual(['kte', false, 1])
  word.erase()
  expect([word.text, word.cursor]).toEqual(['te', 0])
  word.type('ki')
  expect(word.text).toBe('kite')
})
