import type { PointerEvent, ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { forgetMedia } from '@/common/tools/pickMedia.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { unlessAborted } from '@/common/utils/unlessAborted.ts'
import { VideoPlayFillPage } from '@/common/widgets/video/VideoPlayFillPage.tsx'
import { HostError } from '@/platform/HostTransport.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TextEditingController } from '@/toolkit/TextEditingController.ts'
import { CardColumn } from '../widgets/CardColumn.tsx'
import styles from './FeedbackSubmitPage.module.css'
import { FeedbackLocalMedia } from './model/FeedbackLocalMedia.ts'
import { FeedbackMediaUtils } from './utils/FeedbackMediaUtils.ts'
import { FeedbackSender } from './utils/FeedbackSender.ts'
import { processVideo } from './utils/processVideo.ts'
import { uploadMedia } from './utils/uploadMedia.ts'
import { DescriptionField } from './widgets/DescriptionField.tsx'
import { FeedbackImageGalleryPage } from './widgets/FeedbackImageGalleryPage.tsx'
import { MediaSection } from './widgets/MediaSection.tsx'
import { SendingLayer } from './widgets/SendingLayer.tsx'
import { type FeedbackPickAction, showPickSheet } from './widgets/showPickSheet.tsx'

/** Tells customer service of a problem, with pictures, a video and the host's log. Closes with true once it is sent. */
export class FeedbackSubmitPage extends AppWidget {
  createState() {
    return new _FeedbackSubmitPageState()
  }
}

const mostMedia = 5
const storagePermission = {
  permissionName: 'storage',
  name: '存储权限说明',
  explain: '用于读取相册内容，保存图片到相册',
}

const pickFailures: Record<string, string> = {
  camera_access_denied: '无法访问相机，请在系统设置中开启相机权限后重试',
  photo_access_denied: '无法访问相册，请在系统设置中开启相册权限后重试',
  no_available_camera: '当前设备没有可用的相机',
  QuotaExceededError: '手机存储空间不足，请清理一些空间后重试',
}

/** A feedback on its way. */
interface Submission {
  /** Aborted when the pupil wants to stop. */
  controller: AbortController
  text: string
  share: number | null
}

class _FeedbackSubmitPageState extends AppWidgetStateNetRequest<FeedbackSubmitPage> {
  private readonly _textController = new TextEditingController()
  private readonly _focusNode = new FocusNode()
  private readonly _sender = new FeedbackSender(this)
  private _media: readonly FeedbackLocalMedia[] = []
  private _supportsLog = false
  private _sendsLog = true
  private _logUrl: string | null = null
  private _submission: Submission | null = null
  private _asksPermission = false

  override initState(): void {
    super.initState()
    void FeedbackMediaUtils.isLogUploadSupported().then(isSupported =>
      this.setState(() => {
        this._supportsLog = isSupported
      }),
    )
  }

  override dispose(): void {
    this._submission?.controller.abort('cancel')
    for (const medium of this._media) this._forget(medium)
    super.dispose()
  }

  private get _content(): string {
    return this._textController.text.trim()
  }

  private get _hasProcessingVideo(): boolean {
    return this._media.some(({ status }) => status === 'processing')
  }

  // What the pupil adds.

  private readonly _add = async () => {
    if (this._submission || this._asksPermission || !(await this._mayReadAlbum())) return
    const action = await this._showPickSheet()
    if (action) await this._handlePickAction(action)
  }

  private async _mayReadAlbum(): Promise<boolean> {
    if (BuildConfig.isIOS) return true
    this._asksPermission = true
    const { data } = await VLMethodChannel.shared.permissions([storagePermission])
    this._asksPermission = false
    if (data === true) return this.isOpen
    this.toast('请给权限后使用该功能')
    return false
  }

  private _showPickSheet(): Promise<FeedbackPickAction | null> {
    this._focusNode.unfocus()
    const hasVideo = this._media.some(({ type }) => type === 'video')
    return showPickSheet(this.context, hasVideo ? ['pickImages'] : ['pickImages', 'pickVideo'])
  }

  private async _handlePickAction(action: FeedbackPickAction) {
    if (this._media.length >= mostMedia) return this.toast(`最多添加${mostMedia}个图片或视频`)
    try {
      if (action === 'pickImages') this._addImages(await FeedbackMediaUtils.pickImages())
      else await this._addVideo(await FeedbackMediaUtils.pickVideo())
    } catch (error) {
      this.printLog(String(error))
      const code = error instanceof HostError ? error.code : String(Object(error).name)
      this.showMessageDialogSingle(pickFailures[code] ?? '选取失败，请稍后重试')
    }
  }

  private _addImages(paths: readonly string[]) {
    if (!this.mounted) return forgetMedia(paths)
    const room = mostMedia - this._media.length
    if (paths.length > room) {
      this.toast(`最多添加${mostMedia}个图片或视频，已为您保留前${room}张`)
      forgetMedia(paths.slice(room))
    }
    const images = paths.slice(0, room).map(path => new FeedbackLocalMedia('image', path))
    this._show([...this._media, ...images])
  }

  private async _addVideo(path: string | null) {
    if (!path) return
    if (!this.mounted) return forgetMedia([path])
    if (this._media.length >= mostMedia || this._media.some(({ type }) => type === 'video')) {
      forgetMedia([path])
      return this.toast('最多添加1个视频')
    }
    const medium = new FeedbackLocalMedia('video', path)
    this._show([...this._media, medium])
    const { signal } = medium.removal
    const onProgress = (progress: number) => {
      if (signal.aborted || (progress < 100 && Math.abs(progress - medium.progress) < 1)) return
      this.setState(() => {
        medium.progress = progress
      })
    }
    const { errorMessage, ...result } = await processVideo(path, onProgress, signal)
    const made = [result.path ?? null, result.coverPath ?? null]
    if (signal.aborted) return forgetMedia(made)
    if (errorMessage || !result.path) {
      this._removeMedia(medium)
      this.showMessageDialogSingle(errorMessage ?? '')
      return
    }
    if (result.path !== path) forgetMedia([path])
    this.setState(() => Object.assign(medium, result, { status: 'ready' }))
  }

  private _show(media: readonly FeedbackLocalMedia[]) {
    this.setState(() => {
      this._media = media
    })
  }

  private readonly _removeMedia = (medium: FeedbackLocalMedia) => {
    this._forget(medium)
    this._show(this._media.filter(each => each !== medium))
  }

  private _forget(medium: FeedbackLocalMedia) {
    medium.removal.abort()
    forgetMedia([medium.path, medium.coverPath])
  }

  private readonly _leaveField = ({ target }: PointerEvent) => {
    if (!(target instanceof HTMLTextAreaElement)) this._focusNode.unfocus()
  }

  private readonly _previewMedia = (medium: FeedbackLocalMedia) => {
    if (medium.type === 'image') {
      const images = this._media.filter(({ type }) => type === 'image')
      const paths = images.map(({ path }) => path)
      void new FeedbackImageGalleryPage(paths, images.indexOf(medium)).beingPush(this.context)
    } else if (medium.status === 'processing') this.toast('视频处理中，请稍候')
    else void new VideoPlayFillPage(medium.path, 'file', { autoPlay: true }).beingPush(this.context)
  }

  // The way to customer service.

  private readonly _submit = async ({ skipLog = false } = {}) => {
    this._focusNode.unfocus()
    if (this._submission) return
    if (!this._content) return this.toast('请输入您需要反馈的问题详情')
    if (this._hasProcessingVideo) return this.toast('视频处理中，请稍候再提交')
    const controller = new AbortController()
    this._tell(controller, '正在上传')
    const goOn = await this._send(controller, skipLog)
    if (controller.signal.aborted) return
    this._endSubmitting()
    goOn?.()
  }

  /** Gives what is to follow once the pupil can act again. */
  private async _send(controller: AbortController, skipLog: boolean): Promise<(() => void) | null> {
    const { signal } = controller
    const { _media: media } = this
    for (const [index, medium] of media.entries()) {
      if (VLString.isNotEmpty(medium.uploadedUrl)) continue
      const text = `正在上传 ${index + 1}/${media.length}`
      this._tell(controller, text)
      const onShare = (share: number) => this._tell(controller, text, share)
      medium.uploadedUrl = await uploadMedia(medium, { signal, onShare })
      if (signal.aborted) return null
      if (!medium.uploadedUrl) return () => this._tellUploadFailure(medium, index + 1, skipLog)
    }
    const withLog = this._supportsLog && this._sendsLog && !skipLog
    if (withLog && !this._logUrl) {
      this._tell(controller, '正在上传日志文件')
      const log = await unlessAborted(FeedbackMediaUtils.uploadLogFile(), signal)
      if (!log) return null
      if (log.error) return () => this._tellLogFailure(log.error?.detailMessage ?? '')
      this._logUrl = String(log.data)
    }
    this._tell(controller, '正在提交')
    return this._post(controller, withLog ? this._logUrl : null)
  }

  private async _post(controller: AbortController, logFile: string | null): Promise<() => void> {
    const media = this._media.flatMap(({ uploadedUrl }) => uploadedUrl ?? [])
    const feedback = { content: this._content, media, logFile }
    if (this.isNotLoggedIn()) return () => this.showMessageOfNotLoggedIn(this.context)
    try {
      await this._sender.send(feedback, { showLoading: false, cancelToken: controller })
    } catch (error) {
      return () => this.tellFailure(error, '意见反馈提交失败，网络异常，请稍候再试')
    }
    return () => {
      this.toast('您的意见反馈提交成功')
      if (this.isOpen) this.context.navigator.pop(true)
    }
  }

  private _tellUploadFailure({ type }: FeedbackLocalMedia, count: number, skipLog: boolean) {
    const name = type === 'video' ? '视频' : `第${count}个文件`
    this.showMessageDialog(`${name}上传失败，请保持网络通畅后重试`, {
      title: '上传失败',
      confirmText: '重试',
      confirmCallback: () => void this._submit({ skipLog }),
    })
  }

  private _tellLogFailure(reason: string) {
    this.showMessageDialog(`网络异常，请保持良好的网络状况再重试\n${reason}`, {
      title: '上传日志文件失败',
      cancelText: '不传日志',
      cancelCallback: () => void this._submit({ skipLog: true }),
      confirmText: '重试上传',
      confirmCallback: () => void this._submit(),
    })
  }

  private _tell(controller: AbortController, text: string, share: number | null = null) {
    if (controller.signal.aborted) return
    this.setState(() => {
      this._submission = { controller, text, share }
    })
  }

  private _endSubmitting() {
    this.setState(() => {
      this._submission = null
    })
  }

  private readonly _cancel = () => {
    this._submission?.controller.abort('cancel')
    this._endSubmitting()
  }

  private readonly _onWillPop = () => {
    if (this._submission) {
      this.toast('正在提交，请稍候')
      return false
    }
    if (!this._hasProcessingVideo) return true
    this.showMessageDialog('视频正在处理中，确定要退出吗？', {
      confirmText: '退出',
      confirmCallback: () => this.vlPop(),
    })
    return false
  }

  override build(): ReactNode {
    return (
      <VLWillPopScope onWillPop={this._onWillPop}>
        <Scaffold
          appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '添加反馈' })}
          background={0xfff6f6f9}
        >
          {this.widgetOfContent()}
        </Scaffold>
      </VLWillPopScope>
    )
  }

  override widgetOfContent(): ReactNode {
    const { _submission: submission } = this
    return (
      <div className={styles.page}>
        <div className={styles.content} inert={submission !== null} onPointerUp={this._leaveField}>
          <CardColumn>
            <DescriptionField
              controller={this._textController}
              focusNode={this._focusNode}
              onChanged={() => this.setState()}
            />
            <MediaSection
              media={this._media}
              most={mostMedia}
              onAdd={() => void this._add()}
              onOpen={this._previewMedia}
              onDelete={this._removeMedia}
              isLocked={submission !== null}
            />
            {this._supportsLog && this._logSection()}
            <AppCommonButton
              text="提交"
              enable={this._content !== '' && !submission}
              onTap={() => void this._submit()}
            />
          </CardColumn>
        </div>
        {submission && (
          <SendingLayer text={submission.text} share={submission.share} onCancel={this._cancel} />
        )}
      </div>
    )
  }

  private _logSection(): ReactNode {
    const toggle = () =>
      this.setState(() => {
        this._sendsLog = !this._sendsLog
      })
    return (
      <label className={styles.log}>
        <input type="checkbox" aria-label="提交日志文件" checked={this._sendsLog} onChange={toggle} />
        提交日志文件（便于我们定位问题）
      </label>
    )
  }
}
