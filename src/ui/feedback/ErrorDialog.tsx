/*
 * Picks one of three dialogs for an error: a shift that failed validation, shifts that conflict
 * with a booking, or a general message with further reasons. The checks run in that order and the
 * first that fits wins. Shift lists load on demand inside the dialog, so its message never waits
 * for them.
 */
import styled from '@emotion/styled'
import { Suspense } from 'react'
import { appConfig } from '@/core/api/config'
import { getErrorMessage, isApiError, listFurtherMessages } from '@/core/api/errors'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { Code } from '@/ui/primitives/text/Code'
import type { DialogProps } from '../actions/action'
import { Dialog } from '../dialogs/Dialog'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import { space } from '../theme/styles'
import { WindowSection } from '../windows/WindowSection'
import type { ErrorShiftListProps } from './ErrorShiftList'
import { readConflictingShiftIds, readRefusedShift } from './shiftErrors'

/** Without its list the dialog still says what is wrong. */
const ErrorShiftList = createPieceOnDemand<ErrorShiftListProps>(
  () => import('./ErrorShiftList'),
  () => null,
)

interface ErrorDialogProps extends Omit<DialogProps, 'children'> {
  error: unknown
}

/** Explains a failure, with the shifts concerned where booking them went wrong. */
export function ErrorDialog({ error, ...dialog }: ErrorDialogProps) {
  const { t } = useI18n('errors.dialog')
  // Undefined for all but API errors, so the validation branch and the debug output apply to those
  // alone.
  const details = isApiError(error) ? error.error : undefined
  const message = getErrorMessage(error, t)
  // the fields may be on no screen
  const reasons = listFurtherMessages(error)
  // A hook, so it has to run before the first return, even when the validation branch makes no use
  // of it.
  const conflictingShifts = useSyncModels('shifts', readConflictingShiftIds(details))

  // Shows the error's own message instead of the one computed above, and leaves out the list when
  // no shift can be read from the details.
  if (isApiError(error) && details?.type?.startsWith('ShiftValidation:')) {
    const shift = readRefusedShift(details)
    return (
      <Dialog message={error.message} isError {...dialog}>
        {shift && (
          <Suspense>
            <ErrorShiftList shifts={[shift]} />
          </Suspense>
        )}
      </Dialog>
    )
  }
  // Goes by the records that the store returned, not by the ids in the error: when it returns
  // none, the general dialog below takes over.
  if (conflictingShifts.length > 0) {
    return (
      <Dialog message={t('conflicting-booking.message')} isError {...dialog}>
        <Suspense>
          <ErrorShiftList shifts={conflictingShifts} showUnknown />
        </Suspense>
      </Dialog>
    )
  }
  // As in the other branches, the caller's props are spread last, so a message or isError among
  // them wins.
  return (
    <Dialog message={message} isError {...dialog}>
      {reasons.length > 0 && (
        <WindowSection>
          <Reasons>
            {reasons.map((reason) => (
              <li key={reason}>{reason}</li>
            ))}
          </Reasons>
        </WindowSection>
      )}
      {appConfig.debug && details && (
        <WindowSection>
          <Code block maintainSpaces>
            {JSON.stringify(details, null, 4)}
          </Code>
        </WindowSection>
      )}
    </Dialog>
  )
}

const Reasons = styled.ul`
  margin: 0;
  padding: ${space(0, 0, 0, 4)};
  list-style: square;
`
