/*
 * Reads the selection from the page's path, decodes it and hands it to the booking form. The memo
 * keeps the decoded list the same object until the text changes.
 */
import { useMemo } from 'react'
import { decodeBookingSelection } from '@/core/routes/bookingSelection'
import { usePageRoute } from '@/core/routes/pageRoute'
import { Page } from '@/shell/page/Page'
import { ClientBookingForm } from './ClientBookingForm'

/** The last look of a client at whom it books. */
export function ClientBookPage() {
  const text = usePageRoute()?.match.params.selection ?? ''
  const selection = useMemo(() => decodeBookingSelection(text), [text])
  return (
    <Page type="Content" scroll={false}>
      <ClientBookingForm selection={selection} />
    </Page>
  )
}
