// The worker's pages of hours.
import { DeclaredShiftsByMonth } from '@/blocks/declarations/declared/DeclaredShiftsByMonth'
import { DeclareShiftsForWorker } from '@/blocks/declarations/declared/DeclareShiftsForWorker'
import { DeclareShiftsInPlacementForm } from '@/blocks/declarations/placement/DeclareShiftsInPlacementForm'
import { usePlacementPlaces } from '@/blocks/declarations/placement/usePlacementLocations'
import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import type { Placement } from '@/domain/records/shifts'
import { isValidToday } from '@/domain/validity'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { Page } from '@/shell/page/Page'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useDeclarablePlacements } from './useDeclarablePlacements'

export const DeclareShiftsPage = () => (
  <Page type="Form">
    <DeclareShiftsForWorker worker={useAuthenticatedWorker()} />
  </Page>
)

export const DeclaredShiftsPage = () => (
  <Page type="Content">
    <DeclaredShiftsByMonth worker={useAuthenticatedWorker()} />
  </Page>
)

/**
 * Shows either the form or a single error that says why hours can't be declared in this placement.
 * All hooks run before that choice, so their order stays the same whichever is shown.
 */
export function PlacementDeclarePage({ placement }: { placement: Placement }) {
  const { t } = useI18n('modules.placements.declare')
  const places = usePlacementPlaces(placement, useNameOfLocation({ isBesideClient: true }))
  // The hook filters a list, so the placement goes in as a list of one and is declarable if it
  // comes out again.
  const isDeclarable = useDeclarablePlacements([placement]).length > 0
  // The first obstacle wins: an automatic placement that has also ended is reported as automatic.
  // A manual placement that is valid today is checked for declarability last, and false means that
  // nothing stands in the way. The value is also the last part of the key of the error message.
  const problem =
    placement.mode === 'Automatic'
      ? 'automatic-placement'
      : isValidToday(placement)
        ? !isDeclarable && 'not-manual'
        : 'inactive-placement'
  return (
    <Page type="Table" pullUpToRefresh={false} title={t('title', { locations: places.join(',') })}>
      {problem ? (
        <Callout error margin={3} message={t(`error.${problem}`)} />
      ) : (
        <DeclareShiftsInPlacementForm
          placement={placement}
          redirectTo={workerAppRoutes.declarations.declaredShifts}
        />
      )}
    </Page>
  )
}
