/*
 * Shows the list of available work and turns each selection of shifts into the address of their
 * details, with the ids encoded in a single path segment.
 */
import { FindWorkList } from '@/blocks/find-work/list/FindWorkList'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import type { FindWorkShift } from '@/domain/find-work/context'
import { Page } from '@/shell/page/Page'
import { encodeFindWorkSelection } from './findWorkSelection'

const detailsOf = (shifts: FindWorkShift[]) =>
  workerAppRoutes.findWork.details(encodeFindWorkSelection(shifts))

/** The work that the signed-in worker can choose from. */
export const FindWorkIndexPage = () => (
  <Page scroll={false}>
    <FindWorkList selectShiftsUri={detailsOf} />
  </Page>
)
