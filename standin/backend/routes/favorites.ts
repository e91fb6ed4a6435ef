/*
 * Passes a pupil's change of favourites to the store, filed under the udid.
 */
import type { Backend } from '../Backend.ts'
import { setFavorite } from '../favorites.ts'

export function addFavorites(backend: Backend): void {
  backend.route('/apiv2/student/userCollection/operate', ({ headers, data }) => {
    setFavorite(headers.udid, data)
    return true
  })
}
