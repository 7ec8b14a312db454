/*
 * Draws the buttons that lead on from a request: edit and cancel for whoever may edit it, and a
 * booking button whose task depends on the choice so far. The selection is read from the atoms in
 * the request's context, so a choice made elsewhere on the page changes the button here. With
 * something chosen it links to the booking, with the selection encoded in the address; with
 * nothing chosen it calls onChoose.
 */
import { useAtomValue } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Grid } from '@/ui/primitives/layout/Grid'
import { requestUri } from '../model/clientRequest'
import { useClientRequestContext } from '../model/context'

const { book, edit, cancel } = clientRoutes.requests

interface ClientRequestActionsProps {
  /** Goes to where workers are chosen, which a phone has below all responses. */
  onChoose: () => void
}

/** The way on from a request: to its booking, its form, or calling it off. */
export function ClientRequestActions({ onChoose }: ClientRequestActionsProps) {
  const { t } = useI18n('client.requests.actions')
  const { request, atoms, userCanBook, userCanEdit } = useClientRequestContext()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const selection = useAtomValue(atoms.planningSelection)
  // Counts shifts rather than workers: the selection has one entry per shift, so two workers on
  // the same shift make 1.
  const count = selection.size
  const canChoose = isTouchOrSmall && request.activeOptatedWorkers.length > 0
  // With nothing chosen, a large screen still shows the button but disabled, as canChoose is false
  // there. A small one shows it only if there is somebody to choose, since it then leads to the
  // choice.
  const showsBooking = userCanBook && (count > 0 || canChoose || !isTouchOrSmall)
  if (!userCanEdit && !showsBooking) return null
  const size = isTouchOrSmall ? 'small' : undefined
  return (
    <Grid padded gap={2} lg={userCanEdit && showsBooking ? 2 : 1}>
      {userCanEdit && (
        <Grid columns="repeat(auto-fit, minmax(min(8rem, 100%), 1fr))" gap={2}>
          <Button
            plain
            icon="calendar-pen"
            label={t('edit')}
            linkTo={requestUri(request, edit)}
            size={size}
          />
          <Button
            plain
            variant="danger"
            icon="trash"
            label={t('cancel')}
            linkTo={requestUri(request, cancel)}
            size={size}
          />
        </Grid>
      )}
      {showsBooking && (
        <Button
          variant={modelIcons.booking.color}
          icon={modelIcons.booking.icon}
          label={count ? t('book', { count }) : t('book-select-shifts')}
          disabled={!count && !canChoose}
          size={count ? undefined : size}
          onClick={count ? undefined : onChoose}
          linkTo={count ? book(encodeBookingSelection(selection)) : undefined}
        />
      )}
    </Grid>
  )
}
