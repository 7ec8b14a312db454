/*
 * Fetches the shifts that a worker can still declare and hands them to the form, or shows a notice
 * while there is no answer or when nothing is left. The same component serves the worker and
 * staff; who is signed in decides on the rules for comments, the draft and where to go afterwards.
 * The number of shifts is followed across answers, because the form disappears with its last shift
 * and can't report that itself.
 */
import { useRef } from 'react'
import { useAnswerBeforeAction } from '@/core/actions/vanishingRecords'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useChange } from '@/core/util/useChange'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { isDeclaredByAgency } from '@/domain/shifts/flowConfigurations'
import { useEndedShifts, useShiftEnds } from '@/domain/shifts/useEndedShifts'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { DeclareShiftsForm } from '../DeclareShiftsForm'
import { UnreadShifts } from './UnreadShifts'

/**
 * Read when the page opens, and again only when another shift has ended, somebody else changed shifts, or nobody knows
 * what was declared.
 */
const readOnce = { gcTime: 0, refetchOnReconnect: false }

/** The form tells of shifts that left its list, but it goes with the last of them. */
function useTellOfLastShifts(count: number | undefined) {
  const { t } = useI18n('components.declarations.declare-shifts')
  const toast = useFeedback()?.toast
  // Holds the previous count, with 0 for an answer that isn't there yet. Going from 3 to 0 warns
  // about 3 shifts, while a list that is empty from its first answer says nothing.
  const listed = useRef(count ?? 0)
  useChange(count, () => {
    // The old count must be read before the next line overwrites it.
    if (count === 0 && listed.current) toast?.warn(t('left-list', { count: listed.current }))
    listed.current = count ?? 0
  })
}

/** The shifts of a worker that wait to be declared. */
export function DeclareShiftsForWorker({ worker }: { worker: Pick<Worker, 'id'> }) {
  const { t, word } = useI18n('components.declarations.declare-shifts')
  const { isWorker } = useAuth()
  const { records: found, ...query } = useUpToDateApiQuery<Shift>(
    `/compositions/shifts/declarable_shifts_for_worker/${worker.id}`,
    {},
    [],
    { ...readOnce, moment: useShiftEnds(worker), isEdited: true },
  )
  // All that follows, the count included, goes by this list and not by the raw answer.
  const records = useAnswerBeforeAction(found)
  useTellOfLastShifts(records?.length)
  // The hook stands before `isWorker` on purpose: the other way round, `&&` would skip it for
  // staff and the order of hooks would depend on who is signed in. Staff thus get the plain
  // message even when some ended shifts are declared by the agency.
  const hasHiddenShifts =
    useEndedShifts(worker).some(({ flow_configuration }) => isDeclaredByAgency(flow_configuration)) &&
    isWorker
  // No list is not the same as an empty one: without an answer the query's state is passed on, and
  // only an answer without shifts reaches the notice below.
  if (!records) return <UnreadShifts {...query} message={t('loading')} />
  if (!records.length) {
    return (
      <NoContent
        icon="check-to-slot"
        margin={3}
        message={<Markdown source={t(hasHiddenShifts ? 'declared-by-agency' : 'no-shifts')} />}
      >
        {isWorker && (
          <LinkButton
            icon="arrow-left"
            color="secondary"
            label={word('go-back')}
            linkTo={workerAppRoutes.declarations.index}
          />
        )}
      </NoContent>
    )
  }
  // Workers must explain changed times and have their unsent rows kept; for staff both are off.
  // When the form finds its shifts outdated, the list is fetched again.
  return (
    <DeclareShiftsForm
      shifts={records}
      enableComments
      requireCommentsWhenModified={isWorker}
      groupComments={isWorker}
      keepsDraft={isWorker}
      onOutdated={query.refetch}
      redirectTo={
        isWorker
          ? workerAppRoutes.declarations.declaredShifts
          : staffRoutes.workers.show(worker.id).declaredShifts
      }
    />
  )
}
