/*
 * Links to a website under its address without the protocol, or shows nothing without a url.
 */
import { ContactLink } from './ContactLink'

interface WebsiteLinkProps {
  /** "https://" may be left out. */
  url: string | null | undefined
  target?: string
}

export function WebsiteLink({ url, target }: WebsiteLinkProps) {
  if (!url) return null
  // The defaults fill in what the pattern leaves undefined. A url starting with "//" matches
  // without a protocol and gets https; a bare host doesn't match at all and is used whole, also
  // with https.
  const [, protocol = 'https', address = url] = /^(?:(https?):)?\/\/(.*)$/i.exec(url) ?? []
  return (
    <ContactLink icon="globe" href={`${protocol}://${address}`} target={target} rel="noopener">
      {address}
    </ContactLink>
  )
}
