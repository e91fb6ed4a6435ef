import type { Plugin } from 'vite'

/** Parts of axios that the module never reaches: it has a transport of its own and writes its own bodies. */
const unused =
  /\/axios\/lib\/(adapters\/(xhr|fetch)|helpers\/(toFormData|toURLEncodedForm|formDataToJSON|AxiosURLSearchParams|HttpStatusCode))\.js$/

/** Leaves them out of the bundle, which saves a third of the library. */
export const slimAxios: Plugin = {
  name: 'velmo-slim-axios',
  apply: 'build',
  load: id =>
    unused.test(id)
      ? 'export default null; export const getFetch = null, isFetchAdapter = () => false'
      : null,
}
