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
