import { createElement, type ElementType, Fragment, type ReactNode } from 'react'
import { useCoreScreens } from '../screens/context'

export interface RenderOptions {
  /** What the numbered tags of the text become: "<1>" the first, and so on. */
  tags?: readonly ElementType<{ children?: ReactNode }>[]
  markdown?: boolean
}

function MarkdownText({ text, inline }: { text: string; inline?: boolean }) {
  const { Markdown } = useCoreScreens()
  return <Markdown inline={inline}>{text}</Markdown>
}

function MissingTag({ index }: { index: number }) {
  const { DangerText } = useCoreScreens()
  return <DangerText>{`No tag found in options at index ${index}!`}</DangerText>
}

/** Puts the values into a part of a text. */
type Fill = (part: string) => string

function renderStretch(text: string, markdown: boolean, fill: Fill): ReactNode {
  const content = text.trim()
  if (!markdown || !content) return fill(text)
  // markdown drops the blanks that keep the words apart
  const [before, after] = text.split(content)
  return (
    <>
      {before}
      <MarkdownText text={fill(content)} inline />
      {after}
    </>
  )
}

function renderTags(text: string, { tags = [], markdown = false }: RenderOptions, fill: Fill): ReactNode {
  const pieces: ReactNode[] = []
  let end = 0
  for (const { 0: whole, 1: number, 2: content = '', index } of text.matchAll(/<(\d+)>([^<]*)<\/\d+>/g)) {
    const position = Number(number) - 1
    const tag = tags[position]
    pieces.push(
      renderStretch(text.slice(end, index), markdown, fill),
      tag ? (
        createElement(tag, null, renderStretch(content, markdown, fill))
      ) : (
        <MissingTag index={position} />
      ),
    )
    end = index + whole.length
  }
  pieces.push(renderStretch(text.slice(end), markdown, fill))
  return createElement(Fragment, null, ...pieces)
}

/** The values come last: what stands in them is neither a tag nor a mark. */
export function renderTranslation(text: string, options: RenderOptions, fill: Fill): ReactNode {
  if (options.tags) return renderTags(text, options, fill)
  return options.markdown ? <MarkdownText text={fill(text)} /> : fill(text)
}
