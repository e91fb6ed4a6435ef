import type { HtmlTagDescriptor, Plugin, Rollup } from 'vite'

type Bundle = Rollup.OutputBundle

/** The chunk and everything that it imports. */
function withImports(bundle: Bundle, name: string, found = new Set<Rollup.OutputChunk>()) {
  const chunk = bundle[name]
  if (chunk?.type !== 'chunk' || found.has(chunk)) return found
  found.add(chunk)
  for (const each of chunk.imports) withImports(bundle, each, found)
  return found
}

const sheet = /\s*<link rel="stylesheet"[^>]*>/g

/**
 * Lets the browser fetch these modules, which the page will import, together with its first script. Style sheets
 * stand behind the body's own content, which so is painted without them.
 */
export function preloadChunks(modules: readonly string[]): Plugin {
  return {
    name: 'velmo-preload-chunks',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const wanted = Object.values(bundle).filter(
          each => each.type === 'chunk' && modules.some(path => each.facadeModuleId?.endsWith(path)),
        )
        const chunks = new Set(wanted.flatMap(({ fileName }) => [...withImports(bundle, fileName)]))
        const styles = new Set([...chunks].flatMap(chunk => [...(chunk.viteMetadata?.importedCss ?? [])]))
        const links = [
          ...[...chunks].map(({ fileName }) => ({ rel: 'modulepreload', href: `./${fileName}` })),
          ...[...styles].map(name => ({ rel: 'preload', as: 'style', href: `./${name}` })),
        ]
        const tags = links
          .filter(({ href }) => !html.includes(href))
          .map(
            (attrs): HtmlTagDescriptor => ({
              tag: 'link',
              attrs: { ...attrs, crossorigin: true },
              injectTo: 'head',
            }),
          )
        const sheets = html.match(sheet)?.join('') ?? ''
        return { html: html.replace(sheet, '').replace('</body>', () => `${sheets}\n  </body>`), tags }
      },
    },
  }
}
