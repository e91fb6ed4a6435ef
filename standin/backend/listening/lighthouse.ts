/** A story of more than a minute. */
const lines: [begin: number, end: number, text: string, translation: string][] = [
  [
    0,
    5.33,
    'Long ago, a girl named Anna lived in a lighthouse by the sea.',
    '很久以前，有个叫安娜的女孩住在海边的灯塔里。',
  ],
  [
    5.78,
    12.62,
    'Every evening her father climbed one hundred and twenty steps to light the lamp.',
    '每天傍晚，爸爸都要爬一百二十级台阶去点灯。',
  ],
  [
    13.07,
    17.48,
    '“Ships need a friend in the dark,” he always said.',
    '“黑夜里的船需要一个朋友。”他总是这样说。',
  ],
  [
    17.93,
    24.05,
    'One winter night a big storm came, and her father was not at home.',
    '一个冬天的夜晚，来了一场大风暴，而爸爸不在家。',
  ],
  [
    24.5,
    29.63,
    'The wind was so loud that Anna could not hear her own voice.',
    '风声大得安娜听不见自己的声音。',
  ],
  [
    30.08,
    35.08,
    'She looked out of the window and saw a small light on the water.',
    '她往窗外看，看见水面上有一点小小的光。',
  ],
  [
    35.53,
    41.06,
    'It was a fishing boat, and it was coming too close to the rocks!',
    '那是一条渔船，它离礁石太近了！',
  ],
  [
    41.51,
    47.07,
    'Anna took the matches and ran up the stairs as fast as she could.',
    '安娜拿起火柴，飞快地跑上楼梯。',
  ],
  [
    47.52,
    52.86,
    'Her hands were cold, but at last the great lamp was burning.',
    '她的手冰冷，但大灯终于亮了起来。',
  ],
  [53.31, 58, 'The boat turned slowly and sailed back to the deep water.', '渔船慢慢地掉头，驶回了深水里。'],
  [
    58.45,
    63.82,
    'In the morning three fishermen knocked at the door with a basket of fish.',
    '早上，三个渔夫提着一篮鱼来敲门。',
  ],
  [64.27, 68.58, '“Who is the keeper of this lighthouse?” they asked.', '“谁是这座灯塔的守护人？”他们问。'],
  [69.03, 74.27, 'Anna smiled. “Last night,” she said, “it was me.”', '安娜笑了。“昨天晚上，”她说，“是我。”'],
]

export const lighthouse = lines.map(([sectionBeginTime, sectionEndTime, originalText, translatedText]) => ({
  sectionBeginTime,
  sectionEndTime,
  originalText,
  translatedText,
}))
