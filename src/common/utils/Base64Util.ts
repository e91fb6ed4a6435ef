/** The name of the parameter of a promotion link with its "=". */
const nameLength = 10

export class Base64Util {
  /** What a promotion link carries, one character a byte. Throws when the link is none. */
  static decodeBase64(link: string): string {
    const query = link.split('?')[1]
    if (query === undefined || query.length < nameLength) throw new RangeError('The link carries nothing')
    return atob(query.slice(nameLength))
  }
}
