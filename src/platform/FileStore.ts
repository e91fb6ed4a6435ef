const storeName = 'files'
let database: Promise<IDBDatabase> | null = null

function open(): Promise<IDBDatabase> {
  const opening = new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('velmo-files', 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => {
      request.result.onclose = forget
      resolve(request.result)
    }
    request.onerror = () => reject(request.error)
  })
  const forget = () => {
    if (database === opening) database = null
  }
  opening.catch(forget)
  return opening
}

type Action<T> = (store: IDBObjectStore) => IDBRequest<T>

async function attempt<T>(mode: IDBTransactionMode, action: Action<T>): Promise<T> {
  database ??= open()
  const transaction = (await database).transaction(storeName, mode)
  const request = action(transaction.objectStore(storeName))
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result)
    transaction.onabort = () => reject(transaction.error ?? request.error)
    transaction.onerror = () => reject(transaction.error ?? request.error)
  })
}

const isFull = (error: unknown) => Object(error).name === 'QuotaExceededError'

/** The system closes the database when it likes, above all while the app is in the background. */
async function run<T>(mode: IDBTransactionMode, action: Action<T>): Promise<T> {
  try {
    return await attempt(mode, action)
  } catch (error) {
    if (isFull(error)) throw error
    database = null
    return attempt(mode, action)
  }
}

/** Copies for which a full phone has no room, for as long as the app runs. */
const held = new Map<string, Blob>()
/** Bytes of them at most, besides the latest. */
const heldAtMost = 100_000_000

function hold(path: string, file: Blob) {
  held.set(path, file)
  let size = 0
  for (const [each, { size: more }] of [...held].reverse()) {
    size += more
    if (size > heldAtMost && each !== path) held.delete(each)
  }
}

/**
 * The files that the module keeps on the phone, by path. They lie in the web view's own database: every web
 * view has one, and a write is there whole or not at all, whenever the app is closed. A `Blob` is only a handle, so
 * that a film does not have to fit into memory.
 */
export const FileStore = {
  async read(path: string): Promise<Blob | null> {
    const copy = held.get(path)
    if (copy) return copy
    const found: unknown = await run('readonly', store => store.get(path))
    // Bytes where a web view keeps no blobs.
    return found instanceof Uint8Array
      ? new Blob([new Uint8Array(found)])
      : found instanceof Blob
        ? found
        : null
  },

  async exists(path: string): Promise<boolean> {
    return held.has(path) || (await run('readonly', store => store.count(path))) > 0
  },

  async write(path: string, file: Blob): Promise<void> {
    try {
      await run('readwrite', store => store.put(file, path))
    } catch (error) {
      if (isFull(error)) throw error
      const bytes = new Uint8Array(await file.arrayBuffer())
      await run('readwrite', store => store.put(bytes, path))
    }
  },

  /**
   * For what can be downloaded again: where the phone cannot keep it, it is there until the app is closed. Browsers have
   * several names for a full phone.
   */
  writeCopy(path: string, file: Blob): Promise<void> {
    return FileStore.write(path, file).catch(() => hold(path, file))
  },

  async delete(path: string): Promise<void> {
    held.delete(path)
    await run('readwrite', store => store.delete(path))
  },

  async clear(): Promise<void> {
    held.clear()
    await run('readwrite', store => store.clear())
  },

  /** Every path that begins with the given one, in order. */
  async list(prefix: string): Promise<string[]> {
    const keys = await run('readonly', store =>
      store.getAllKeys(IDBKeyRange.bound(prefix, `${prefix}\uffff`)),
    )
    return keys.map(String)
  },
}
