type MessageChannel = 'SiteNotification' | 'PushNotification'

/** The query parameter that tells the platform which message a page was opened from. */
export const messageTrackingParam = '_msg'

/** The code of a message and of the place where it was followed. */
export function buildMessageTrackingParam(
  { id }: { id: number | string },
  channel: MessageChannel = 'SiteNotification',
): string {
  const bytes = new TextEncoder().encode(`${channel}:${id}`)
  return btoa(String.fromCharCode(...bytes))
}

/** The address that a message leads to, with the message's code. */
export function addMessageTracking(uri: string, code: string): string {
  const [, address = '', fragment = ''] = /^([^#]*)(.*)$/s.exec(uri) ?? []
  return `${address}${address.includes('?') ? '&' : '?'}${messageTrackingParam}=${code}${fragment}`
}
