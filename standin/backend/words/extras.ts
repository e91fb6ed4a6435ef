type Pair = [key: string, value: string]

interface Extra {
  synonyms?: Pair[]
  /** How words that are easily mixed up differ. */
  differences?: { title: string; tip: string; list: Pair[] }[]
  roots?: Pair[]
  /** Part of the meaning, in brackets. */
  derivative?: string
}

/** What only some entries of the dictionary hold, by the words. */
export const extras: Record<string, Extra> = {
  answer: {
    synonyms: [
      ['v. 回答；答复', 'reply; respond'],
      ['n. 答案；解决办法', 'solution; key'],
    ],
    differences: [
      {
        title: 'answer, reply',
        tip: '都有“回答”的意思，用法不同。',
        list: [
          ['answer ', '可以直接接宾语：answer a question。'],
          ['reply ', '后面要加 to：reply to a letter。'],
        ],
      },
      {
        title: 'answer the phone, answer the door',
        tip: 'answer 还可以表示“接（电话）”“应（门）”。',
        list: [['例 ', 'Nobody answered the door.']],
      },
    ],
  },
  beautiful: {
    synonyms: [['adj. 美丽的', 'lovely; pretty']],
    roots: [
      ['beauty', 'n. 美；美人'],
      ['beautifully', 'adv. 美好地'],
    ],
  },
  borrow: {
    differences: [
      {
        title: 'borrow, lend',
        tip: '方向相反的两个“借”。',
        list: [
          ['borrow ', '借进来：borrow a pen from Amy。'],
          ['lend ', '借出去：lend a pen to Amy。'],
        ],
      },
    ],
  },
  careful: {
    roots: [
      ['care', 'n. 照料；小心 v. 关心'],
      ['careless', 'adj. 粗心的'],
      ['carefully', 'adv. 小心地'],
      ['carefulness', 'n. 仔细'],
    ],
  },
  improve: { synonyms: [['v. 改进；改善', 'better; refine']], roots: [['improvement', 'n. 改进']] },
  journey: {
    synonyms: [['n. 旅行；旅程', 'trip; travel']],
    differences: [
      {
        title: 'journey, trip',
        tip: '都指从一地到另一地。',
        list: [
          ['journey ', '多指路途较长的旅行。'],
          ['trip ', '多指短途的、有往返的旅行。'],
        ],
      },
    ],
  },
  quiet: {
    synonyms: [['adj. 安静的', 'silent; calm']],
    roots: [['quietly', 'adv. 安静地']],
  },
  teacher: { derivative: '[teach → teacher]', roots: [['teach', 'v. 教；讲授']] },
}
