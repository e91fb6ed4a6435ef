import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './CustomRatingBar.module.css'

interface CustomRatingBarProps {
  score: number | null | undefined
  totalScore?: number
  /** Tints the filled stars, 0xAARRGGBB. */
  color?: number | null
  newStyle?: boolean
  /** In logical pixels. */
  starWidth?: number
  starSpaceWidth?: number
  starImg?: string
  starEmptyImg?: string
  /** How many stars a score fills. */
  ratingCreator?: (score: number | null | undefined, totalScore: number) => number
}

const looks = {
  usual: {
    width: 10,
    space: 6,
    full: 'assets/images/星星_实.png',
    empty: 'assets/images/星星_空.png',
  },
  new: {
    width: 14,
    space: 0,
    full: 'assets/images/public/星星_实_新.png',
    empty: 'assets/images/public/星星_空_新.png',
  },
}

const stars = [1, 2, 3, 4, 5]

/** One star for every fifth of the total begun, and one for a score of 0. */
function starsOf(score: number | null | undefined, totalScore: number): number {
  if (score == null || !totalScore) return 0
  return Math.min(Math.max(Math.floor((score / totalScore) * 5) + 1, 1), 5)
}

export function CustomRatingBar(props: CustomRatingBarProps) {
  const { score, totalScore = 100, color, ratingCreator = starsOf } = props
  const look = looks[props.newStyle ? 'new' : 'usual']
  const {
    starWidth = ScaleEdgeInset.vlSetWidth(look.width),
    starSpaceWidth = ScaleEdgeInset.vlSetWidth(look.space),
    starImg = look.full,
    starEmptyImg = look.empty,
  } = props
  const filled = ratingCreator(score, totalScore)
  const label = `${filled}星`
  if (color == null) {
    // Two elements for all stars, since lists show many of them. A drawing stays in the middle of a wider place.
    const place = starWidth + starSpaceWidth
    const row = (count: number, picture: string) =>
      count > 0 && (
        <span
          style={{
            width: count * place,
            backgroundImage: `url("${picture}")`,
            backgroundSize: `${place}px ${starWidth}px`,
          }}
        />
      )
    const size = { height: starWidth, '--edge': `${-starSpaceWidth / 2}px` }
    return (
      <span className={styles.stars} style={size} role="img" aria-label={label}>
        {row(filled, starImg)}
        {row(stars.length - filled, starEmptyImg)}
      </span>
    )
  }
  const tint = { background: argbToCss(color), WebkitMaskImage: `url("${starImg}")` }
  const space: object = { '--space': `${starSpaceWidth}px` }
  return (
    <span className={styles.row} style={space} role="img" aria-label={label}>
      {stars.map(star =>
        star <= filled ? (
          <span
            key={star}
            className={styles.tinted}
            style={{ ...tint, width: starWidth, height: starWidth }}
          />
        ) : (
          <img key={star} src={starEmptyImg} alt="" width={starWidth} />
        ),
      )}
    </span>
  )
}
