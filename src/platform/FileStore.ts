const storeName = 'files'
let database: Promise<IDBDatabase> | null = null

function open(): Promise<IDBDatabase> {
  database ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('velmo-files', 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  }).catch(error => {
    database = null
    throw error
  })
  return database
}

async function run<T>(
  mode: IDBTransactionMode,
  action: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const transaction = (await open()).transaction(storeName, mode)
  const request = action(transaction.objectStore(storeName))
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result)
    transaction.onabort = () => reject(transaction.error ?? request.error)
    transaction.onerror = () => reject(transaction.error ?? request.error)
  })
}

/**
 * The files that the module keeps on the phone, by path. They lie in the web view's own database: every web
 * view has one, and a write is there whole or not at all, whenever the app is closed.
 */
export const FileStore = {
  async read(path: string): Promise<Uint8Array<ArrayBuffer> | null> {
    const found: unknown = await run('readonly', store => store.get(path))
    return found instanceof Uint8Array ? new Uint8Array(found) : null
  },

  async exists(path: string): Promise<boolean> {
    return (await run('readonly', store => store.count(path))) > 0
  },

  async write(path: string, bytes: Uint8Array<ArrayBuffer>): Promise<void> {
    await run('readwrite', store => store.put(bytes, path))
  },

  async delete(path: string): Promise<void> {
    await run('readwrite', store => store.delete(path))
  },

  /** Every path that begins with the given one, in order. */
  async list(prefix: string): Promise<string[]> {
    const keys = await run('readonly', store =>
      store.getAllKeys(IDBKeyRange.bound(prefix, `${prefix}\uffff`)),
    )
    return keys.map(String)
  },
}
