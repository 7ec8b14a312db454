import { get } from 'es-toolkit/compat'
import { compact } from '@/core/util/lists'
import { listRequiredTemplates } from '@/domain/messages/requiredTemplates'
import type {
  CallToActionAttributes,
  MessageConfiguration,
  TranslatedRichText,
} from '@/domain/records/templates'
import type { RichTextDocument } from '@/ui/richText/document'

/** What an event tells its messages. */
export interface MessageData {
  /** The values of the event's data fields, by their paths. */
  fields: object
  /** Draws the blocks of the event, by their ids; gives HTML. */
  widgets?: { [id: string]: (options: Record<string, unknown>) => string }
}

/** Whether anything of a text would reach its reader. */
export const hasContent = (node: RichTextDocument | null | undefined): boolean =>
  Boolean(node?.text?.trim()) ||
  node?.type === 'dataField' ||
  node?.type === 'widget' ||
  Boolean(node?.content?.some(hasContent))

/** Whether a text has a place for a data field, in the language that is sent. */
const usesField = (texts: TranslatedRichText | null | undefined, name: string): boolean => {
  const holds = ({ attrs, content }: RichTextDocument): boolean =>
    attrs?.fieldName === name || Boolean(content?.some(holds))
  const text = chooseText(texts)
  return Boolean(text && holds(text))
}

/** The Dutch text, or else the first that says something. */
const chooseText = (texts: TranslatedRichText | null | undefined) =>
  [texts?.nl, ...Object.values(texts ?? {})].find(hasContent)

const escapeHtml = (text: string): string => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** A text that someone typed, with its lines. */
const toLines = (text: string): string => escapeHtml(text).replaceAll('\n', '<br>')

const readField = ({ fields }: MessageData, path: unknown): string => String(get(fields, String(path)) ?? '')

const elements: { readonly [type: string]: string } = {
  ...{ paragraph: 'p', blockquote: 'blockquote', codeBlock: 'pre' },
  ...{ bulletList: 'ul', orderedList: 'ol', listItem: 'li' },
  ...{ bold: 'strong', italic: 'em', underline: 'u', strike: 's', code: 'code' },
}

const wrap = (element: string | undefined, content: string) =>
  element ? `<${element}>${content}</${element}>` : content

const readAddress = ({ attrs }: RichTextDocument, data: MessageData): string => {
  const { type, value } = (attrs as CallToActionAttributes | undefined)?.url ?? {}
  return type === 'DataField' ? readField(data, value) : (value ?? '')
}

function toHtml(node: RichTextDocument, data: MessageData): string {
  const { type, attrs, text, marks } = node
  const content = (node.content ?? []).map((child) => toHtml(child, data)).join('')
  switch (type) {
    case 'text':
      return (marks ?? []).reduce(
        (html, mark) =>
          mark.type === 'link'
            ? `<a href="${escapeHtml(String(mark.attrs?.href))}">${html}</a>`
            : wrap(elements[mark.type], html),
        escapeHtml(text ?? ''),
      )
    case 'dataField':
      return toLines(readField(data, attrs?.fieldName))
    case 'callToAction':
      return `<p class="call-to-action"><a href="${escapeHtml(readAddress(node, data))}">${content}</a></p>`
    case 'widget':
      return data.widgets?.[String(attrs?.id)]?.({ ...(attrs?.options as object) }) ?? ''
    case 'hardBreak':
      return '<br>'
    case 'horizontalRule':
      return '<hr>'
    case 'heading':
      return wrap(`h${attrs?.level}`, content)
    default:
      return wrap(elements[type], content)
  }
}

/** What holds paragraphs and the like, each of which begins on a line of its own. */
const holdsLines = ['doc', 'bulletList', 'orderedList', 'listItem', 'blockquote']

function toText(node: RichTextDocument, data: MessageData): string {
  if (node.type === 'dataField') return readField(data, node.attrs?.fieldName)
  if (node.type === 'hardBreak') return '\n'
  const parts = (node.content ?? []).map((child) => toText(child, data))
  return node.text ?? parts.join(holdsLines.includes(node.type) ? '\n' : '')
}

/** The words of a text, without their looks. */
export function writeWords(texts: TranslatedRichText): string {
  const text = chooseText(texts)
  return text ? toText(text, { fields: {} }) : ''
}

/** Whether a button of a text has no address yet. */
export const hasDeadButton = (node: RichTextDocument | null | undefined): boolean =>
  (node?.type === 'callToAction' && !(node.attrs as CallToActionAttributes | undefined)?.url?.value) ||
  Boolean(node?.content?.some(hasDeadButton))

const findCallToAction = (node: RichTextDocument): RichTextDocument | undefined =>
  node.type === 'callToAction' ? node : node.content?.map(findCallToAction).find(Boolean)

type TemplateName = Extract<keyof MessageConfiguration, `${string}_templates`>

/**
 * The texts of a message, filled in; those that aren't written are absent, as are those of channels that it has no
 * longer.
 */
export function writeMessage(
  configuration: Pick<MessageConfiguration, TemplateName | 'channels'> &
    Partial<Pick<MessageConfiguration, 'hide_from_inbox'>>,
  data: MessageData,
) {
  const used: readonly TemplateName[] = listRequiredTemplates(configuration)
  const choose = (name: TemplateName) => (used.includes(name) ? chooseText(configuration[name]) : undefined)
  const subject = choose('subject_templates')
  const short = choose('short_message_templates')
  const full = choose('full_message_templates')
  const button = full && findCallToAction(full)
  const address = button && readAddress(button, data)
  return {
    subject: (subject && toText(subject, data)) || undefined,
    short_message: (short && toText(short, data)) || undefined,
    full_message_html: full ? toHtml(full, data) : undefined,
    // a page of the app only: from the message itself its button also leads elsewhere
    call_to_action_uri: address && /^\/(?!\/)/.test(address) ? address : undefined,
  }
}

/** With what someone wrote for this one message, also where the agency's own text has no place for it. */
export function addWords(
  texts: ReturnType<typeof writeMessage>,
  configuration: Pick<MessageConfiguration, 'short_message_templates' | 'full_message_templates'>,
  fieldName: string,
  words: string,
): ReturnType<typeof writeMessage> {
  const { short_message_templates: short, full_message_templates: full } = configuration
  const isLongOnly = texts.full_message_html && !texts.short_message
  return {
    ...texts,
    short_message:
      isLongOnly || usesField(short, fieldName)
        ? texts.short_message
        : compact([texts.short_message, words]).join('\n'),
    full_message_html:
      texts.full_message_html && !usesField(full, fieldName)
        ? `${texts.full_message_html}<p>${toLines(words)}</p>`
        : texts.full_message_html,
  }
}
