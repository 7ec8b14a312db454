/*
 * Shows the number grouped for reading, while the link dials it as it was given; without a number
 * there is a dash.
 */
import { ContactLink } from './ContactLink'
import { formatPhoneNumber } from './phoneNumber'

export function PhoneLink({ number }: { number: string | number | null | undefined }) {
  const text = formatPhoneNumber(number)
  if (!text) return '-'
  return (
    <ContactLink icon="phone" href={`tel:${number}`} truncate>
      {text}
    </ContactLink>
  )
}
