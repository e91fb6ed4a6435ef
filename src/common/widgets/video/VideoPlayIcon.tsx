/** What a tap does with the video. */
export function VideoPlayIcon({ isPlaying }: { isPlaying: boolean }) {
  const picture = isPlaying
    ? 'assets/images/public/icon_video_pause.png'
    : 'assets/images/public/icon_video_play.png'
  return <img src={picture} alt="" />
}
