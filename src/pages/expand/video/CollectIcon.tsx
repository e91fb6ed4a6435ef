import { type CollectableOfPage, switchCollected } from '../switchCollected.ts'
import { FooterIcon } from './FilmFooter.tsx'

/** The favourite button below the page of a film. */
export function CollectIcon(props: CollectableOfPage) {
  const collect = async () => {
    const isCollected = await switchCollected(props)
    if (isCollected !== null) props.page.toast(isCollected ? '收藏成功' : '已取消收藏')
  }
  const star = props.shown().collectFlag
    ? 'assets/images/public/icon_已收藏.png'
    : 'assets/images/public/icon_收藏_black.png'
  return <FooterIcon icon={star} label="收藏" onTap={() => void collect()} />
}
