/*
 * Writes a stored document out as HTML and shows it in a `DocumentColumn`. The hook joins the base
 * extensions, the heading levels and the caller's extensions, and returns either the HTML or the
 * error. The component tells the two apart by whether `html` is undefined, so an empty string
 * still counts as a result.
 */
import { Extension, type Extensions, generateHTML, type JSONContent } from '@tiptap/core'
import { useMemo } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { Code } from '@/ui/primitives/text/Code'
import { levelInText, useHeadingLevel } from '@/ui/primitives/text/headingLevel'
import type { SpaceProps } from '../theme/styles'
import { baseExtensions } from './baseExtensions'
import { DocumentColumn } from './DocumentColumn'
import type { RichTextDocument } from './document'

export interface RichDocumentProps extends SpaceProps {
  doc: RichTextDocument
  /** More kinds of content; the same list on each render. */
  extensions?: Extensions
}

/**
 * Shared by all renders: a new array as the default would change the memo's dependency and
 * generate the HTML again each time.
 */
const noExtensions: Extensions = []

interface Rendering {
  html?: string
  error?: unknown
}

/** Gives headings the level of their place, without another look. */
const placeHeadings = (levelOfPlace: number) =>
  Extension.create({
    name: 'placedHeadings',
    // In a place of level 3, a heading of level 2 gets 3 + 2 - 1 = 4; the result stops at 6.
    addGlobalAttributes: () => [
      {
        types: ['heading'],
        attributes: {
          placedLevel: { renderHTML: ({ level }) => ({ 'aria-level': levelInText(levelOfPlace, level) }) },
        },
      },
    ],
  })

function useRichDocumentHtml(doc: RichTextDocument, extensions: Extensions): Rendering {
  const level = useHeadingLevel()
  return useMemo(() => {
    try {
      const all = [...baseExtensions, placeHeadings(level), ...extensions]
      return { html: generateHTML(doc as JSONContent, all) }
    } catch (error) {
      // Returned, not thrown, so that a document that can't be written shows its message while the
      // page around it stays.
      return { error }
    }
  }, [doc, extensions, level])
}

export default function LoadedRichDocument({ doc, extensions = noExtensions, ...space }: RichDocumentProps) {
  const { html, error } = useRichDocumentHtml(doc, extensions)
  if (html === undefined) {
    return (
      <Code inline color="danger">
        {getErrorMessage(error)}
      </Code>
    )
  }
  return (
    <DocumentColumn
      {...space}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: written out of the document's nodes, whose texts stay texts
      dangerouslySetInnerHTML={{ __html: html }}
    />
  )
}
