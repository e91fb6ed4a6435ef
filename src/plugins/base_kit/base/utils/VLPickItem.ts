/** Something that can be picked from a list. */
export abstract class VLPickItem {
  isPicked = false
}
