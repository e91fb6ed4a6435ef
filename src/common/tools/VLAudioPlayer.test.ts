import { expect, onTestFinished, test, vi } from 'vitest'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { pickMedia } from './pickMedia.ts'
import { VLAudioItem } from './VLAudioItem.ts'
import { VLAudioPlayer } from './VLAudioPlayer.ts'
import { WordItem } from './WordItem.ts'

function show(state: DocumentVisibilityState) {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  document.dispatchEvent(new Event('visibilitychange'))
}

test.each([
  { category: 'PlayAndRecord', heard: 'paused' },
  { category: 'Playback', heard: 'playing' },
])('a sound for $category is $heard while the app is hidden', async ({ category, heard }) => {
  onTestFinished(() => {
    show('visible')
    vi.restoreAllMocks()
  })
  new FakeHost()
  FakeSound.install()
  await VLAudioPlayer.release()
  const sound = new VLAudioItem('https://a.example/sentence.mp3')
  sound.category = category
  const states: unknown[] = []
  const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
    if (item === sound && type === 'PlayerState') states.push(value)
  })
  onTestFinished(() => changes.unsubscribe())
  await VLAudioPlayer.shared.play(sound)
  show('hidden')
  expect(states.at(-1)).toBe(heard)

  // Also one that is still loading.
  await VLAudioPlayer.stop()
  show('visible')
  const isPlaying = VLAudioPlayer.shared.play(sound)
  show('hidden')
  await isPlaying
  expect(states.at(-1)).toBe(heard)
})

test.each(['PlayAndRecord', 'Playback'])(
  'a sound for %s that still loads does not begin over a native page',
  async category => {
    new FakeHost()
    FakeSound.install()
    await VLAudioPlayer.release()
    const sound = new VLAudioItem('https://a.example/sentence.mp3')
    sound.category = category
    const isPlaying = VLAudioPlayer.shared.play(sound)
    await VLMethodChannel.shared.wxShare('https://a.example')
    await isPlaying
    expect(VLAudioPlayer.isPlaying).toBe(false)
  },
)

test.each([
  ['runs an exam', 'exam.online', () => VLMethodChannel.shared.examPracticeGroup({ toJson: () => ({}) })],
  ['shows its pictures', 'pickMedia', () => pickMedia({ type: 'video', maxSeconds: 60 })],
])('an album is silent while the host %s', async (_, method, open) => {
  const album = new VLAudioItem('https://a.example/album.mp3')
  album.category = 'Playback'
  const heard: boolean[] = []
  new FakeHost({ [method]: () => ({ data: heard.push(VLAudioPlayer.isPlaying) }) })
  FakeSound.install()
  await VLAudioPlayer.release()
  await VLAudioPlayer.shared.play(album)
  await open()
  expect(heard).toEqual([false])
})

test('a word whose sound comes late does not take the place of the next one', async () => {
  const late = new Promise(resolve => setTimeout(resolve, 50, '/kite.mp3'))
  new FakeHost({ 'word.audioPath': ({ item }) => (Object(item).wordId === 'kite' ? late : '/boat.mp3') })
  FakeSound.install()
  await VLAudioPlayer.release()
  const play = (wordId: string) => {
    const wordItem = new WordItem({ wordId })
    return VLAudioPlayer.shared.play(new VLAudioItem(`https://a.example/${wordId}.mp3`, { wordItem }))
  }
  await Promise.all([play('kite'), play('boat')])
  expect(VLAudioPlayer.shared.currentItem?.url).toBe('/boat.mp3')
})

test('a further tap on a word whose sound comes late does not put it off', async () => {
  let answers = 0
  new FakeHost({ 'word.audioPath': () => (answers++ === 0 ? '/kite.mp3' : new Promise(() => {})) })
  FakeSound.install()
  await VLAudioPlayer.release()
  const play = () => {
    const wordItem = new WordItem({ wordId: 'kite' })
    return VLAudioPlayer.shared.play(new VLAudioItem('https://a.example/kite.mp3', { wordItem }))
  }
  const first = play()
  void play()
  await first
  expect(VLAudioPlayer.isPlaying).toBe(true)
})

test('who plays a sound hears why it breaks off', async () => {
  new FakeHost()
  FakeSound.install()
  await VLAudioPlayer.release()
  const told: string[] = []
  await VLAudioPlayer.shared.playURL('https://a.example/sentence.mp3', text => told.push(text))
  FakeSound.current?.dispatchEvent(new Event('error'))
  expect(told).toEqual(['音频加载失败，请检查网络后重试'])
})
