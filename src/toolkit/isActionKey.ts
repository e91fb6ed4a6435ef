/**
 * An input method marks the keys that it uses itself, such as enter to take over what is being composed. The action key
 * of a phone's keyboard carries no such mark, even while a word is being composed.
 */
const takenByInputMethod = 229

/** Whether the pupil has pressed the key with which a keyboard ends or sends what was typed. */
export const isActionKey = ({ key, keyCode }: { key: string; keyCode: number }): boolean =>
  key === 'Enter' && keyCode !== takenByInputMethod
