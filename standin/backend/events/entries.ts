/*
 * Keeps the entries of pupils for contests, a separate list for each phone, and answers who stands
 * where. A phone's list starts as sample entries when of() is first called for it, and the methods
 * that take a phone reach the list through of(). Building the samples also stores one result
 * document per entry in the back end's objects, which the entry's infoUrl names. save() swaps in a
 * new list, and shown() turns an entry into a reply with its rank, which it finds by object
 * identity in ranking().
 */
import { readAloud } from '../../host/src/evaluate/Reading.ts'
import { singsound } from '../../host/src/evaluate/singsound.ts'
import type { Backend } from '../Backend.ts'
import { dubOf } from '../dubs.ts'
import { dubDocumentOf } from '../dubWorks.ts'
import { isLikedBy, type Liked } from '../likes.ts'
import { timeText } from '../orders.ts'
import { pupils } from '../pupils.ts'
import { readingText } from '../texts/texts.ts'
import { type Contest, contests } from './events.ts'

/** What a pupil has entered for a contest, as the back end keeps it. */
export interface Entry extends Liked {
  id: string
  userId: string
  userName: string
  clazzId: string | null
  clazzName: string | null
  schoolId: string | null
  schoolName: string | null
  headPhotoUrl: string | null
  worksActivityId: string
  activityMaterialType: string
  materialId: string
  score: number
  infoUrl: string
  infoVersion: string
  publishAt: string
}

/**
 * Here place is an index into places, not a rank, and photo is a file name in the media folder.
 */
type Contestant = [
  id: string,
  name: string,
  place: number,
  photo: string | null,
  score: number,
  likes: number,
]

const { schoolId, schoolName } = pupils.junior
/**
 * Taken from the junior pupil, so that the first two places carry the same school as the login
 * data.
 */
const school = { schoolId: String(schoolId), schoolName: String(schoolName) }

/** Where pupils come from. The first two are classes of the pupils who can log in. */
const places = [
  { ...school, clazzId: '3001', clazzName: '七年级2班' },
  { ...school, clazzId: '3002', clazzName: '高一5班' },
  { schoolId: '502', schoolName: '滨江外国语学校', clazzId: '4001', clazzName: '八年级1班' },
  {
    schoolId: '503',
    schoolName: '新疆维吾尔自治区喀什地区第二中学附属实验初级中学',
    clazzId: '5001',
    clazzName: '九年级实验12班',
  },
]

const contestants: Contestant[] = [
  ['2001', '梅若溪', 0, 'avatar-girl.jpg', 96.4, 23],
  ['2002', '赵子墨', 2, 'avatar-boy.jpg', 94, 8],
  ['2003', '阿卜杜热合曼·买买提艾力', 3, null, 92.5, 2],
  ['2004', '周舟', 1, 'avatar-girl.jpg', 89.2, 0],
  ['2005', '欧阳娜娜', 2, 'avatar-girl.jpg', 87, 5],
  ['2006', '李想', 0, 'avatar-boy.jpg', 84.6, 1],
  ['2007', '何田田', 1, null, 81, 3],
  ['2008', '司徒明轩', 2, 'avatar-boy.jpg', 77.7, 0],
  ['2009', '沈一', 0, 'avatar-girl.jpg', 73, 1],
  ['2010', '高飞', 2, 'avatar-boy.jpg', 68.8, 0],
  ['2011', '陆小曼', 3, 'avatar-girl.jpg', 61, 0],
  ['2012', '田野', 0, null, 55.5, 4],
  ['2013', '唐宁', 1, 'avatar-boy.jpg', 48, 0],
  ['2014', 'Charlotte 夏', 2, 'avatar-girl.jpg', 41, 0],
]

/** Texts that a pupil has read aloud for us. */
const readings: Record<string, { sound: string; length: number }> = {
  'text-kite': { sound: 'reading-kite.mp3', length: 42_000 },
  'text-library': { sound: 'reading-library.mp3', length: 17_700 },
}

/**
 * Makes up the result of a reading from the sample's score alone. A text without a recording gets
 * an empty sound and length 0, and an unknown text an empty refText.
 */
function readingDocumentOf(textId: string, score: number, { origin }: Backend) {
  const { sound = '', length = 0 } = readings[textId] ?? {}
  const refText = (readingText(textId, origin)?.originalText ?? '').replaceAll('#', '')
  // Words differ from the total by -12 to +12, depending on their length, and stop at 100. With a
  // score of 96.4, a word of three letters gets 96.4 - 12 + 6, rounded to 90, and one of four
  // letters would get 102 and is cut to 100.
  const scoreOf = (word: string) => Math.min(100, Math.round(score - 12 + ((word.length * 7) % 5) * 6))
  const reading = readAloud({ text: refText, phones: {}, length, isPhones: false, scoreOf })
  // The score stands after the spread so that it replaces whatever total the word scores lead to.
  // The document then agrees with the entry's own score.
  const result = { ...singsound['en.pred.score'](reading), overall: score }
  return { refText, result, audioUrl: `${origin}/media/${sound}`, engineType: 'singsound' }
}

/** Where others have entered something. The rest waits for the first pupil. */
const popular: Record<string, readonly string[]> = {
  'event-dub': ['dub-kite', 'dub-kite-2'],
  'event-reading': ['text-kite', 'text-library'],
  'event-ended': ['text-kite'],
  'event-final': ['dub-kite'],
}
/**
 * How many contestants, from the top of the list, take part. Contests not named here get all of
 * them.
 */
const fewOf: Record<string, number> = { 'event-ended': 2, 'event-final': 3 }

const hour = 60 * 60_000

function sampleEntries(backend: Backend): Entry[] {
  const { origin, objects } = backend
  const media = `${origin}/media`
  // The index is the position after filtering, so it counts only those who entered this material.
  // It spreads publishAt: index 0 is 4 hours ago, index 1 is (5 + 1) * 4 = 24 hours ago.
  const entryOf = (contest: Contest, contestant: Contestant, materialId: string, index: number): Entry => {
    const [userId, userName, place, photo, score, likes] = contestant
    // The key is used both for storing the document and in infoUrl, so the two must change
    // together.
    const key = `activity/${contest.id}-${materialId}-${userId}.info`
    const dub = dubOf(materialId)
    // An id that dubOf() does not know is taken for that of a text.
    const document = dub ? dubDocumentOf(dub, score, media) : readingDocumentOf(materialId, score, backend)
    objects.keep(`/velmo-main/${key}`, JSON.stringify(document))
    const photos = [`${media}/avatar-boy.jpg`, `${media}/avatar-girl.jpg`]
    return {
      id: `entry-${contest.id}-${materialId}-${userId}`,
      userId,
      userName,
      ...(places[place] ?? { schoolId: null, schoolName: null, clazzId: null, clazzName: null }),
      headPhotoUrl: photo && `${media}/${photo}`,
      worksActivityId: contest.id,
      activityMaterialType: contest.activityMaterialType,
      materialId,
      score,
      infoUrl: `http://velmo-main.${new URL(origin).host}/${key}`,
      infoVersion: '1.0.0',
      publishAt: timeText(Date.now() - (((index * 5) % 14) + 1) * 4 * hour),
      totalLikes: likes,
      likesUserList: Array.from({ length: Math.min(likes, 3) }, (_, at) => photos[at % 2] ?? ''),
    }
  }
  // The first material of a contest gets everybody allowed by fewOf, a later one only every third
  // contestant. For 14 contestants these are the indexes 0, 3, 6, 9 and 12, so five entries.
  return contests.flatMap(contest =>
    (popular[contest.id] ?? []).flatMap((materialId, at) =>
      contestants
        // Not everybody has entered more than one.
        .filter(
          (_, index) => index < (fewOf[contest.id] ?? contestants.length) && (at === 0 || index % 3 === 0),
        )
        .map((contestant, index) => entryOf(contest, contestant, materialId, index)),
    ),
  )
}

/** The best first. */
const byScore = (entries: readonly Entry[]) =>
  entries.toSorted((one, other) => other.score - one.score || one.publishAt.localeCompare(other.publishAt))

/** The entries for all contests. Each phone has a world of its own. */
export class Entries {
  private readonly phones = new Map<unknown, Entry[]>()

  constructor(private readonly backend: Backend) {}

  /**
   * The samples must be stored at once: built anew for each call, they would be other objects with
   * other times, and changes to an entry would be lost.
   */
  of(phone: unknown): Entry[] {
    const entries = this.phones.get(phone) ?? sampleEntries(this.backend)
    this.phones.set(phone, entries)
    return entries
  }

  ofContest(phone: unknown, contestId: unknown): Entry[] {
    return this.of(phone).filter(({ worksActivityId }) => worksActivityId === contestId)
  }

  ofMaterial(phone: unknown, { worksActivityId, materialId }: Record<string, unknown>): Entry[] {
    return this.ofContest(phone, worksActivityId).filter(entry => entry.materialId === materialId)
  }

  /** On any phone. */
  find(id: unknown): Entry | undefined {
    // Searches only the phones whose lists have been built by of() or save().
    return [...this.phones.values()].flat().find(entry => entry.id === id)
  }

  /** With his or her best entry, each pupil once. */
  ranking(phone: unknown, contestId: unknown): Entry[] {
    const best = new Map<string, Entry>()
    // Entries come best first, so the first one met for a pupil is the one to keep. The map
    // remembers the order of insertion, which makes its values the ranking without another sort.
    for (const entry of byScore(this.ofContest(phone, contestId)))
      if (!best.has(entry.userId)) best.set(entry.userId, entry)
    return [...best.values()]
  }

  best = byScore

  /** Takes the place of what the pupil has entered with the same material. */
  save(phone: unknown, data: Record<string, unknown>): Entry {
    const { userId, studentName, clazzId, schoolId } = data
    // The names of class and school are looked up by class id, and stay null for a class that is
    // not in places.
    const place = places.find(each => each.clazzId === clazzId)
    // The casts check nothing at run time; these values are stored just as they were sent.
    const { worksActivityId, materialId, activityMaterialType, headPhotoUrl } = data as unknown as Entry
    const { score, infoUrl, infoVersion } = data as unknown as Entry
    const entry: Entry = {
      id: `entry-${crypto.randomUUID()}`,
      userId: String(userId),
      userName: String(studentName ?? Object.values(pupils).find(({ id }) => id === userId)?.realName ?? ''),
      clazzId: String(clazzId),
      clazzName: place?.clazzName ?? null,
      schoolId: String(schoolId),
      schoolName: place?.schoolName ?? null,
      headPhotoUrl,
      worksActivityId,
      activityMaterialType,
      materialId,
      score,
      infoUrl,
      infoVersion,
      publishAt: timeText(),
      totalLikes: 0,
      likesUserList: [],
    }
    // Only an entry that agrees in pupil, material and contest is dropped. Scores are not
    // compared, so a lower one replaces a higher one too, and likes start again from 0.
    const others = this.of(phone).filter(
      each =>
        each.userId !== userId || each.materialId !== materialId || each.worksActivityId !== worksActivityId,
    )
    this.phones.set(phone, [...others, entry])
    return entry
  }

  /** As replies show it to a pupil, with its material and its place. */
  shown(phone: unknown, entry: Entry, pupilId: unknown) {
    const { likedBy: _, ...known } = entry
    const { origin } = this.backend
    const dub = dubOf(entry.materialId)
    // indexOf() compares objects, so the entry must come from this phone's list. An entry that is
    // not the pupil's best in the contest is not in the ranking, and its rank is null.
    const place = this.ranking(phone, entry.worksActivityId).indexOf(entry)
    return {
      ...known,
      likesFlag: isLikedBy(entry, pupilId),
      rank: place < 0 ? null : place + 1,
      materialName: dub?.title ?? readingText(entry.materialId, origin)?.shortName,
      coverUrl: dub ? `${origin}/media/${dub.id}.webp` : null,
    }
  }
}
