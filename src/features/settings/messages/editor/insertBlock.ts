import type { JSONContent } from '@tiptap/core'
import { NodeSelection, TextSelection, type Transaction } from '@tiptap/pm/state'

/** Puts a block at the cursor, and gives its place; a block that is selected stays, and the new one comes after it. */
export function insertBlock(tr: Transaction, content: JSONContent): number {
  const { selection, doc } = tr
  const block = doc.type.schema.nodeFromJSON(content)
  const from = selection instanceof NodeSelection ? selection.to : selection.from
  tr.replaceRangeWith(from, selection.to, block)
  let place = from
  tr.doc.forEach((each, position) => {
    if (each === block) place = position
  })
  return place
}

/** Puts the cursor in the paragraph after a block: what is typed next would replace one that is selected. */
export function continueAfterBlock(tr: Transaction, place: number): void {
  const end = place + (tr.doc.nodeAt(place)?.nodeSize ?? 0)
  const { paragraph } = tr.doc.type.schema.nodes
  if (paragraph && tr.doc.nodeAt(end)?.type !== paragraph) tr.insert(end, paragraph.create())
  tr.setSelection(TextSelection.create(tr.doc, end + 1))
}
