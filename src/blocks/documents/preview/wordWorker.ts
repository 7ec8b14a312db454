import '@/core/device/olderPhones'
import mammoth from 'mammoth'

self.onmessage = async ({ data: file }: MessageEvent<Blob>) => {
  try {
    const { value } = await mammoth.convertToHtml(
      { arrayBuffer: await file.arrayBuffer() },
      // a document's own could hide its text, and fetch pictures from elsewhere
      { includeEmbeddedStyleMap: false },
    )
    self.postMessage(value)
  } catch (error) {
    console.warn(error)
    self.postMessage(null)
  }
}
