interface ResultLook {
  banner: string
  icon: string
  /** Both are CSS colours. */
  ground: string
  color: string
}

const right: ResultLook = {
  banner: '答对啦！',
  icon: 'assets/images/public/icon_作答结果_答对了.png',
  ground: '#def6ee',
  color: '#00b57e',
}
const wrong: ResultLook = {
  banner: '答错啦！',
  icon: 'assets/images/public/icon_作答结果_答错了.png',
  ground: '#ffebe8',
  color: '#ff7c64',
}
const partly: ResultLook = {
  banner: '回答不准确！',
  icon: 'assets/images/public/icon_作答结果_不准确.png',
  ground: '#fdf5e3',
  color: '#ff9900',
}
export const unanswered: ResultLook = {
  banner: '未作答！',
  icon: 'assets/images/public/icon_作答结果_未作答.png',
  ground: '#edf2f5',
  color: '#828f97',
}

/** How each result looks, by its text. */
export const resultLooks: Record<string, ResultLook | undefined> = {
  回答正确: right,
  回答错误: wrong,
  回答不准确: partly,
}
