import type { Extensions } from '@tiptap/core'
import { StarterKit } from '@tiptap/starter-kit'
import { CopiedDrops } from './copiedDrops'
import { PastedTables } from './pastedTables'

const isSafeLink = (address: string | undefined) => /^(https?|mailto|tel):/i.test(address ?? '')

/** What every formatted text is made of, while it is edited and where it is shown. */
export const baseExtensions: Extensions = [
  StarterKit.configure({
    link: { openOnClick: false, isAllowedUri: isSafeLink },
    // would add an empty paragraph to stored texts
    trailingNode: false,
  }),
  PastedTables,
  CopiedDrops,
]
