/*
 * Turns code into highlighted HTML and sets it beside a column of line numbers in one scrolling
 * frame. The highlighter puts class names on the parts, and the styles of the frame give those
 * their colours.
 */
import styled from '@emotion/styled'
import highlighter from 'highlight.js/lib/core'
import xml from 'highlight.js/lib/languages/xml'
import { useMemo } from 'react'
import { fontFamily, fontSize, radius, space } from '@/ui/theme/styles'

// The core comes without languages: this has to run before the first highlight, so it is done on
// loading.
highlighter.registerLanguage('xml', xml)

interface CodeViewerProps {
  language: 'xml'
  code: string
  /** As a CSS length. */
  maxHeight: string
}

/** Code in colours with numbered lines, always on a dark ground. */
export default function CodeViewer({ language, code, maxHeight }: CodeViewerProps) {
  // the highlighter escapes what the code holds
  const html = useMemo(() => highlighter.highlight(code, { language }).value, [language, code])
  // One number for each line, so 'a\nb' gives 1 and 2; a newline at the end adds a number for the
  // empty last line.
  const lineNumbers = code
    .split('\n')
    .map((_, index) => index + 1)
    .join('\n')
  return (
    <Frame tabIndex={0} style={{ maxHeight }}>
      <LineNumbers aria-hidden>{lineNumbers}</LineNumbers>
      {/* biome-ignore lint/security/noDangerouslySetInnerHtml: made by the highlighter */}
      <code dangerouslySetInnerHTML={{ __html: html }} />
    </Frame>
  )
}

const colors = {
  ground: '#1d1f27',
  text: '#dfe2ea',
  muted: '#8d94a6',
  tag: '#7fb4f5',
  attribute: '#e5b567',
  string: '#a5cf7e',
}

const Frame = styled.pre`
  display: flex;
  gap: 1em;
  margin: 0;
  padding: ${space(2, 3)};
  overflow: auto;
  border-radius: ${radius()};
  background: ${colors.ground};
  color: ${colors.text};
  font-size: ${fontSize(1)};

  &,
  code {
    font-family: ${fontFamily('fixedWidth')}, monospace;
  }

  .hljs-meta,
  .hljs-comment {
    color: ${colors.muted};
  }

  .hljs-name {
    color: ${colors.tag};
  }

  .hljs-attr {
    color: ${colors.attribute};
  }

  .hljs-string {
    color: ${colors.string};
  }
`

/**
 * Can't be selected, so copied code comes without the numbers.
 */
const LineNumbers = styled.span`
  flex: none;
  color: ${colors.muted};
  text-align: right;
  user-select: none;
`
