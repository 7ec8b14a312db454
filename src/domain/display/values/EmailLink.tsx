import { ContactLink } from './ContactLink'

interface EmailLinkProps {
  address: string | null | undefined
  /** On one line, cut when it is too long. */
  truncate?: boolean
}

export const EmailLink = ({ address, truncate }: EmailLinkProps) =>
  address ? (
    <ContactLink
      icon="envelope"
      href={`mailto:${address}`}
      truncate={truncate}
      title={truncate ? address : undefined}
    >
      {address}
    </ContactLink>
  ) : (
    '-'
  )
