interface RichTextMark {
  type: string
  attrs?: Record<string, unknown> | null
}

/** A node of a formatted text; the text as a whole is the node of type "doc". */
export interface RichTextDocument {
  type: string
  attrs?: Record<string, unknown> | null
  content?: RichTextDocument[] | null
  text?: string | null
  marks?: RichTextMark[] | null
}

/** Whether there is anything to read: an editor leaves an empty paragraph. */
export const hasContent = (node: RichTextDocument | null | undefined): boolean =>
  Boolean(node?.content?.some((part) => part.type !== 'paragraph' || part.content?.length))
