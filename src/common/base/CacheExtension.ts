import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { Constructor } from '@/toolkit/mixin.ts'

/** For models whose entries in the host's store belong to one pupil: they put `userId` into their keys. */
export function CacheExtension<T extends Constructor>(Base: T) {
  abstract class WithCache extends Base {
    /** Empty when nobody is logged in. */
    get userId(): string {
      return UserData.loggedUserData?.id ?? ''
    }

    get cacheSet() {
      return FlutterVLBaseMCPlugin.cacheSet
    }

    get cacheGet() {
      return FlutterVLBaseMCPlugin.cacheGet
    }
  }
  return WithCache
}
