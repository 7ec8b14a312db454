import ReactMarkdown, { type Components } from 'react-markdown'
import { RouterLink } from '../RouterLink'
import { levelInText, useHeadingLevel } from './headingLevel'
import { markdownTables } from './markdownTables'

const isWebAddress = (address: string) => /^https?:\/\//i.test(address)

/** Keeps addresses that may be followed; any other link, such as one with a script, leads nowhere. */
const keepSafeAddress = (address: string) =>
  isWebAddress(address) || /^(mailto|tel):/i.test(address) || !/^[^/?#]*:/.test(address) ? address : ''

const components: Components = {
  h1: ({ children }) => <h1 aria-level={levelInText(useHeadingLevel(), 1)}>{children}</h1>,
  h2: ({ children }) => <h2 aria-level={levelInText(useHeadingLevel(), 2)}>{children}</h2>,
  h3: ({ children }) => <h3 aria-level={levelInText(useHeadingLevel(), 3)}>{children}</h3>,
  // a picture is asked for without a click, and its address can carry off what only the reader may know
  img: ({ alt }) => alt,
  a({ href, title, children }) {
    if (!href) return children
    if (isWebAddress(href)) {
      return (
        <a href={href} title={title} target="_blank" rel="noopener noreferrer">
          {children}
        </a>
      )
    }
    if (/^(mailto|tel):/i.test(href)) {
      return (
        <a href={href} title={title}>
          {children}
        </a>
      )
    }
    return (
      <RouterLink to={href} title={title}>
        {children}
      </RouterLink>
    )
  },
}

/** A paragraph can't stand in a line of text. */
const inlineComponents: Components = { ...components, p: ({ children }) => children }

export default function RenderedMarkdown({ text, inline }: { text: string; inline: boolean }) {
  return (
    <ReactMarkdown
      components={inline ? inlineComponents : components}
      remarkPlugins={inline ? [] : [markdownTables]}
      urlTransform={keepSafeAddress}
    >
      {text}
    </ReactMarkdown>
  )
}
