/** The kinds of run in a marked-up text. */
export type StyleType =
  | 'normal'
  | 'italics'
  | 'bold'
  | 'center'
  | 'right'
  | 'underline'
  | 'underlines'
  | 'ruby'
  | 'color'
  | 'blank'
  | 'image'
  | 'word'
