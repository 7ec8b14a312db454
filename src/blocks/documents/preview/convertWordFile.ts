import DOMPurify from 'dompurify'
import { readWordFile } from './readWordFile'

/** The content of a word-processing document as HTML that can do no harm: it was written by outsiders. */
export async function convertWordFile(file: Blob): Promise<string> {
  const body = DOMPurify.sanitize(await readWordFile(file), {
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
