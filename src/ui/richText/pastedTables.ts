import { Extension } from '@tiptap/core'

/** Cells with paragraphs of their own already stand on a line each. */
const blocks = 'p, div, ul, ol, pre, blockquote, h1, h2, h3, h4, h5, h6, table'

function toLine({ cells, ownerDocument }: HTMLTableRowElement): HTMLElement {
  // of the parsed document: in the page its pictures would be fetched
  const line = ownerDocument.createElement('p')
  for (const cell of cells) line.append(...(cell.previousElementSibling ? [' '] : []), ...cell.childNodes)
  return line
}

/** Makes each row a line: a text holds no tables, and the cells of a spreadsheet would run into each other. */
export const PastedTables = Extension.create({
  name: 'pastedTables',
  transformPastedHTML(html) {
    const { body } = new DOMParser().parseFromString(html, 'text/html')
    const tables = Array.from(body.querySelectorAll('table')).filter((table) => !table.querySelector(blocks))
    for (const table of tables) {
      table.replaceWith(...(table.caption?.childNodes ?? []), ...Array.from(table.rows, toLine))
    }
    return tables.length ? body.innerHTML : html
  },
})
