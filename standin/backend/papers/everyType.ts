/*
 * Builds one large paper out of nested calls: `choices` or `withRight` make the options, `lib`
 * joins them with a text and a score, `question` and `title` add up the scores, and `paper`
 * numbers everything. The ids come from the positions, so `paper-all-3-1-2` is the second gap of
 * the cloze, and a title put in before it would change that id. Gaps in a text and the libs of its
 * question are matched by order alone, so both must be changed together. Media stay as
 * placeholders until `paperOf` puts in the address.
 */
import { choices, lib, media, paper, question, title, withRight } from './paperParts.ts'

/**
 * The address must be the very start of its string, because `paperOf` replaces `media:` only right
 * after a quotation mark. That still works where a list of pictures is itself written as JSON, as
 * in `fileList`: the mark there is escaped, but it stands directly before `media:` all the same.
 * Where names are mapped, call this with the name only, as `map` would otherwise pass the index as
 * the width.
 */
const pictureOf = (file: string, width = 120, height = 120) => ({ fileUrl: media(file), width, height })

/**
 * Has five gaps, and the cloze question gives five libs in the same order: got, strong, higher,
 * broke, very. At 1.5 marks each they make 7.5. A gap added here needs a lib at the same place, or
 * the later answers slide to the wrong gaps. The line breaks are part of the text, so its lines
 * must not be indented to fit the code.
 */
const festival = `<c><b>The Kite Festival</b></c>
Every spring our town has a kite festival. Last Saturday my cousin Lily and I <t></t> up early and took the first bus to the river. The sky was blue and the wind was <t></t>, so it was a perfect day for kites.

Lily's kite looked like a butterfly. It flew <t></t> than all the others! Suddenly the string <t></t>, and the kite sailed over the old bridge. We ran after it and found it in a tree. An old man with a long stick helped us. "Thank you <t></t> much!" said Lily. He only smiled and pointed at the sky.`

/**
 * Two questions use this text, the one with choices and the one with written answers, so a changed
 * fact must be changed in both. The answers hang on the twelve chairs, the 3,500 books, the
 * flowers and the Saturday hours: of the times offered only 11:30 lies between 10:00 and 16:00.
 * The wrong choices "Three." and "Five." also occur here, as the weeks and the books of a loan.
 */
const library = `Dear reader,

Our library opens again on Monday, 3 March. There are now 3,500 new books, a quiet room for homework and a small garden with twelve chairs.

<b>Opening hours</b>
Monday to Friday: 9:00 – 18:00
Saturday: 10:00 – 16:00
Sunday: closed

You can borrow five books for three weeks. If you keep a book for too long, you do not pay anything, but you water the flowers in our garden for one afternoon!

<r>The library team</r>`

/**
 * The order is the answer: the sentence at place 0 is right for the first gap, place 1 for the
 * second, and so on to place 3. The fifth sentence is never right and is the one left over. Every
 * gap offers all five, so the letters stay the same throughout; for the third gap "C. After that,
 * glue the paper on the bamboo." is marked. A new sentence in the middle would shift the right
 * answers of the gaps after it.
 */
const sortOptions = [
  'First, cut two thin pieces of bamboo.',
  'Then tie them together like a cross.',
  'After that, glue the paper on the bamboo.',
  'Finally, add a long tail and a string.',
  'Kites are cheap in every shop.',
]

/**
 * Two questions go through these by place. Matching pictures with words takes the right word from
 * `wordOfPicture`, and choosing a word for a picture has its own list of places, 0, 2, 3 and 4,
 * which skips the boat. Reordering the pictures means reordering both lists. A picture added
 * without an entry there raises no error: it falls back to place 0 and marks the first word as
 * right.
 */
const pictures = [
  'picture-kite.webp',
  'picture-flower.webp',
  'picture-umbrella.webp',
  'picture-butterfly.webp',
]
/**
 * No word stands at the place of its own picture. The flower is picture 1, `wordOfPicture[1]` is
 * 3, and `withRight` marks the word at place 3, which `lib` then shows as "D. a flower". When the
 * words change places, `wordOfPicture` must follow.
 */
const pictureWords = ['an umbrella', 'a butterfly', 'a kite', 'a flower']
/** The place of each picture's word among the words. */
const wordOfPicture = [2, 3, 0, 1]

/** A paper with every type of question, with pictures, a sound and every text of the analysis. */
export const everyType = paper('paper-all', '第三单元综合练习：The Kite Festival 风筝节', [
  title('一、单项选择', [
    question(
      1,
      [
        lib(
          {
            text: '1. — What is the weather like today?<br>— It is ____. Let us fly a kite!',
            score: 2,
            translate: '放风筝需要有风，所以选 windy（有风的）。sunny 和 rainy 都不能说明可以放风筝。',
            passage: '——今天天气怎么样？<br>——有风。我们去放风筝吧！',
            testPoints: ['天气形容词', '固定搭配'],
            source: '七年级上册 Unit 3',
          },
          choices('*windy', 'sunny', 'rainy', 'snowy'),
        ),
      ],
      { description: '从四个选项中选出<b>一个</b>最佳答案。每小题 2 分。' },
    ),
    question(
      1,
      [
        lib(
          {
            text: '2. What did they build?<image:1>',
            score: 2,
            textFileUrlList: [pictureOf('picture-kite.webp')],
          },
          [
            { picture: 'picture-umbrella.webp' },
            { picture: 'picture-kite.webp', isRight: true },
            { text: 'a boat', picture: 'picture-flower.webp' },
          ],
        ),
      ],
      {
        audioUrl: media('sentence-kite.mp3'),
        listenMaterial: 'We built a <t>kite</t> out of paper, string and thin bamboo.',
        content: '听句子，选出你听到的物品。',
      },
    ),
  ]),
  title('二、多项选择', [
    question(12, [
      lib(
        {
          text: '3. Which of these can you see in the sky?',
          score: 3,
          translate: '风筝和蝴蝶都能飞在空中。',
          testPoints: ['名词辨析'],
        },
        choices('*a kite', 'a bridge', '*a butterfly', 'a library'),
      ),
    ]),
  ]),
  title('三、完形填空', [
    question(
      2,
      [
        lib({ score: 1.5 }, choices('get', '*got', 'gets', 'getting')),
        lib({ score: 1.5 }, choices('*strong', 'strongly', 'stronger', 'strength')),
        lib({ score: 1.5 }, choices('high', 'highest', '*higher', 'highly')),
        lib({ score: 1.5 }, choices('*broke', 'stood', 'sang', 'slept')),
        lib({ score: 1.5 }, choices('too', '*very', 'many', 'quite')),
      ],
      {
        content: festival,
        description: '先通读全文，再从每题的四个选项中选出最佳答案。',
        analysis: '短文讲的是去年春天的事，动词用过去式；than 提示用比较级。',
        resume: '作者和表妹去河边参加风筝节，风筝断线后一位老人帮了他们。',
        translate: '每年春天，我们镇上都有风筝节。上周六，我和表妹莉莉早早起床，坐第一班公交车去了河边……',
        testPointList: ['一般过去时', '形容词比较级'],
        source: '原创',
      },
    ),
  ]),
  title('四、阅读理解', [
    question(
      3,
      [
        lib(
          { text: 'How many chairs are there in the garden?', score: 2 },
          choices('Three.', 'Five.', '*Twelve.', 'Eighteen.'),
        ),
        lib(
          { text: 'When can you go to the library on Saturday?', score: 2 },
          choices('At 9:00.', '*At 11:30.', 'At 17:00.', 'It is closed.'),
        ),
        lib(
          { text: 'What do you do if you keep a book for too long?', score: 2 },
          choices(
            'You pay for it.',
            'You buy a new one for the library and read it to the younger children on Sunday.',
            '*You water the flowers.',
          ),
        ),
      ],
      {
        content: library,
        analysis: '答案都在通知里：先找关键词，再读前后句。',
        resume: '图书馆重新开放的通知。',
      },
    ),
  ]),
  title('五、阅读回答', [
    question(
      13,
      [
        lib({
          text: 'How many new books does the library have?',
          answers: ['3,500', 'It has 3,500 new books', 'There are 3,500 new books'],
          keys: ['3500/three thousand five hundred'],
          score: 3,
        }),
        lib({
          text: 'What is new in the library?',
          answers: ['A quiet room for homework and a small garden'],
          keys: ['quiet room&garden&books'],
          score: 3,
        }),
      ],
      { content: library, description: '根据短文内容回答问题，答案不超过 12 个词。' },
    ),
  ]),
  title(
    '六、短文填空',
    [
      question(
        4,
        [
          lib({ answers: ['flowers'], score: 1 }),
          lib({ answers: ["doesn't", 'does not'], score: 1 }),
          lib({ answers: ['watering'], score: 1 }),
        ],
        {
          content:
            'My sister likes <t></t> very much. She has a small garden behind the house. When it <t><90></t> rain, she is busy <t><110></t> them every morning. <image:1>',
          fileList: JSON.stringify([pictureOf('picture-flower.webp', 90, 90)]),
          translate: '我姐姐非常喜欢花。她在房子后面有一个小花园。不下雨的时候，她每天早上都忙着给花浇水。',
          analysis: 'be busy doing sth. 意为“忙着做某事”。',
        },
      ),
    ],
    `<b>读一读，再填空</b>
下面的短文少了三个词。想一想：空前空后的词要求你填什么形式？一个空可以填一个词，也可以填它的缩写。`,
  ),
  title('七、综合填空', [
    question(
      5,
      [
        lib({ answers: ['built'], score: 1 }),
        lib({ answers: ['kites'], score: 1 }),
        lib({ answers: ['thinner'], score: 1 }),
      ],
      {
        content:
          'Yesterday we <t></t> (build) two <t></t> (kite) at school. The bamboo was <t></t> (thin) than a pencil.',
        description: '用括号里所给单词的适当形式填空。',
      },
    ),
  ]),
  title('八、单项填空', [
    question(
      6,
      [
        lib({
          text: 'Look! The boy <t><60></t> <t></t> (fly) a kite by the river.',
          textFileUrl: media('picture-kite.webp'),
          answers: ['is flying'],
          score: 2,
          translate: 'Look! 提示用现在进行时：is + flying。',
          passage: '看！那个男孩正在河边放风筝。',
        }),
        lib({
          text: 'The programmers write their games in <t></t> (C 升调的写法).',
          answers: ['C#', 'C sharp'],
          score: 1,
        }),
      ],
      { content: '根据句意和提示，把句子补充完整。' },
    ),
  ]),
  title('九、补全句子', [
    question(8, [
      lib({
        text: '妈妈让我带上雨伞。<br>My mother asked me <t>to take an umbrella</t> with me.',
        textFileUrl: media('picture-umbrella.webp'),
        answers: ['to take an umbrella', 'to bring an umbrella'],
        keys: ['take&umbrella'],
        score: 3,
        translate: 'ask sb. to do sth. 意为“让某人做某事”。',
      }),
    ]),
  ]),
  title('十、选择排序', [
    question(
      7,
      [0, 1, 2, 3].map(right => lib({ score: 1 }, withRight(sortOptions, right))),
      {
        content:
          '<b>How to build a kite</b>\nYou need paper, glue and thin bamboo. <t></t> Be careful with the knife! <t></t> Use a strong string for this. <t></t> Wait until it is dry. <t></t> Now your kite is ready for the wind.',
        description: '从方框中选出恰当的句子补全短文，有一项是多余的。',
        analysis: '注意表示顺序的词：first, then, after that, finally。',
      },
    ),
  ]),
  title('十一、选择连线', [
    question(
      9,
      pictures.map((picture, index) =>
        lib(
          { textFileUrlList: [pictureOf(picture)], score: 1 },
          withRight(pictureWords, wordOfPicture[index] ?? 0),
        ),
      ),
      { content: '把图片和对应的单词连起来。', description: '先点图片，再点对应的单词。' },
    ),
  ]),
  title('十二、看图选择', [
    question(
      10,
      pictures.map((picture, index) =>
        lib(
          { textFileUrlList: [pictureOf(picture)], score: 1 },
          withRight(['kite', 'boat', 'flower', 'umbrella', 'butterfly'], [0, 2, 3, 4][index] ?? 0),
        ),
      ),
      { description: '给每张图片选出正确的单词。', analysis: '有一个单词是多余的。' },
    ),
  ]),
  title('十三、连词成句', [
    question(11, [
      lib({
        text: '1. The boy in the red cap is the winner.',
        score: 2,
        translate: 'in the red cap 放在名词后面，说明是哪个男孩。',
        passage: '戴红帽子的男孩是获胜者。',
      }),
    ]),
    question(11, [lib({ text: 'I get up at 7.', answers: ['I get up at 7.'], score: 2 })]),
  ]),
  title('十四、写在纸上', [
    question(100, [], {
      content:
        '<b>小作文</b>\n请在练习本上用 5 句话写一写你的风筝，明天带到学校。\n\n你可以写：它的颜色、谁和你一起做的、你们在哪里放风筝。',
    }),
  ]),
])
