/**
 * The next replies to a path, for tests and for trying out a bad network. They can also be sent to the back end
 * itself, as JSON to "/standin/trouble".
 */
export interface Trouble {
  /** "*" is every path. Of an object in the storage: "/<bucket>/<key>". */
  path: string
  /** Only for requests with this "udid" header: tests run side by side. */
  device?: string
  delay?: number
  status?: number
  /** Sent as it is in place of the envelope. */
  raw?: string
  /** Closes the connection without a reply, before the request has been read. */
  drop?: boolean
  /** Does what the request asks for, and never replies. */
  mute?: boolean
  /** Closes the connection in the middle of an object. */
  cut?: boolean
  /** How many replies it holds for; once when not given. 0 ends what was planned for the path. */
  times?: number
}

export class Troubles {
  private planned: (Trouble & { times: number })[] = []

  plan(trouble: Trouble): void {
    const { path, device, times = 1 } = trouble
    if (times > 0) this.planned.push({ ...trouble, times })
    else this.planned = this.planned.filter(each => each.path !== path || each.device !== device)
  }

  next(path: string, device: unknown): Trouble | undefined {
    const trouble = this.planned.find(
      each => ['*', path].includes(each.path) && (each.device ?? device) === device,
    )
    if (trouble) trouble.times -= 1
    this.planned = this.planned.filter(({ times }) => times > 0)
    return trouble
  }
}
