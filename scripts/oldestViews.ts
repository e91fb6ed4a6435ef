/** The oldest web views that the module runs in: those of 2020, and iPhones and iPads that still get iOS 15. */
export const oldest = { webview_android: 83, webview_ios: 15.5 }
