/*
 * Stamps each outgoing mail with the platform's own clock, keeps the newest 100 by dropping the
 * oldest, and then tells the listener, if any.
 */
import { clockText, type Mail, type Platform } from './platform'

const mostMails = 100

export function sendMail(platform: Platform, mail: Omit<Mail, 'sent_at'>): void {
  const sent = { ...mail, sent_at: clockText(platform) }
  platform.mails.push(sent)
  if (platform.mails.length > mostMails) platform.mails.shift()
  platform.onMail?.(sent)
}

/** Links carry e-mail addresses in this form. */
export const encodeEmail = (email: string): string =>
  encodeURIComponent(Buffer.from(email).toString('base64'))
