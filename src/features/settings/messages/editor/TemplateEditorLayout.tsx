/*
 * Puts the fields of a message next to the insert panel and wraps both in one
 * RichTextEditorsProvider. The provider connects them: the panel reads the active editor from it,
 * and a TemplateField without extensions of its own takes the list from it. On a mobile screen the
 * two are stacked.
 */
import styled from '@emotion/styled'
import type { Extensions } from '@tiptap/core'
import type { ReactNode } from 'react'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { RichTextEditorsProvider } from '@/ui/richText/RichTextEditorsProvider'
import { borderLine, radius, space } from '@/ui/theme/styles'
import { TemplateInsertPanel } from './TemplateInsertPanel'

interface TemplateEditorLayoutProps {
  /** The kinds of nodes on offer; the same list on each render. */
  extensions: Extensions
  /** The template fields. */
  children: ReactNode
}

/** Template fields beside a panel that inserts into the one that is edited. */
export const TemplateEditorLayout = ({ extensions, children }: TemplateEditorLayoutProps) => (
  <RichTextEditorsProvider extensions={extensions}>
    <Row data-wide>
      <Fields>{children}</Fields>
      <Side>
        <TemplateInsertPanel />
      </Side>
    </Row>
  </RichTextEditorsProvider>
)

const Row = styled.div`
  display: flex;
  gap: ${space(3)};
  height: 60vh;

  ${mobileMedia} {
    flex-direction: column;
    height: auto;
  }
`

const Fields = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  min-width: 0;
  overflow-y: auto;

  ${mobileMedia} {
    flex: none;
  }
`

/**
 * The :empty rule matches when TemplateInsertPanel renders null. Hiding by visibility keeps the
 * column's width, so the fields do not shift once the panel fills.
 */
const Side = styled.aside`
  flex: none;
  width: 360px;
  min-height: 300px;
  padding: ${space(2)};
  border: ${borderLine};
  border-radius: ${radius()};
  overflow-y: auto;

  ${mobileMedia} {
    width: auto;
    min-height: 0;
    max-height: 50vh;
  }

  /* until a text has been edited */
  &:empty {
    visibility: hidden;
  }
`
