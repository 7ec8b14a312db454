import { usePageRoute } from '@/core/routes/pageRoute'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useFindWork } from '@/domain/find-work/context'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { Redirect } from '../../Redirect'
import { encodeFindWorkSelection } from './findWorkSelection'
import { useOwnShiftAmong } from './useOwnShiftAmong'

/** Leads on from one shift to all like it, or to the booking of who has got it. */
export function FindWorkForShiftPage() {
  const id = Number(usePageRoute()?.match.params.id)
  const { groups, shifts } = useFindWork()
  const ownShift = useOwnShiftAmong([id])
  const group = groups.find(({ shifts }) => shifts.some((shift) => shift.id === id))
  // the calendar leads to every answer, also where the list no longer shows the shift
  const shown = group?.shifts ?? shifts.filter((shift) => shift.id === id && shift.optation)
  if (shown.length) return <Redirect to={workerAppRoutes.findWork.details(encodeFindWorkSelection(shown))} />
  return ownShift ? <Redirect to={workerAppRoutes.calendar.shift(ownShift.id)} /> : <NotFoundPage />
}
