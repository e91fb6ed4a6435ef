import type { ReactNode } from 'react'
import styles from './AlbumBox.module.css'

interface AlbumBoxProps {
  title: string | null
  /** Stands at the end of the title's line. */
  action?: ReactNode
  remark?: string | null
  isRecent?: boolean
  /** Albums, three in a row. */
  children: ReactNode
}

/** A box of albums on the first listening page. */
export function AlbumBox({ title, action, remark, isRecent = false, children }: AlbumBoxProps) {
  return (
    <section className={`${styles.box} ${isRecent ? styles.recent : ''}`}>
      <img src="assets/images/walkman/bg_music.png" alt="" className={styles.music} />
      <header className={styles.header}>
        <h2>{title}</h2>
        {action}
      </header>
      {remark && <p className={styles.remark}>{remark}</p>}
      <div className={styles.albums}>{children}</div>
    </section>
  )
}

interface ListeningAlbumCardProps {
  cover: ReactNode
  name: string | null
  /** The last line. */
  note?: ReactNode
  onTap: () => void
}

export const ListeningAlbumCard = ({ cover, name, note, onTap }: ListeningAlbumCardProps) => (
  <button type="button" className={styles.card} onClick={onTap}>
    {cover}
    <span className={styles.name}>{name}</span>
    {note && <span className={styles.note}>{note}</span>}
  </button>
)
