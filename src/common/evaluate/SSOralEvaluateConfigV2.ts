import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'

interface Wanted {
  coreType: string
  symbol: boolean
  userId?: string | null
}

/** What an engine is to score, and how. */
export class SSOralEvaluateConfigV2 {
  coreType = ''
  /** The text to read, without markup. */
  refText: string | null = null
  rank = 100
  precision = 0.1
  rateScale = 1
  typeThres: number | null = null
  /** How words are to be spoken, in the engine's phone codes. */
  phones: ReadonlyMap<string, string> | null = null
  symbol = true
  symbolOnAndroid = 0
  userId: string | null = null

  static word(text: string, { userId = null }: { userId?: string | null } = {}): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'en.word.score', symbol: false, userId })
  }

  static sentBySound(text: string): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'en.sent.score', symbol: false })
  }

  static predBySound(text: string): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'en.pred.score', symbol: false })
  }

  /** For a phonetic symbol read alone, given in the engine's phone codes. */
  static wordSoundmarkBySound(text: string): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'en.alpha.score', symbol: false })
  }

  static wordByZhiYan(text: string, userId: string | null = null): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'word', symbol: true, userId })
  }

  static sentenceByZhiYan(text: string): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'sentence', symbol: true })
  }

  static chapterByZhiYan(
    text: string,
    { userId = null }: { userId?: string | null } = {},
  ): SSOralEvaluateConfigV2 {
    return SSOralEvaluateConfigV2.make(text, { coreType: 'chapter', symbol: true, userId })
  }

  /** What either engine scores in its own way. The user id goes where the engine takes one. */
  static of(
    oralType: OralType,
    engineType: EngineType,
    text: string,
    userId: string | null = null,
  ): SSOralEvaluateConfigV2 {
    const isZhiYan = engineType === EngineType.zhiYan
    const config = SSOralEvaluateConfigV2
    if (oralType === OralType.word)
      return isZhiYan ? config.wordByZhiYan(text, userId) : config.word(text, { userId })
    if (oralType === OralType.sentence)
      return isZhiYan ? config.sentenceByZhiYan(text) : config.sentBySound(text)
    return isZhiYan ? config.chapterByZhiYan(text, { userId }) : config.predBySound(text)
  }

  private static make(text: string, { coreType, symbol, userId = null }: Wanted): SSOralEvaluateConfigV2 {
    const config = new SSOralEvaluateConfigV2()
    config.coreType = coreType
    config.symbol = symbol
    config.userId = userId
    return config.setOralEvaluateConfig(TextSpanUtils.convertRemoveLabel(text, { removeRt: true }))
  }

  /** Takes the text with its bracketed alternatives and phone groups; the engine gets what is to be spoken. */
  setOralEvaluateConfig(text: string): this {
    const phones = new Map<string, string>()
    this.refText = VLString.setPhones(VLString.convertRemoveNum(text), { isRef: true, phones })
    if (phones.size > 0) this.phones = phones
    return this
  }

  get dataMap(): JsonMap {
    const { coreType, rank, precision, rateScale, refText, typeThres, userId } = this
    const symbol = BuildConfig.isIOS ? this.symbol : this.symbolOnAndroid
    const phones = this.phones && Object.fromEntries(this.phones)
    const optional = Object.entries({ refText, typeThres, phones, userId })
    return {
      coreType,
      rank,
      precision,
      rateScale,
      symbol,
      ...Object.fromEntries(optional.filter(([, value]) => value !== null)),
    }
  }
}
