/*
 * Opens PDF files from three sources and shows one page at a time as a zoomable picture. A button
 * gets the name of a stored file, PdfFile opens it, and an effect draws the current page to a blob
 * that the image shows through an object URL. The page count, errors from opening and errors from
 * drawing share one line of text.
 */
import { useEffect, useState } from 'react'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { ZoomableView } from '@/common/widgets/picture/ZoomableView.tsx'
import { FileStore } from '@/platform/FileStore.ts'
import { PdfFile } from '@/platform/PdfFile.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { backend } from '../media.ts'

/** A page whose Chinese font is left to the reader, as old handouts have it. */
const plainPage = `%PDF-1.4
1 0 obj <</Type/Catalog/Pages 2 0 R>> endobj
2 0 obj <</Type/Pages/Kids[3 0 R]/Count 1>> endobj
3 0 obj <</Type/Page/Parent 2 0 R/MediaBox[0 0 300 200]/Contents 4 0 R/Resources<</Font<</F1 5 0 R/F2 7 0 R>>>>>> endobj
4 0 obj <</Length 89>> stream
BT /F1 36 Tf 30 120 Td <98CE7B5D> Tj ET BT /F2 36 Tf 30 60 Td (A kite) Tj ET             
endstream endobj
5 0 obj <</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[6 0 R]>> endobj
6 0 obj <</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/DW 1000/FontDescriptor 8 0 R/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 4>>>> endobj
8 0 obj <</Type/FontDescriptor/FontName/STSong-Light/Flags 6/FontBBox[0 -200 1000 900]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 90>> endobj
7 0 obj <</Type/Font/Subtype/Type1/BaseFont/Times-Roman>> endobj
trailer <</Root 1 0 R>>
%%EOF`

/**
 * Plain and Damaged use the same stored name, so each click on either writes its own content
 * before the file is opened.
 */
const write = async (text: string) => {
  await FileStore.write('gallery.pdf', new Blob([text]))
  return 'gallery.pdf'
}

/**
 * Each entry runs only when its button is clicked. Its promise gives the name to open, or null
 * when there is none.
 */
const files: Record<string, () => Promise<string | null>> = {
  Handout: () =>
    DioDownloadManager.share.cacheAudio(`${backend}/media/handout-kite.pdf`, { folder: 'course_pdf' }),
  Plain: () => write(plainPage),
  // HTML under a PDF name, like a login page that was saved in place of the download. It shows how
  // a failed open is reported.
  Damaged: () => write('<html>Log in</html>'),
}

function Reader() {
  const [file, setFile] = useState<PdfFile | null>(null)
  const [page, setPage] = useState(1)
  const [picture, setPicture] = useState<string | null>(null)
  const [said, setSaid] = useState('')
  const open = async (name: string) => {
    // The old document is closed and its picture removed before the next one is fetched, so a
    // failed open does not leave the former page on screen. The page goes back to 1, as the new
    // file may be shorter than the page last shown.
    file?.close()
    setFile(null)
    setPicture(null)
    setPage(1)
    try {
      const opened = await PdfFile.open((await files[name]?.()) ?? '')
      setFile(opened)
      setSaid(`${opened.pageCount} pages`)
    } catch (error) {
      setSaid(String(error))
    }
  }
  useEffect(() => {
    // Every run has its own controller. When the file or page changes, or the reader unmounts, the
    // cleanup aborts the drawing in progress. A rejection that comes after the abort is expected
    // and is not put into the text line.
    const over = new AbortController()
    const options = { width: 1000, signal: over.signal }
    file?.drawPage(page, options).then(
      drawn => setPicture(URL.createObjectURL(drawn)),
      error => over.signal.aborted || setSaid(String(error)),
    )
    return () => over.abort()
  }, [file, page])
  return (
    <div style={{ display: 'flex', flexDirection: 'column', height: '100%', padding: '60px 0 40px' }}>
      <p style={{ display: 'flex', gap: 20, margin: 20 }}>
        {Object.keys(files).map(name => (
          <button key={name} type="button" onClick={() => void open(name)}>
            {name}
          </button>
        ))}
        <button type="button" onClick={() => setPage(page + 1)}>
          Next
        </button>
      </p>
      <output>{said}</output>
      <div style={{ flex: 1, minHeight: 0, background: '#eee' }}>
        {picture && (
          <ZoomableView>
            <img src={picture} alt={`Page ${page}`} />
          </ZoomableView>
        )}
      </div>
    </div>
  )
}

export const pdf: RouteBuilder = () => <Reader />
