import type { JsonMap } from '@/platform/json.ts'
import type { NetConfigData } from '@/plugins/base_kit/base/context/NetConfigData.ts'
import { forLog } from './forLog.ts'
import { NetConfig } from './NetConfig.ts'
import type { RequestOptions } from './RequestOptions.ts'
import { SecurityUtils } from './SecurityUtils.ts'
import type { VLDioRequestTask } from './VLDioRequestTask.ts'

const refererHeaders = ['release', 'device', 'udid', 'osVersion']

function baseUrlOf(task: VLDioRequestTask | undefined, config: NetConfigData | null): string {
  if (task?.shopHost) return task.shopHost
  return (task?.hostMode === 1 ? config?.getHost : config?.commonHost) ?? ''
}

/** Adds the session to the fields. They stay in the task's own map, each in its place. */
function addSession(task: VLDioRequestTask, config: NetConfigData | null) {
  task.data ??= {}
  Object.assign(task.data, {
    timestamp: String(Date.now()),
    sessionId: config?.sessionId ?? null,
    authToken: config?.sessionId ?? null,
    userId: config?.userId ?? null,
  })
}

function formText(data: JsonMap): string {
  const fields = Object.entries(data).map(([key, value]) => [
    key,
    typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value ?? ''),
  ])
  return new URLSearchParams(fields).toString()
}

/** The given headers with the set ones in their place, however their names are written. */
function withHeaders(
  given: RequestOptions['headers'],
  set: Record<string, string>,
): RequestOptions['headers'] {
  const names = new Set(Object.keys(set).map(name => name.toLowerCase()))
  const kept = Object.entries(given).filter(([name]) => !names.has(name.toLowerCase()))
  return { ...Object.fromEntries(kept), ...set }
}

/** Gives a request its body, its address and its signed headers. */
export class OptionInterceptor {
  onRequest = (options: RequestOptions): RequestOptions => {
    const task = options.extra.taskConfig
    const { config, settings } = NetConfig.shared
    const isForm = task?.bodyMode === 1
    if (isForm) addSession(task, config)
    const data = task?.data ?? null
    const json = JSON.stringify(data)
    const baseURL = baseUrlOf(task, config)

    const referer = [
      ...refererHeaders.map(name => `${name}=${options.headers[name] ?? null}`),
      `userId=${config?.userId ?? null}`,
      `schoolId=${config?.schoolId ?? null}`,
    ].join('&')
    const ownHosts = [settings.productDomain, '192.168', 'stg-']
    const isOwnHost = ownHosts.some(part => baseURL.toLowerCase().includes(part))
    const headers = withHeaders(options.headers, {
      'content-type': isForm
        ? 'application/x-www-form-urlencoded;charset=utf-8'
        : 'application/json; charset=utf-8',
      sign: SecurityUtils.getSign(json),
      Referer: referer,
      ...(isOwnHost ? {} : { Host: settings.productionHost }),
    })

    const requestLog = [
      '\n------------------------------------>',
      `请求URL:[${task?.method ?? 'POST'}] ${baseURL}${options.url}`,
      `请求头：\n${forLog(headers)}`,
      `Referer：\n${referer}`,
      `请求参数：\n${forLog(data)}`,
    ].join('\n')
    task?.startTimer()
    return {
      ...options,
      baseURL,
      headers,
      data: isForm ? formText(data ?? {}) : json,
      extra: { ...options.extra, requestLog },
    }
  }
}
