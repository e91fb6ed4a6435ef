import { protectPassword } from '@/common/utils/protectPassword.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import { asMap } from '@/platform/json.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AccountModel } from './AccountModel.ts'

const key = 'AccountCache'

async function read(): Promise<AccountModel[] | null> {
  const ask = () => FlutterVLBaseMCPlugin.cacheGet(key, 'list')
  const stored = await ask().catch(ask)
  if (!stored) return null
  const users = stored.flatMap(each => UserData.fromJson(asMap(each)?.userData) ?? [])
  return users.map(user => new AccountModel(user))
}

/** Of what would log a pupil in, only the password is kept, and that protected. */
async function write(accounts: readonly AccountModel[]): Promise<void> {
  const users = accounts.flatMap(({ userData }) =>
    userData ? [protectPassword({ ...userData.toJson(), sessionId: null })] : [],
  )
  const list = (await Promise.all(users)).map(userData => ({ userData }))
  const store = () => FlutterVLBaseMCPlugin.cacheSet(key, list)
  if (!(await store().catch(store))) throw new Error('The host has not stored the accounts')
}

/** The accounts of this device, in the order in which they first logged in. */
export class AccountCache {
  static readonly shared = new AccountCache()

  /** Null when nothing is stored. */
  getAccounts(): Promise<AccountModel[] | null> {
    return runInTurn(key, read)
  }

  /** Puts the account in the place of the one with the same pupil, or at the end. */
  updateCache(account: AccountModel): Promise<void> {
    return runInTurn(key, async () => {
      const accounts = (await read()) ?? []
      const isSame = ({ userData }: AccountModel) => userData?.id === account.userData?.id
      const known = accounts.some(isSame)
      await write(known ? accounts.map(each => (isSame(each) ? account : each)) : [...accounts, account])
    })
  }

  updateCaches(accounts: readonly AccountModel[]): Promise<void> {
    return runInTurn(key, () => write(accounts))
  }

  /** Does nothing for a pupil who is not in the list. */
  changeHead(userId: string, head: string): Promise<void> {
    return runInTurn(key, async () => {
      const accounts = (await read()) ?? []
      if (!accounts.some(({ userData }) => userData?.id === userId)) return
      const change = ({ userData }: AccountModel) =>
        new AccountModel(userData?.id === userId ? userData.copyWith({ head }) : userData)
      await write(accounts.map(change))
    })
  }
}
