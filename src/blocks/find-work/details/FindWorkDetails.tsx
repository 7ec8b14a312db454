/*
 * Shows the chosen shifts in groups and lets the worker answer them together. The selection stands
 * for the answers as they should become: it starts with the shifts that have an optation, and the
 * action button in the footer works from it. Two hooks keep it in step while the screen is open,
 * one following answers given elsewhere, the other dropping shifts whose terms have changed. Both
 * compare the new shifts with what they remember in a ref, so they act on changes only.
 */
import styled from '@emotion/styled'
import { difference, union } from 'es-toolkit'
import { useStore } from 'jotai'
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { type FindWorkShift, useFindWork } from '@/domain/find-work/context'
import { isNewcomer, mayNewcomersRespond } from '@/domain/find-work/rules'
import type { ShiftAlert } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useIsLowWindow } from '@/ui/layout/useIsLowWindow'
import { Panel } from '@/ui/primitives/layout/Panel'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { Callout } from '@/ui/primitives/notices/Callout'
import { type SelectionContextValue, useSelectionContext } from '@/ui/selection/context'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { FindWorkActionButton } from '../optate/FindWorkActionButton'
import { describeTerms } from '../optate/optation'
import { groupShiftsForFindWork } from '../shiftGroups'
import { FindWorkGroupShifts } from './FindWorkGroupShifts'

interface FindWorkDetailsProps {
  shifts: FindWorkShift[]
  /** From which the worker came. */
  shiftAlert?: ShiftAlert
  onBack?: () => void
  /** For who has answered and wants to see more work. */
  onSuccess?: () => void
}

/** The work that was chosen from the list, to be answered by the worker of the find-work context. */
export function FindWorkDetails(props: FindWorkDetailsProps) {
  const { shifts } = props
  const { registerViewedShifts } = useFindWork()
  // Opening the details counts as viewing these shifts, and shifts that arrive later are
  // registered as well.
  useEffect(() => registerViewedShifts(shifts), [shifts, registerViewedShifts])
  return (
    <SelectionProvider initialSelection={listAnswered(shifts)}>
      <Answering {...props} />
    </SelectionProvider>
  )
}

/** What the worker has responded to. */
const listAnswered = (shifts: readonly FindWorkShift[]): RecordId[] =>
  shifts.filter(({ optation }) => optation).map(({ id }) => id)

/** Selects what gets an answer elsewhere meanwhile: left out, it would be taken back with the next one. */
function useAnswersFromElsewhere(shifts: readonly FindWorkShift[], selection: SelectionContextValue | null) {
  const answered = useMemo(() => listAnswered(shifts), [shifts])
  // Starts out equal to the current answers, which the provider has already selected, so the first
  // run of the effect finds no difference.
  const known = useRef(answered)
  const store = useStore()
  useEffect(() => {
    const added = difference(answered, known.current)
    const withdrawn: SelectionKey[] = difference(known.current, answered)
    // Updated before the early return, so that each change is handled once, even when there is no
    // selection to apply it to.
    known.current = answered
    if (!selection || !(added.length || withdrawn.length)) return
    // Applies only the difference, which preserves choices not sent yet. If the answers go from 1,
    // 2 to 2, 3 while 1, 2, 7 are selected, the result is 2, 7, 3.
    store.set(selection.selectionAtom, (selected) => union(difference(selected, withdrawn), added))
  }, [answered, selection, store])
}

/** Lets go of chosen shifts that become others meanwhile; for one with an answer, that is to be confirmed. */
function useUnchangedChoice(shifts: readonly FindWorkShift[], selection: SelectionContextValue | null) {
  const { t } = useI18n('components.find-work.details')
  const feedback = useFeedback()
  const store = useStore()
  // Empty at first, so on the first run no shift has earlier terms and none counts as changed.
  const known = useRef<ReadonlyMap<RecordId, string>>(new Map())
  // As an effect event it reads the latest selection and texts without making the effect depend on
  // them. The comparison then runs for new shifts only.
  const letGo = useEffectEvent((changed: readonly SelectionKey[]) => {
    if (!selection) return
    const selected = store.get(selection.selectionAtom)
    const kept = difference(selected, changed)
    // No warning when none of the changed shifts was chosen, as nothing is lost then.
    if (kept.length === selected.length) return
    store.set(selection.selectionAtom, kept)
    feedback?.toast.warn(t('chosen-shift-changed', { count: selected.length - kept.length }))
  })
  useEffect(() => {
    const terms = new Map(shifts.map((shift) => [shift.id, describeTerms(shift)]))
    const before = known.current
    known.current = terms
    // A shift that is new to the list has nothing to compare with and is passed over. One that has
    // an answer keeps its place in the selection, because dropping it would mean withdrawing the
    // answer.
    const changed = shifts.filter(
      ({ id, optation }) => !optation && before.has(id) && before.get(id) !== terms.get(id),
    )
    if (changed.length) letGo(changed.map(({ id }) => id))
  }, [shifts])
}

/**
 * The footer needs a selection. While the worker is locked out it is shown only if there is a way
 * back to offer.
 */
function Answering({ shifts, ...answering }: FindWorkDetailsProps) {
  const { searchProfile } = useFindWork()
  const selection = useSelectionContext()
  useAnswersFromElsewhere(shifts, selection)
  useUnchangedChoice(shifts, selection)
  const isLocked = useIsLocked(shifts)
  // Set by the action button while it works, and read here to lay the overlay over the whole area.
  const [isBusy, setIsBusy] = useState(false)
  const groups = useMemo(() => groupShiftsForFindWork({ shifts, searchProfile }), [shifts, searchProfile])
  return (
    <Area>
      <Panel
        footerScrolls={useIsLowWindow()}
        footer={
          selection &&
          (!isLocked || answering.onBack) && (
            <FindWorkActionButton {...{ shifts, selection, isLocked, isBusy, setIsBusy }} {...answering} />
          )
        }
      >
        {isLocked && <LockNotice />}
        {groups.map((group) => (
          <FindWorkGroupShifts key={group.key} shiftGroup={group} />
        ))}
      </Panel>
      {isBusy && <LoadingOverlay />}
    </Area>
  )
}

/** Whether the worker may only look, until the signup is complete. */
function useIsLocked(shifts: readonly FindWorkShift[]): boolean {
  if (!isNewcomer(useFindWork().worker.user)) return false
  // One shift that newcomers may not respond to locks the whole choice, since the shifts are
  // answered together. An empty list isn't locked.
  return !shifts.every(({ flow_configuration }) => mayNewcomersRespond(flow_configuration))
}

function LockNotice() {
  const { t } = useI18n('components.find-work.details.locked')
  return <Callout margin={3} variant="warning" icon="lock" title={t('title')} message={t('message')} />
}

/**
 * Without min-height: 0 a flex item doesn't shrink below its content, and a long list would push
 * the footer out of view instead of scrolling.
 */
const Area = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
`
