import type { Plugin, Rule } from 'postcss'

type Styles = Partial<Record<string, string>>

/** Other styles for web views that do not know a declaration. */
interface Substitute {
  unknown: string
  /** By what leads from the elements of the rule to those that get them. */
  styles: Record<string, Styles>
}

const stylesOf = (rule: Rule): Styles =>
  Object.fromEntries(rule.nodes.flatMap(node => (node.type === 'decl' ? [[node.prop, node.value]] : [])))

/**
 * Margins in place of the gaps between flexible items, which came with `revert`. An item that has a margin of its own
 * says so later, and keeps it.
 */
function margins({
  gap,
  display,
  'flex-wrap': wrap,
  'flex-direction': direction,
}: Styles): Substitute | null {
  if (!gap || !display?.includes('flex')) return null
  const [row = '0', column = row] = gap.split(' ')
  const unknown = 'all: revert'
  if (wrap === 'wrap') return { unknown, styles: { ' > *': { margin: `0 ${column} ${row} 0` } } }
  if (direction?.startsWith('column')) return { unknown, styles: { ' > * + *': { 'margin-top': row } } }
  // Beside an icon alone there is text, on one side or the other.
  const icon = { margin: `0 ${column}` }
  return { unknown, styles: { ' > * + *': { 'margin-left': column }, ' > img:only-child': icon } }
}

/** A pillar in a box that has a ratio, as high as the box is to be. A picture that fills the box leaves its flow. */
function pillar(
  { 'aspect-ratio': ratio, display = 'block', position = 'relative' }: Styles,
  place: string,
): Substitute | null {
  if (!ratio || display !== 'block') return null
  return {
    unknown: 'aspect-ratio: 1',
    styles: {
      '': { display: 'flow-root', position },
      [place]: { content: '""', float: 'left', 'padding-top': `calc(100% / (${ratio}))` },
      ' > img[style*="height: 100%"]': { position: 'absolute', top: '0', left: '0' },
    },
  }
}

/** Web views of 2020 know neither gaps between flexible items nor ratios of boxes. */
export const oldPhoneStyles = (): Plugin => ({
  postcssPlugin: 'velmo-old-phone-styles',
  OnceExit(root, { atRule, decl, rule: newRule }) {
    const rules: Rule[] = []
    root.walkRules(rule => void rules.push(rule))
    const selectors = new Set(rules.flatMap(rule => rule.selectors))
    /** What the sheet has said so far: a rule may change no more than the gap. */
    const said = new Map<string, Styles>()
    for (const rule of rules) {
      const own = stylesOf(rule)
      for (const selector of rule.selectors) said.set(selector, { ...said.get(selector), ...own })
      const styles = said.get(rule.selectors[0] ?? '') ?? own
      const isFree = !rule.selectors.some(selector => selectors.has(`${selector}::before`))
      const substitutes = [
        own.gap || own['flex-direction'] ? margins(styles) : null,
        own['aspect-ratio'] ? pillar(styles, isFree ? '::before' : '::after') : null,
      ]
      const { source } = rule
      for (const substitute of substitutes) {
        if (!substitute) continue
        const nodes = Object.entries(substitute.styles).map(([ending, each]) =>
          newRule({
            selectors: rule.selectors.map(selector => selector + ending),
            nodes: Object.entries(each).map(([prop, value = '']) => decl({ prop, value, source })),
            source,
          }),
        )
        rule.after(atRule({ name: 'supports', params: `not (${substitute.unknown})`, nodes, source }))
      }
    }
  },
})
