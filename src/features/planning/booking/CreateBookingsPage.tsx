import { useCallback, useMemo, useState } from 'react'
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
  const [preparation, setPreparation] = useState(0)
  // what is missing is being added in other tabs: a reload of the window would empty their forms
  const prepareAgain = useCallback(() => setPreparation((count) => count + 1), [])
  if (!selection.length) return <NotFoundPage />
  return (
    <Page type="Form" scroll={false}>
      <CreateBookingsProvider key={preparation} selection={selection} onRefresh={prepareAgain}>
        <CreateBookingsView />
      </CreateBookingsProvider>
    </Page>
  )
}
