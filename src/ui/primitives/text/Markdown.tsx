import styled from '@emotion/styled'
import { type ReactNode, Suspense } from 'react'
import { keepValuesPlain } from '@/core/i18n/plainValues'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import {
  borderLine,
  fontSizeProp,
  lineHeight,
  ownProps,
  readableColor,
  type SpaceProps,
  space,
  spaceProp,
} from '@/ui/theme/styles'

interface MarkdownProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  /** An element that is rendered already is shown as it is. */
  source?: ReactNode
  inline?: boolean
  fontSize?: number
  children?: ReactNode
}

/** When the renderer can't be fetched, the words alone will do: a form around them goes on. */
const RenderedMarkdown = createPieceOnDemand(() => import('./RenderedMarkdown'), PlainWords)

/** Most texts are plain: only those that may hold marks need the renderer, which loads when first used. */
const mayHoldMarks = (text: string) => /[\\`*_[<&\n\t]|~~~|^ {4}|^ *([#>+-]|\d+[.)])/.test(text)

/** The words alone, for the moment before the renderer is there. */
const removeMarks = (text: string) =>
  text
    .replace(/(\\[!-/:-@[-`{-~])|!?\[([^\]]*)\]\([^)]*\)/g, '$1$2')
    .replace(/\\([!-/:-@[-`{-~])|[*`]+|^#+ |\b_+|_+\b/gm, '$1')

function PlainWords({ text, inline }: { text: string; inline: boolean }) {
  const words = removeMarks(text)
  return inline ? words.trim() : <p>{words}</p>
}

/** Shows a text with markdown in it; HTML in the text stays text. */
export function Markdown({ source, inline = false, children, ...box }: MarkdownProps) {
  const given = source || children
  const text = typeof given === 'string' ? keepValuesPlain(given) : ''
  if (source && !text) return source
  return (
    <MarkdownBox as={inline ? 'span' : 'div'} {...box}>
      {text && mayHoldMarks(text) ? (
        <Suspense fallback={<PlainWords text={text} inline={inline} />}>
          <RenderedMarkdown text={text} inline={inline} />
        </Suspense>
      ) : (
        text && (inline ? text.trim() : <p>{text}</p>)
      )}
    </MarkdownBox>
  )
}

const MarkdownBox = styled('div', ownProps('fontSize'))<SpaceProps & { fontSize?: number }>`
  font-size: ${fontSizeProp()};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  overflow-wrap: anywhere;

  p {
    margin: ${space(2, 0)};
    line-height: ${lineHeight('body')};
  }

  > p:first-of-type {
    margin-top: 0;
  }

  > p:last-of-type {
    margin-bottom: 0;
  }

  a {
    color: ${readableColor('primary')};
    text-decoration: underline;
  }

  strong {
    font-weight: 700;
  }

  pre,
  table {
    overflow-x: auto;
  }

  table {
    display: block;
    margin: ${space(2, 0)};
    border-collapse: collapse;
  }

  th,
  td {
    padding: ${space(1, 2)};
    border: ${borderLine};
    text-align: left;
    vertical-align: top;
    overflow-wrap: normal;
  }
`
