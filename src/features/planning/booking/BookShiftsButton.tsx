/*
 * Shows the button that submits the enclosing form, with a debug section for the payload beside
 * it.
 */
import { useAtomValue } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FormDebugSection } from '@/ui/forms/FormDebugSection'
import { useCreateBookings } from './createBookings'
import { useBookShiftsPayload } from './useBookShiftsPayload'

/** The only way to book: Enter in one of the inputs doesn't. */
export function BookShiftsButton() {
  const { t } = useI18n('modules.bookings.create-bookings')
  const context = useCreateBookings()
  const { atoms, handleSubmit } = useEnclosingForm('BookShiftsButton')
  const isBooking = useAtomValue(atoms.isSubmittingAtom)
  // The payload goes to the debug section alone; booking itself runs through the form's
  // handleSubmit.
  const payloadAtom = useBookShiftsPayload()
  // Until the bookings are prepared there is nothing to count, so the label is worded for one.
  const count = context.state === 'Success' ? context.bookings.length : 1
  // The click handler calls handleSubmit without arguments, which keeps the click event out of it.
  return (
    <>
      <Button
        icon="handshake"
        variant="success"
        label={t('submit', { count })}
        isLoading={isBooking}
        onClick={() => handleSubmit()}
      />
      <FormDebugSection dataAtom={payloadAtom} />
    </>
  )
}
