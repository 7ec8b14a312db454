// @vitest-environment jsdom
// biome-ignore-all lint/suspicious/noTemplateCurlyInString: merge fields look like this
import { expect, test } from 'vitest'
import { highlightMergeFields } from './mergeFields'

/** Marks the merge fields of some lines, and shows each line with its marks between brackets. */
function mark(...lines: string[]): string[] {
  const layer = document.createElement('div')
  for (const line of lines) {
    const span = document.createElement('span')
    span.textContent = line
    layer.append(span, document.createElement('br'))
  }
  highlightMergeFields(layer)
  return [...layer.querySelectorAll(':scope > span')].map((span) =>
    [...span.childNodes]
      .map((node) => (node instanceof HTMLElement ? `[${node.textContent}]` : node.textContent))
      .join(''),
  )
}

test.each([
  [['Beste ${a.b}, bij ${c}.'], ['Beste [${a.b}], bij [${c}].']],
  [['${a} en ${a}'], ['[${a}] en [${a}]']],
  [
    ['Voor $', '{worker', '.name} na'],
    ['Voor [$]', '[{worker]', '[.name}] na'],
  ],
  [['<b>${a}</b>'], ['<b>[${a}]</b>']],
  [['${} en { geen }'], ['${} en { geen }']],
])('%j', (lines, marked) => {
  expect(mark(...lines)).toEqual(marked)
})
