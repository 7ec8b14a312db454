import { createElement, type ReactNode } from 'react'
import { isSafeAddress } from '@/ui/keyboard/address'

/** Draws a link, whose attributes hold its `href` as it was written. */
export type RenderLink = (attributes: Record<string, unknown>, content: ReactNode[], key: number) => ReactNode

const allowedElements = new Set(
  (
    'a abbr address article aside b bdi bdo blockquote br caption center cite code col colgroup dd del div dl ' +
    'dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i img ins kbd li main mark nav ol p pre q s ' +
    'section small span strike strong sub sup table tbody td tfoot th thead time tr u ul'
  ).split(' '),
)

/** What these hold is no text to read. */
const unreadElements =
  'script, style, template, noscript, title, iframe, object, embed, svg, math, select, textarea'

/** The attributes that are carried over, by the names under which they are set; ids are the app's own. */
const attributeNames = new Map([
  ['class', 'className'],
  ['colspan', 'colSpan'],
  ['rowspan', 'rowSpan'],
  ['datetime', 'dateTime'],
  ...'align alt bgcolor border color dir height href lang rel role scope src start target title valign width'
    .split(' ')
    .map((name): [string, string] => [name, name]),
])

const toPropertyName = (property: string) =>
  property.startsWith('--')
    ? property
    : property.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())

const readStyle = ({ style }: HTMLElement) =>
  Object.fromEntries(Array.from(style, (name) => [toPropertyName(name), style.getPropertyValue(name)]))

function readAttributes(element: Element): Record<string, unknown> {
  const attributes: Record<string, unknown> = {}
  for (const { name, value } of element.attributes) {
    const property = attributeNames.get(name)
    if (property && (name !== 'src' || isSafeAddress(value))) attributes[property] = value
  }
  if (element instanceof HTMLElement && element.style.length) attributes.style = readStyle(element)
  return attributes
}

const tableParts = new Set(['TABLE', 'THEAD', 'TBODY', 'TFOOT', 'TR', 'COLGROUP'])

function toElements(parent: Node, renderLink: RenderLink): ReactNode[] {
  return Array.from(parent.childNodes).flatMap((node, key): ReactNode[] => {
    // between the parts of a table there is no place for the blanks of its markup
    if (node instanceof Text) return tableParts.has(parent.nodeName) ? [] : [node.data]
    if (!(node instanceof Element)) return []
    const name = node.localName
    const content = toElements(node, renderLink)
    if (name === 'a') return [renderLink(readAttributes(node), content, key)]
    if (!allowedElements.has(name)) return content
    return [createElement(name, { ...readAttributes(node), key }, ...content)]
  })
}

/** The markup of a message as elements. Nothing in it is run. */
export function parseMessageHtml(html: string, renderLink: RenderLink): ReactNode[] {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const unread of body.querySelectorAll(unreadElements)) unread.remove()
  return toElements(body, renderLink)
}
