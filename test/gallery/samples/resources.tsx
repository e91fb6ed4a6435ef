import { useState } from 'react'
import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'

function Resources() {
  const context = useBuildContext()
  const [url, setUrl] = useState('')
  const [said, setSaid] = useState<string[]>([])
  const download = () =>
    void ResourceUtils.getUrl(context, url, (paths, cancelled) => {
      setSaid(before => [...before, `${paths?.length ?? 'none'} ${cancelled}`])
      if (paths) void context.navigator.push(new PageRoute(() => <h1>练习</h1>))
    })
  const share = () =>
    ShareUtil.share(
      context,
      '分享练习报告',
      '《Unit 1》练习报告',
      'https://h5.velmo.example/home?authToken=s1&id=1',
    )
  return (
    <div style={{ padding: '60px 20px', display: 'flex', gap: 16 }}>
      <input aria-label="url" onChange={event => setUrl(event.target.value)} />
      <button type="button" onClick={download}>
        download
      </button>
      <button type="button" onClick={share}>
        share
      </button>
      <output>{said.join(', ')}</output>
    </div>
  )
}

export const resources: RouteBuilder = () => <Resources />
