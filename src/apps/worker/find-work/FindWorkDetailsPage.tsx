/*
 * Reads shift ids from the address, looks them up among the work on offer and shows the details of
 * those found. If none is left, the page sends the worker to their own booking among these shifts,
 * or says that nothing was found. Ids and shifts are both memoised, each resting on the one
 * before, so a render without changes passes on the same list.
 */
import { uniq } from 'es-toolkit'
import { useMemo } from 'react'
import { FindWorkDetails } from '@/blocks/find-work/details/FindWorkDetails'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { usePageRoute } from '@/core/routes/pageRoute'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { type FindWorkShift, useFindWork } from '@/domain/find-work/context'
import type { RecordId } from '@/domain/records/values'
import { Page } from '@/shell/page/Page'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Paragraph } from '@/ui/primitives/text/Text'
import { Redirect } from '../../Redirect'
import { decodeFindWorkSelection } from './findWorkSelection'
import { useOwnShiftAmong } from './useOwnShiftAmong'

const { findWork, calendar } = workerAppRoutes

/**
 * Decoding throws on a malformed selection. An empty list instead makes the page end in its
 * message for nothing found rather than in an error.
 */
function readShiftIds(selection: string): RecordId[] {
  try {
    return decodeFindWorkSelection(selection)
  } catch {
    return []
  }
}

/** The open shifts that the address names. */
export function FindWorkDetailsPage() {
  const history = useHistory()
  const selection = usePageRoute()?.match.params.selection ?? ''
  const shiftIds = useMemo(() => readShiftIds(selection), [selection])
  const allShifts = useFindWork().shifts
  // The shifts keep the order of the available work, not that of the address, and ids that are no
  // longer on offer fall away silently.
  const shifts = useMemo(() => {
    const wanted = new Set(shiftIds)
    return allShifts.filter(({ id }) => wanted.has(id))
  }, [allShifts, shiftIds])
  const title = useTitle(shifts)
  const ownShift = useOwnShiftAmong(shiftIds)
  // One open shift is enough to show the details, even if the worker has already got another of
  // the selection.
  if (!shifts.length) {
    return ownShift ? <Redirect to={calendar.shift(ownShift.id)} /> : <NothingOpen />
  }
  return (
    <Page scroll={false} icon="comment-alt-dots" title={title}>
      <FindWorkDetails shifts={shifts} onSuccess={() => history.push(findWork.index)} />
    </Page>
  )
}

function NothingOpen() {
  const { t } = useI18n('worker.find-work-details')
  return (
    <Page type="Graphic" icon="exclamation-circle" title={t('not-found.title')}>
      <IllustrationMessage image="404" title={t('not-found.title')}>
        <Paragraph>{t('not-found.content')}</Paragraph>
        <Button icon="arrow-left" label={t('back')} linkTo={findWork.index} />
      </IllustrationMessage>
    </Page>
  )
}

/**
 * Uses || so that an empty location name also gives way to the client's name.
 */
const getPlaceName = ({ canSeeClientAndLocationName, location, client }: FindWorkShift) =>
  canSeeClientAndLocationName ? location?.name || client?.name : undefined

/** Where the shifts are. */
function useTitle(shifts: readonly FindWorkShift[]): string {
  const { t, word } = useI18n('worker.find-work-details.title')
  const [first] = shifts
  // A shift whose names are hidden counts by its city: two such shifts in Ede make one place,
  // while one in Ede and one in Arnhem give the title for various places.
  const places = uniq(shifts.map((shift) => getPlaceName(shift) ?? shift.location_city))
  if (!first || places.length > 1) return t('various')
  const location = getPlaceName(first)
  if (location) return t('location', { location })
  return first.location_city ? t('city', { city: first.location_city }) : word('shifts')
}
