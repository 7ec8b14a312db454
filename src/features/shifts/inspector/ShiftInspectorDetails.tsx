/*
 * Lays out a shift's properties and the shifts it is related to by copying, next to cards for its
 * location and worker. The worker is read from the store by id, and both cards are left out when
 * their record is absent.
 */
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { LocationMapCard } from '@/domain/address/LocationMapCard'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import { useLabelTarget } from '@/domain/labels/recordPage'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { RelatedShifts } from './RelatedShifts'
import { useInspectedLocation, useShiftProperties } from './useShiftProperties'

/** A shift as planned work: all but the money. */
export function ShiftInspectorDetails({ shift }: { shift: InspectedShift }) {
  const { t } = useI18n('modules.shift-inspector.details')
  const { isStaff, isWorker } = useAuth()
  const location = useInspectedLocation(shift)
  // For a user who is a worker, null replaces the model name. The hook itself is still called on
  // every render, as hooks must be.
  const worker = useSyncModel(isWorker ? null : 'workers', shift.worker_id)
  const workerPage = useLabelTarget('workers', worker, { link: true })
  // Copies are listed for everyone, the original for staff only. The original gets this shift as
  // `copy`, because the reason for copying stands here and not on the original.
  const { copies, copy_of_shift: original } = shift
  return (
    <Grid lg="minmax(0, 2fr) minmax(0, 1fr)" inline>
      <Flex vertical gap={1}>
        <PropertyGrid properties={useShiftProperties(shift)} />
        {isStaff && original && (
          <RelatedShifts icon="calendar" title={t('original-shift.title')} shifts={[original]} copy={shift} />
        )}
        {copies.length > 0 && <RelatedShifts icon="copy" title={t('copies.title')} shifts={copies} />}
      </Flex>
      <Flex vertical gap={2}>
        {location && <LocationMapCard location={location} showAddress />}
        {worker && <WorkerProfileCard worker={worker} uri={workerPage} />}
      </Flex>
    </Grid>
  )
}
