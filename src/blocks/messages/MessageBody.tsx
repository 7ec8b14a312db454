/*
 * Turns the HTML of a message into React elements and draws them in a styled frame.
 * `parseMessageHtml` walks the markup and hands each link to the renderer from
 * `createLinkRenderer`, which cleans the address and picks a `RouterLink` for the app's own pages
 * or a `TextLink` for other addresses. The styles in `Body` go by tag and by the class names that
 * messages bring along.
 */
import styled from '@emotion/styled'
import { type ReactNode, useMemo } from 'react'
import type { Message } from '@/domain/records/messages'
import { isAbsoluteAddress } from '@/ui/keyboard/address'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { TextLink } from '@/ui/primitives/text/TextLink'
import {
  borderLine,
  contrastColor,
  fontSize,
  radius,
  readableColor,
  solidColor,
  space,
  surfaceBackground,
  themeColor,
} from '@/ui/theme/styles'
import { parseMessageHtml, type RenderLink } from './messageElements'

interface MessageBodyProps {
  message: Pick<Message, 'full_message_html'>
  /** Stands in for a message without a text of its own. */
  children?: ReactNode
  /** Where a page of the app is for who reads a message to someone else; it must stay the same function. */
  findPage?: (address: string) => string | undefined
}

/** The text of a message, whose links to the app's pages work inside the app. */
export function MessageBody({ message, children, findPage }: MessageBodyProps) {
  const { full_message_html: html } = message
  // A `findPage` that is new on each render would have the whole message parsed again each time.
  // Empty or missing HTML skips the parser.
  const content = useMemo(
    () => html && parseMessageHtml(html, createLinkRenderer(findPage)),
    [html, findPage],
  )
  // `EmptyValue` appears only if `children` is null or undefined, so a caller can pass false to
  // show nothing.
  return <Body>{content || (children ?? <EmptyValue />)}</Body>
}

/** Templates may write an address as `!!url(/path)`. */
const cleanAddress = (address: unknown) =>
  (typeof address === 'string' && address.trim().replace(/^!!url\((.*?)\)?$/, '$1')) || '/'

/**
 * Takes `href` out of the attributes, so that the address as written is not passed on beside the
 * cleaned one.
 */
const createLinkRenderer =
  (findPage: MessageBodyProps['findPage']): RenderLink =>
  ({ href, ...attributes }, content, key) => {
    // `!!url(/agenda?week=3)` becomes `/agenda?week=3`. Just the last bracket is dropped, so
    // brackets within the address survive.
    const address = cleanAddress(href)
    // A leading slash is not enough: `//example.com/` has one too, yet names another host.
    const isInApp = address.startsWith('/') && !isAbsoluteAddress(address)
    return isInApp ? (
      <RouterLink key={key} {...attributes} to={findPage?.(address) ?? address}>
        {content}
      </RouterLink>
    ) : (
      <TextLink key={key} {...attributes} href={address}>
        {content}
      </TextLink>
    )
  }

/**
 * Tables undo the `max-width` of direct children, so a wide one makes the frame scroll instead of
 * being squeezed. In a call to action the padding goes to the button if a link holds one or sits
 * in one, and otherwise to the link, so that it is not applied twice.
 */
const Body = styled.div`
  /* a message brings styles of its own: whatever they fix or move stays in this frame */
  contain: layout paint;
  flex: 0 1 auto;
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  gap: ${space(3)};
  padding: ${space(4)};
  border: ${borderLine};
  border-radius: ${radius()};
  line-height: 1.5;
  overflow: auto;
  overflow-wrap: break-word;

  > * {
    flex: none;
    max-width: 100%;
  }

  p {
    margin: 0;
  }

  a {
    color: ${readableColor('link')};
    text-decoration: underline;
  }

  table {
    max-width: none;
    border-collapse: collapse;
    border-radius: ${radius()};
    background: ${surfaceBackground()};
    font-size: ${fontSize(1)};
    overflow: hidden;
  }

  td,
  th {
    height: 3rem;
    padding: ${space(2, 3)};
    text-align: left;
  }

  thead th,
  thead td,
  tfoot th,
  tfoot td {
    color: ${readableColor('secondary')};
  }

  tbody tr:nth-of-type(odd) {
    background: ${surfaceBackground('TableRowOdd')};
  }

  .input {
    padding: ${space(1)};
  }

  .nowrap {
    white-space: nowrap;
  }

  .centered {
    text-align: center;
  }

  .truncate {
    overflow: hidden;
    text-overflow: ellipsis;
    white-space: nowrap;
  }

  .muted {
    color: ${readableColor('muted')};
  }

  .border-left {
    border-left: ${borderLine};
  }

  tbody tr.borderTop {
    border-top: 2px solid ${themeColor('border')};
  }

  tbody tr.groupHeader {
    border-bottom: ${borderLine};
    color: ${readableColor('secondary')};

    > td,
    > th {
      height: 2rem;
      padding-top: 3em;
    }
  }

  p.call-to-action {
    margin-top: ${space(3)};

    small {
      display: none;
    }

    a,
    .call-to-action-button {
      display: inline-block;
      border-radius: ${radius()};
      background: ${solidColor('primary')};
      color: ${contrastColor('primary')};
      font-size: ${fontSize(3)};
      text-decoration: none;
    }

    a:not(:has(.call-to-action-button)):not(.call-to-action-button a),
    .call-to-action-button {
      padding: ${space(3, 4)};
    }
  }
`
