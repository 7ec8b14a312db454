import { clockText, type Mail, type Platform } from './platform'

const mostMails = 100

export function sendMail(platform: Platform, mail: Omit<Mail, 'sent_at'>): void {
  platform.mails.push({ ...mail, sent_at: clockText(platform) })
  if (platform.mails.length > mostMails) platform.mails.shift()
}

/** Links carry e-mail addresses in this form. */
export const encodeEmail = (email: string): string =>
  encodeURIComponent(Buffer.from(email).toString('base64'))
