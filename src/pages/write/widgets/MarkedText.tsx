import type { ComponentProps } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { WriteUtils } from '../WriteUtils.ts'
import styles from './MarkedText.module.css'

type Spans = NonNullable<Parameters<typeof TextSpanUtils.getSpan>[1]>

interface MarkedTextProps extends Pick<ComponentProps<'div'>, 'className'> {
  text: string | null | undefined
  blanks?: Spans['blankInfo']
  pictures?: Spans['imageInfo']
}

/** A text of a paper with its blanks and its pictures, which a tap enlarges. Nothing for an empty one. */
export function MarkedText({ text, blanks, pictures, className = '' }: MarkedTextProps) {
  const context = useBuildContext()
  if (!VLString.isNotEmpty(text)) return null
  return (
    <div className={`${styles.text} ${className}`}>
      {TextSpanUtils.getSpan(text, {
        blankInfo: blanks,
        imageInfo: pictures,
        imageSpanCallback: ({ fileUrl }) => WriteUtils.showPicture(context, fileUrl),
      })}
    </div>
  )
}
