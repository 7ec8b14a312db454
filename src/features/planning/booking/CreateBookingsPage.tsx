import { useMemo } from 'react'
import { decodeBookingSelection } from '@/core/routes/bookingSelection'
import { usePageRoute } from '@/core/routes/pageRoute'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { CreateBookingsProvider } from './CreateBookingsProvider'
import { CreateBookingsView } from './CreateBookingsView'

/** Books the selection that stands in the address. */
export function CreateBookingsPage() {
  const text = usePageRoute()?.match.params.selection ?? ''
  const selection = useMemo(() => decodeBookingSelection(text), [text])
  if (!selection.length) return <NotFoundPage />
  return (
    <Page type="Form" scroll={false}>
      <CreateBookingsProvider selection={selection}>
        <CreateBookingsView />
      </CreateBookingsProvider>
    </Page>
  )
}
