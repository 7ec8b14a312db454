/*
 * Leads the planner through three sections, of which the open one is kept in the address. The form
 * gives a batch, the board a choice of workers for its shifts, and the booking view sends both in
 * one request. Until then the shifts exist only as records built from the batch, which are laid
 * over the store so that the planning and booking screens can read them like stored ones. A later
 * section is there only while its input is, and going back drops that input.
 */
import { useStore } from 'jotai'
import { type ReactNode, useCallback, useMemo, useState } from 'react'
import { postActionForRecords } from '@/core/actions/postAction'
import { useAuth } from '@/core/auth/context'
import { parseDate } from '@/core/dates/parse'
import { useFeedback } from '@/core/feedback/context'
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import {
  type BookingSelectionEntry,
  decodeBookingSelection,
  encodeBookingSelection,
} from '@/core/routes/bookingSelection'
import { useSyncContext } from '@/core/store/context'
import { useSyncModel } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import type { BookShiftsRequest } from '@/domain/actions/bookings'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { Shift } from '@/domain/records/shifts'
import { PlanningBoard } from '@/features/planning/board/PlanningBoard'
import { PlanningPageFrame } from '@/features/planning/board/PlanningPageFrame'
import { PlanningProvider } from '@/features/planning/board/PlanningProvider'
import { CreateBookingsProvider } from '@/features/planning/booking/CreateBookingsProvider'
import { CreateBookingsView } from '@/features/planning/booking/CreateBookingsView'
import type { PlanningSelection } from '@/features/planning/selection/selection'
import { CreateShiftsForm } from '@/features/shifts/create/CreateShiftsForm'
import { withoutUnusedJob } from '@/features/shifts/form/withoutUnusedJob'
import { MobileUnfriendlyGate } from '@/shell/dataviews/timetable/MobileUnfriendlyGate'
import { DetailsEditor } from '@/shell/detailsEditor/DetailsEditor'
import { DetailsEditorSection } from '@/shell/detailsEditor/sections'
import { ShiftInspectorContext } from '@/shell/shiftInspector'
import { modelIcons } from '@/ui/icons/modelIcons'
import { buildNotCreatedShifts } from './notCreatedShifts'
import { StoreWithShifts, SyncStoreOverride } from './SyncStoreOverride'
import { UnchosenWorkerNotice } from './UnchosenWorkerNotice'

/**
 * These ids end up in the address as the value of "sectie", so changing one breaks links that hold
 * it.
 */
const sections = { shifts: 'diensten', workers: 'kandidaten', book: 'boeken' }

/** Past shifts can still be put in, back to here. */
const firstDate = parseDate('2021-01-01')

/** Defines shifts, finds workers for them and books these: all at once, at the end. */
export function CreateAndBookShiftsFlow() {
  const { t, word } = useI18n('modules.shifts.create-and-book')
  const [section = sections.shifts, setSection] = useQueryParam({ name: 'sectie' })
  const [batch, setBatch] = useState<ShiftBatchRequest>()
  const [selection, setSelection] = useState<BookingSelectionEntry[]>()
  // Serves as the key of the store around the booking view: one higher mounts that store and the
  // view anew, with the shifts as they are by then.
  const [preparation, setPreparation] = useState(0)
  const shifts = useNotCreatedShifts(batch)
  const feedback = useFeedback()

  // Tied to the section itself and not to a button, so any change of the parameter counts. From
  // booking back to workers drops the selection and keeps the batch; back to the shifts drops
  // both.
  useChange(section, () => {
    if (section === sections.shifts) setBatch(undefined)
    if (section !== sections.book) setSelection(undefined)
  })

  function handleBatch(next: ShiftBatchRequest) {
    setBatch(next)
    setSection(sections.workers)
  }

  const handleSelection = (chosen: PlanningSelection) => {
    // A shift without a number, or with 0, still needs one worker. With number_of_workers 2 and
    // one chosen, 1 >= 2 fails: the planner gets the error and stays on the board.
    const isComplete = shifts.every(
      ({ id, number_of_workers }) => (chosen[id]?.length ?? 0) >= (number_of_workers || 1),
    )
    if (!isComplete) return feedback?.showError(t('not-all-workers-selected'))
    // Encoding and decoding again turns the board's choice by shift id into the list of entries
    // that CreateBookingsProvider takes.
    setSelection(decodeBookingSelection(encodeBookingSelection(chosen)))
    setSection(sections.book)
  }

  // Counting from the previous value leaves nothing to depend on, so the callback stays the same
  // between renders.
  const prepareAgain = useCallback(() => setPreparation((count) => count + 1), [])

  const createAndBook = useCallback(
    async (booking: BookShiftsRequest) => {
      // The booking section shows only with a batch, so this mainly tells the type checker that
      // there is one.
      if (!batch) throw new Error('No batch request')
      // Cleaned on a copy at the moment of sending; the batch in the state keeps what the form
      // gave, and useBatchParties leaves out an unused job for itself.
      const shift_attributes = withoutUnusedJob(batch.shift_attributes)
      return postActionForRecords('create_and_book_shifts', {
        batch: { ...batch, shift_attributes },
        booking,
      })
    },
    [batch],
  )

  return (
    <DetailsEditor>
      <DetailsEditorSection id={sections.shifts} title={t('steps.shifts')} icon="calendar" transparent>
        <CreateShiftsForm
          disableNewShiftNotifications
          minDate={firstDate}
          submit={{ label: word('continue'), icon: 'arrow-down' }}
          onSubmit={handleBatch}
        />
      </DetailsEditorSection>
      {batch && (
        <DetailsEditorSection
          id={sections.workers}
          title={t('steps.workers')}
          icon={modelIcons.worker.icon}
          transparent
        >
          {/* who went back and on again may have other shifts by now */}
          <NewShiftsStore key={JSON.stringify(batch)} shifts={shifts}>
            <NewShiftsBoard batch={batch} shifts={shifts} onBook={handleSelection} />
          </NewShiftsStore>
        </DetailsEditorSection>
      )}
      {batch && selection && (
        <DetailsEditorSection
          id={sections.book}
          title={t('steps.book')}
          icon={modelIcons.booking.icon}
          transparent
        >
          <ShiftInspectorContext value={null}>
            <StoreWithShifts key={preparation} shifts={shifts}>
              <CreateBookingsProvider selection={selection} onSubmit={createAndBook} onRefresh={prepareAgain}>
                <CreateBookingsView />
              </CreateBookingsProvider>
            </StoreWithShifts>
          </ShiftInspectorContext>
        </DetailsEditorSection>
      )}
    </DetailsEditor>
  )
}

/**
 * Looks up the records behind the ids of the batch. The hooks have to run on each render, so
 * without a batch they get undefined ids.
 */
function useBatchParties(batch: ShiftBatchRequest | undefined) {
  const { location_id, role_id, job_id, link_to_job } = batch?.shift_attributes ?? {}
  return {
    location: useSyncModel('locations', location_id),
    role: useSyncModel('roles', role_id),
    // the form keeps the last choice when no job is wanted after all
    job: useSyncModel('jobs', link_to_job === 'Existing' ? job_id : null),
  }
}

/**
 * One shared empty list, so that whatever depends on the shifts sees no change while there are
 * none.
 */
const noShifts: Shift[] = []

/** For whom the shifts are, when the planner comes from someone's page. */
const useWorkerId = () => useQueryParam({ name: 'kandidaat', castAs: 'number' })[0]

/** The shifts that the batch is going to be. */
function useNotCreatedShifts(batch: ShiftBatchRequest | undefined): Shift[] {
  const workerId = useWorkerId()
  const userId = useAuth().user?.id
  const { location, role, job } = useBatchParties(batch)
  const store = useStore()
  const stored = useSyncContext()?.resources
  // The location, role and job are followed, so a change in one of them builds the shifts anew.
  // The worker, pools and stored shifts are read once per build with store.get, which doesn't
  // subscribe to them.
  return useMemo(() => {
    if (!batch || !location || !role) return noShifts
    // later changes of the store would undo what is being chosen
    const worker = stored?.workers && store.get(stored.workers.state.model(workerId))
    // These decide whether the worker who came along is chosen beforehand. A resource that the
    // context doesn't have counts as empty.
    const resources = {
      pools: stored?.pools ? store.get(stored.pools.state.enriched) : [],
      shifts: stored?.shifts ? store.get(stored.shifts.state.all) : [],
    }
    return buildNotCreatedShifts({ batch, location, role, job, worker, resources, userId, now: new Date() })
  }, [batch, location, role, job, workerId, userId, store, stored])
}

/** The store as it is now, with the new shifts in it. These can't be inspected yet. */
function NewShiftsStore({ shifts, children }: { shifts: readonly Shift[]; children: ReactNode }) {
  const store = useStore()
  const stored = useSyncContext()?.resources.shifts?.state.all
  // Given shifts replace the stored ones in SyncStoreOverride, so the stored ones are put in too,
  // or the board would know nothing of existing work. The list is made once on mounting and later
  // props are ignored, which is why the caller gives a key that changes with the batch.
  const [all] = useState(() => [...(stored ? store.get(stored) : []), ...shifts])
  return (
    <ShiftInspectorContext value={null}>
      <SyncStoreOverride shifts={all}>{children}</SyncStoreOverride>
    </ShiftInspectorContext>
  )
}

interface NewShiftsBoardProps {
  batch: ShiftBatchRequest
  shifts: readonly Shift[]
  /**
   * Gets the chosen workers by shift id; the flow may still refuse an incomplete choice.
   */
  onBook: (selection: PlanningSelection) => unknown
}

function NewShiftsBoard({ batch, shifts, onBook }: NewShiftsBoardProps) {
  const { location, role, job } = useBatchParties(batch)
  // The store around the board holds the existing shifts as well, so the filter names the ids of
  // the new ones.
  const shiftFilter = useFilterFromObject({ id: shifts.map(({ id }) => id) })
  // Memoized, as a new array on each render would look like a change to the provider.
  const locations = useMemo(() => (location ? [location] : []), [location])
  const roles = useMemo(() => (role ? [role] : []), [role])
  const jobs = useMemo(() => (job ? [job] : undefined), [job])
  return (
    <PlanningProvider
      shiftsAreNotCreatedYet
      locations={locations}
      roles={roles}
      jobs={jobs}
      shiftFilter={shiftFilter}
      onBook={onBook}
    >
      <PlanningPageFrame>
        <UnchosenWorkerNotice workerId={useWorkerId()} shifts={shifts} />
        <MobileUnfriendlyGate>
          <PlanningBoard />
        </MobileUnfriendlyGate>
      </PlanningPageFrame>
    </PlanningProvider>
  )
}
