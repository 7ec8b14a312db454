import type { PdfViewerPlugin } from '@/ui/pdf/viewerPlugin'

interface TextRange {
  start: number
  end: number
}

/** Where the merge fields of a contract text stand, as in "Beste ${worker.user.first_name}". */
const findMergeFields = (text: string): TextRange[] =>
  [...text.matchAll(/\$\{[^}]+\}/g)].map(({ 0: match, index }) => ({
    start: index,
    end: index + match.length,
  }))

function createMark(text: string): HTMLElement {
  const mark = document.createElement('span')
  mark.title = 'Dit is een mergeveld'
  mark.textContent = text
  // part of the line's text, and not a text with a place of its own as the line is
  Object.assign(mark.style, {
    position: 'static',
    backgroundColor: '#dada13',
    fontSize: 'inherit',
    transform: 'none',
  })
  return mark
}

/** Marks the merge fields in the texts over a page; one may run on from one piece of text to the next. */
export function highlightMergeFields(textLayer: HTMLElement): void {
  const spans = [...textLayer.children].filter((child) => child instanceof HTMLSpanElement)
  const mergeFields = findMergeFields(spans.map(({ textContent }) => textContent ?? '').join(''))
  // the page's own drawing of the text shows through
  if (mergeFields.length > 0) textLayer.style.mixBlendMode = 'multiply'
  let start = 0
  for (const span of spans) {
    const text = span.textContent ?? ''
    const end = start + text.length
    const marked = mergeFields
      .filter((field) => field.start < end && field.end > start)
      .map((field) => ({ start: Math.max(field.start - start, 0), end: Math.min(field.end, end) - start }))
    if (marked.length > 0) {
      span.replaceChildren(...cutText(text, marked))
    }
    start = end
  }
}

function cutText(text: string, marked: readonly TextRange[]): (string | HTMLElement)[] {
  const pieces = marked.flatMap(({ start, end }, index) => [
    text.slice(marked[index - 1]?.end ?? 0, start),
    createMark(text.slice(start, end)),
  ])
  return [...pieces, text.slice(marked.at(-1)?.end ?? 0)].filter((piece) => piece !== '')
}

/** Marks the merge fields of every page that a viewer shows. */
export const mergeFieldHighlightPlugin = (): PdfViewerPlugin => ({
  onTextLayerRender: ({ element }) => highlightMergeFields(element),
})
