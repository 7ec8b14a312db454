import type { Message } from '@/domain/records/messages'

const separateBlocks = 'p, div, li, h1, h2, h3, h4, h5, h6, tr, td, th, br'

/** The words of a text that may hold HTML. Nothing in it is run or fetched. */
export function toPlainText(text: string): string {
  if (!/[<&]/.test(text)) return text
  const { body } = new DOMParser().parseFromString(text, 'text/html')
  for (const unread of body.querySelectorAll('script, style, template')) unread.remove()
  for (const block of body.querySelectorAll(separateBlocks)) block.after(' ')
  return (body.textContent ?? '').replace(/\s+/g, ' ').trim()
}

/** What a message is called in a list. */
export function getMessageTitle({ id, short_message, subject, configuration }: Message): string {
  for (const text of [short_message, subject, configuration?.triggered_by_event]) {
    const title = text && toPlainText(text)
    if (title) return title
  }
  return `Message ${id}`
}
