import { phoneHeader } from './device.ts'
import { type HostBridge, HostFailure } from './HostBridge.ts'
import { readFile } from './phoneFiles.ts'

interface Bucket {
  bucketName: string
  path?: string
}

const backend = new URL(window.standinOrigins.backend)
const endPoint = backend.host

const folders = [
  'dubWorks',
  'dubWorksMedia',
  'dubHomeworkInfo',
  'dubHomeworkMedia',
  'feedbackLog',
  'feedbackImage',
  'headPhoto',
]

/** What the app gets from the product's server after log-in. */
const configuration = {
  endPoint,
  ossRefreshUrl: new URL('/storage/refresh', backend).href,
  bucketConfigs: {
    mainBucketName: {
      bucketName: 'velmo-main',
      paths: Object.fromEntries(folders.map(folder => [folder, folder])),
    },
    answerInfoBucketName: { bucketName: 'velmo-answers', paths: {} },
    answerMediaBucketName: { bucketName: 'velmo-recordings', paths: {} },
  },
}

function addressOf(bucket: Bucket, name: string): string {
  const key = [bucket.path, name].filter(Boolean).join('/').replaceAll(/\/+/g, '/')
  return `${backend.protocol}//${bucket.bucketName}.${endPoint}/${key}`
}

async function exchange(url: string, request: { method?: string; body?: BodyInit; type?: string } = {}) {
  const { type, ...rest } = request
  const headers = { ...phoneHeader(), ...(type ? { 'content-type': type } : {}) }
  // Pupils read these.
  const reply = await fetch(url, { ...rest, headers }).catch(() => {
    throw new HostFailure('60001', '上传或下载中断，请检查网络后重试')
  })
  if (!reply.ok) throw new HostFailure('60002', '文件服务异常，请稍后重试')
  return reply
}

async function put(bucket: Bucket, name: string, body: BodyInit, type: string) {
  const url = addressOf(bucket, name)
  await exchange(url, { method: 'PUT', body, type })
  return { data: url, error: null }
}

/** What the host has written down, for customer service. */
export async function uploadLog(): Promise<string> {
  const bucket = { bucketName: 'velmo-main', path: 'feedbackLog' }
  return (await put(bucket, `${Date.now()}.zip`, 'the log of the stand-in phone', 'application/zip')).data
}

const types: Record<string, string> = {
  wav: 'audio/wav',
  mp3: 'audio/mpeg',
  jpg: 'image/jpeg',
  png: 'image/png',
  mp4: 'video/mp4',
}

/** Puts objects into the storage and fetches them, as the storage's own kit does in an app. */
export function serveObjectStorage(bridge: HostBridge): void {
  bridge.serve('flutter_vlBaseMC_plugin', {
    Init: () => ({ data: configuration, error: null }),
    uploadFile: async args => {
      const { bucket, filePath, fileName = Date.now(), fileSuffix = '' } = Object(args)
      const name = fileSuffix ? `${fileName}.${fileSuffix}` : String(fileName)
      const content = await readFile(bridge, String(filePath)).catch(() => {
        throw new HostFailure('60003', '文件不存在，请重试')
      })
      return put(bucket, name, content, types[fileSuffix] ?? 'application/octet-stream')
    },
    uploadData: args => {
      const { bucket, data, fileName, fileSuffix } = Object(args)
      return put(bucket, `${fileName}.${fileSuffix}`, String(data), 'application/json')
    },
    copyObject: async args => {
      const { sourceBucket, sourceObject, targetBucket, targetObject } = Object(args)
      const object = await exchange(addressOf(sourceBucket, sourceObject))
      return put(
        targetBucket,
        targetObject,
        await object.blob(),
        object.headers.get('content-type') ?? 'application/octet-stream',
      )
    },
    loadDataText: async args => {
      const { bucket, objectKey } = Object(args)
      return { data: await (await exchange(addressOf(bucket, objectKey))).text(), error: null }
    },
  })
}
