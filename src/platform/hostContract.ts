/**
 * What the two sides may ask of each other, by channel. HOST.md says what each call means to a native developer; a test
 * keeps the two lists the same.
 */

/** The module calls. */
interface HostCalls {
  'velmoStudent.System':
    | 'ready'
    | 'setPreferredOrientations'
    | 'showSystemBars'
    | 'setStatusBarIcons'
    | 'documentsDirectory'
    | 'protect'
    | 'reveal'
  'velmoStudent.Http': 'request' | 'read' | 'cancel'
  flutter_vlBaseMC_plugin:
    | 'toast'
    | 'SendLog'
    | 'Cache'
    | 'allKey'
    | 'setPreferredOrientations'
    | 'getDataByInfoURL'
    | 'setDataByInfoURL'
    | 'AnswerData'
    | 'Init'
    | 'uploadFile'
    | 'uploadData'
    | 'copyObject'
    | 'loadDataText'
  flutter_evaluate_plugin: 'authorityRecord' | 'initSDK' | 'start' | 'end' | 'cancel'
  'velmoStudent.Method':
    | 'loadPublicData'
    | 'nativePath'
    | 'login'
    | 'userDataChanged'
    | 'callPhone'
    | 'openContactAssistant'
    | 'permissions'
    | 'task'
    | 'exam.online'
    | 'practice.group'
    | 'practice.reading.extend'
    | 'resource.exist'
    | 'resource.delete'
    | 'word.audioPath'
    | 'word.deleteAudio'
    | 'pickMedia'
    | 'getNetworkType'
    | 'audioFilePath'
    | 'audioSession.changePlayMode'
    | 'audioClip.mergeAndStitching'
    | 'ossFileClear'
    | 'deleteAllCache'
    | 'reportEvent'
    | 'reportError'
    | 'reportOralEvaluate'
    | 'reportCrashError'
    | 'addPagePath'
  'velmoStudent.WebView': 'open' | 'move' | 'runScript' | 'close'
}

/** The host calls. */
interface ModuleCalls {
  'velmoStudent.Route': 'setInitRoute' | 'onDestroy'
  'velmoStudent.System': 'back' | 'safeArea'
  'velmoStudent.Http': 'progress'
  flutter_vlBaseMC_plugin: 'refreshBucketConfigs' | 'clearAuthConfiguration'
  'velmoStudent.File': 'read'
  flutter_evaluate_plugin: 'statusChanged' | 'updateEngineParams'
  'velmoStudent.Method':
    | 'userDataChanged'
    | 'addAccountSuccess'
    | 'finishTask'
    | 'finishCourseTask'
    | 'finishExam'
    | 'finishItem'
    | 'saveWordError'
    | 'resourceDownloadSuccess'
    | 'wordDownloadSuccess'
    | 'clearEngineState'
    | 'check_route_stack'
    | 'onBackPressed'
  'velmoStudent.WebView':
    | 'navigationRequest'
    | 'pageStarted'
    | 'pageFinished'
    | 'progress'
    | 'resourceError'
    | 'console'
    | 'message'
}

/** The pages that `nativePath` opens, and what is named like one. */
export type NativePage =
  | 'account.exit'
  | 'account.joinClazz'
  | 'account.changeSchool'
  | 'account.gradeAndLocation'
  | 'account.bindPhone'
  | 'account.changePhone'
  | 'account.changePassword'
  | 'exam.bindNum'
  | 'home.errorBook'
  | 'home.wordQuery'
  | 'profile.qrCode'
  | 'profile.setting'
  | 'profile.downloadManager'
  | 'profile.contactUs'
  | 'profile.oldReviewScore'
  | 'profile.oldDub'
  | 'profile.debugTools'
  | 'profile.clearCache'
  | 'web'
  | 'wx.share'
  | 'wxcom.share'
  | 'qq.share'
  | 'file.save'
  | 'recordCachePath'
  | 'feedback.supportLogUpload'
  | 'feedback.uploadLog'

export type HostChannel = keyof HostCalls | keyof ModuleCalls
/** The methods of a channel, by side. */
export type HostMethod<Channel> = Channel extends keyof HostCalls ? HostCalls[Channel] : never
export type ModuleMethod<Channel> = Channel extends keyof ModuleCalls ? ModuleCalls[Channel] : never
