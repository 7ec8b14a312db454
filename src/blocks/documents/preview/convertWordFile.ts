import DOMPurify from 'dompurify'
import mammoth from 'mammoth'

/** The content of a word-processing document as HTML that can do no harm: it was written by outsiders. */
export async function convertWordFile(file: Blob): Promise<string> {
  const { value } = await mammoth.convertToHtml(
    { arrayBuffer: await file.arrayBuffer() },
    // a document's own could hide its text, and fetch pictures from elsewhere
    { includeEmbeddedStyleMap: false },
  )
  const body = DOMPurify.sanitize(value, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'textarea', 'select'],
    FORBID_ATTR: ['style', 'class', 'id', 'name'],
    RETURN_DOM: true,
  })
  if (!body) return ''
  for (const link of body.querySelectorAll('a')) {
    // a link within the document would change the address of the app
    if (link.getAttribute('href')?.startsWith('#')) link.removeAttribute('href')
    link.target = '_blank'
    link.rel = 'noopener noreferrer'
  }
  return body.innerHTML
}
