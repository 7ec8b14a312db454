import { gfmTableFromMarkdown } from 'mdast-util-gfm-table'
import { gfmTable } from 'micromark-extension-gfm-table'

interface Parser {
  data: () => { micromarkExtensions?: unknown[]; fromMarkdownExtensions?: unknown[]; settings?: unknown }
}

/** Lets markdown have tables, and nothing else that isn't in the basic form. */
export function markdownTables(this: Parser): void {
  const data = this.data()
  data.micromarkExtensions = [...(data.micromarkExtensions ?? []), gfmTable()]
  data.fromMarkdownExtensions = [...(data.fromMarkdownExtensions ?? []), gfmTableFromMarkdown()]
}
