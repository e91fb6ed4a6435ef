declare module 'postcss-pxtorem'

/** The same library without subtitles, further sound tracks and copy protection. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
