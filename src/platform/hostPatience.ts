const second = 1000
const minute = 60 * second

export interface Patience {
  /** Milliseconds after which a call counts as lost. */
  within: number
  /** Silence is no failure: the call then ends with null, as if the host had nothing to say. */
  mayBeSilent: boolean
}

const inGroup = (within: number, mayBeSilent: boolean, methods: string) =>
  methods.split(/\s+/).map(method => [method, { within, mayBeSilent }] as const)

/** How long the module waits for an answer, by method. */
const patienceOf = new Map<string, Patience>([
  // What the host only does. Hosts may leave these without an answer.
  ...inGroup(
    3 * second,
    true,
    `toast reportEvent reportError reportOralEvaluate reportCrashError addPagePath word.deleteAudio
    audioSession.changePlayMode ready setPreferredOrientations showSystemBars setStatusBarIcons move runScript close`,
  ),
  // What the phone has at hand. Screens and the start wait for it.
  ...inGroup(
    5 * second,
    false,
    `Cache allKey AnswerData getDataByInfoURL setDataByInfoURL ossFileClear loadPublicData documentsDirectory
    audioFilePath resource.exist getNetworkType protect reveal`,
  ),
  // What goes over the network, or takes a moment.
  ...inGroup(minute, false, 'request authorityRecord copyObject loadDataText deleteAllCache resource.delete'),
  // What may be large.
  ...inGroup(10 * minute, false, 'uploadData audioClip.mergeAndStitching'),
  ...inGroup(30 * minute, false, 'uploadFile'),
  // What waits for the pupil: pages and questions of the host.
  ...inGroup(
    120 * minute,
    true,
    `nativePath login permissions callPhone openContactAssistant task exam.online practice.group
    practice.reading.extend`,
  ),
  ['pickMedia', { within: 120 * minute, mayBeSilent: false }],
])

const usual: Patience = { within: 15 * second, mayBeSilent: false }

export const patienceWith = (method: string): Patience => patienceOf.get(method) ?? usual
