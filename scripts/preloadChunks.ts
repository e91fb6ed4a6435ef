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

/** Lets the browser fetch these modules, which the page will import, together with its first script. */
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
        const tags: HtmlTagDescriptor[] = [
          ...[...chunks].map(({ fileName }) => ({ rel: 'modulepreload', href: `./${fileName}` })),
          ...[...styles].map(name => ({ rel: 'stylesheet', href: `./${name}` })),
        ]
          .filter(({ href }) => !html.includes(href))
          .map(attrs => ({ tag: 'link', attrs: { ...attrs, crossorigin: true }, injectTo: 'head' }))
        return tags
      },
    },
  }
}
