export interface PictureLimits {
  maxWidth: number
  maxHeight: number
  /** From 0 to 100. */
  quality: number
}

/** The picture as a JPEG that is no larger than that. One that this system cannot open stays as it is. */
export async function shrinkPicture(
  file: Blob,
  { maxWidth, maxHeight, quality }: PictureLimits,
): Promise<Blob> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  try {
    await picture.decode()
    const scale = Math.min(1, maxWidth / picture.naturalWidth, maxHeight / picture.naturalHeight)
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(picture.naturalWidth * scale)
    canvas.height = Math.round(picture.naturalHeight * scale)
    const paper = canvas.getContext('2d')
    if (!paper) return file
    // A JPEG knows no transparency.
    paper.fillStyle = '#fff'
    paper.fillRect(0, 0, canvas.width, canvas.height)
    paper.drawImage(picture, 0, 0, canvas.width, canvas.height)
    const smaller = await new Promise<Blob | null>(resolve =>
      canvas.toBlob(resolve, 'image/jpeg', quality / 100),
    )
    return smaller ?? file
  } catch {
    return file
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}
