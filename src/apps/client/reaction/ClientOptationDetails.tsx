/*
 * Shows a client one worker's answers to a request, with a way to the request and, for who may
 * manage the location, a way to turn the answers down. ClientOptationDetails narrows the answers
 * to the active ones, and that list feeds the banner, the share of shifts and the shift list. When
 * none are active and none were kept, ExpiredNotice takes over and looks in the synced shifts
 * whether the worker got a place after all.
 */
import { uniqBy } from 'es-toolkit'
import { useState } from 'react'
import { DocumentsList } from '@/blocks/documents/DocumentsList'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { WorkerInfo } from '@/blocks/workers/WorkerInfo'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { ProfileCard } from '@/domain/display/properties/ProfileCard'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { Percentage } from '@/domain/display/values/Percentage'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import type { Optation, Worker } from '@/domain/records/people'
import { isActiveOptation } from '@/domain/shifts/rules'
import { isActiveUser } from '@/domain/store/userState'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { Button } from '@/ui/buttons/Button'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Box } from '@/ui/primitives/layout/Box'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Panel } from '@/ui/primitives/layout/Panel'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Text } from '@/ui/primitives/text/Text'
import { LostWorkersNotice } from '../requests/choice/LostWorkersNotice'
import { type ClientRequest, findAccountNotice } from '../requests/model/clientRequest'
import { useCanManageLocation } from '../requests/model/useCanManageLocation'
import { findBookedShift } from '../requests/model/workerChoice'
import { OptatedShiftList } from './OptatedShiftList'
import { useCancelOptationsAction } from './useCancelOptationsAction'
import { useGenderNoun } from './useGenderNoun'
import { useModelDocumentsQuery } from './useModelDocumentsQuery'

interface ClientOptationDetailsProps {
  /**
   * Its location decides on the rights, its shifts are the total that the answers are set against.
   */
  request: ClientRequest
  worker: Worker
  /** All of the worker's on the request. */
  optations: readonly Optation[]
}

const namespace = 'client.requests.optation'

/** A worker who wants to work, on which shifts and with what qualities. */
export function ClientOptationDetails({ request, worker, optations }: ClientOptationDetailsProps) {
  const { t } = useI18n(namespace)
  // Decides on three things together: the button that turns down, the number of footer columns,
  // and the banner's text.
  const canManage = useCanManageLocation(request.location)
  // This path does double duty: the cancel action uses it to find the choice that belongs to the
  // request, and it is where the client goes afterwards.
  const { show } = request.clientUri
  const buildCancelAction = useCancelOptationsAction(show)
  // The documents card shows up only with at least one document or an error, so a worker without
  // documents gets no empty card. Where there are both a list and an error, the list wins.
  const { records: documents, error, refetch } = useModelDocumentsQuery('Worker', worker.id)
  // unlike for a booking, an answer to a shift that has changed since counts
  const stillActive = optations.filter(({ status }) => status === 'Active')
  // what is being turned down stays in sight until the way on
  const active = useKeptRecord(stillActive.length ? stillActive : null, worker.id)
  const size = useIsTouchOrSmallScreen() ? 'small' : undefined
  // Happens for instance when the page is opened after the answers were cancelled, as nothing was
  // kept then. It has to stay below the hooks, which React needs in the same order on every
  // render.
  if (!active) return <ExpiredNotice worker={worker} optations={optations} requestUri={show} />
  return (
    <Panel
      gap={3}
      padding={2}
      footer={
        <Grid padded columns={canManage ? 2 : 1} gap={2}>
          <Button plain icon={modelIcons.request.icon} label={t('view-request')} linkTo={show} size={size} />
          {canManage && (
            <ActionButton
              plain
              size={size}
              action={buildCancelAction({ optations: active, redirectTo: show })}
            />
          )}
        </Grid>
      }
    >
      <Banner worker={worker} active={active} canManage={canManage} />
      <OptationProperties request={request} activeCount={active.length} />
      <Grid columns={1} lg={2} gap={2} inline>
        <Flex vertical gap={2}>
          <WorkerProfileCard asHeader worker={worker} uri={clientRoutes.workers.show(worker.id)} />
          <ShiftsCard request={request} worker={worker} active={active} />
          <ProfileCard title={t('worker-details')} icon="table-cells-large">
            <WorkerInfo worker={worker} />
          </ProfileCard>
        </Flex>
        {(documents?.length || error) && (
          <div>
            <ProfileCard title={t('worker-documents')} icon="folder">
              <Box padding={[0, 3, 2]}>
                {documents ? (
                  <DocumentsList detailed documents={documents} margin={0} />
                ) : (
                  <ReadFailure error={error} onRetry={refetch} />
                )}
              </Box>
            </ProfileCard>
          </div>
        )}
      </Grid>
    </Panel>
  )
}

/**
 * The answers passed here are all of the worker's on the request, whatever their status, since
 * there is no active one to pass.
 */
interface ExpiredNoticeProps extends Pick<ClientOptationDetailsProps, 'worker' | 'optations'> {
  requestUri: string
}

/** Of a shift for several people, who got a place isn't one whose answer came to nothing. */
function ExpiredNotice({ worker, optations, requestUri }: ExpiredNoticeProps) {
  const { t, word } = useI18n(namespace)
  // Read from the store, as the request and its shifts aren't passed to this notice.
  const shifts = useSyncResource('shifts')
  // Several answers to one shift must give one place: answers to shifts 5, 5 and 6 become two
  // pairs. Their status isn't looked at, because an answer that is no longer active may have ended
  // in a booking.
  const booked = uniqBy(optations, ({ shift_id }) => shift_id)
    .map(({ shift_id }) => ({ shiftId: shift_id, workerId: worker.id }))
    .filter((one) => findBookedShift(one, shifts))
  // Both outcomes offer the same single way on, to the request.
  const back: Action = { key: 'back', icon: 'arrow-left', label: word('back'), uri: requestUri }
  return (
    <Box padding={2}>
      {booked.length ? (
        <LostWorkersNotice lost={booked} actions={[back]} />
      ) : (
        <Callout
          variant="warning"
          icon="calendar-times"
          title={t('cancelled.title', { name: getWorkerName(worker) })}
          message={t('cancelled.message')}
          actions={[back]}
        />
      )}
    </Box>
  )
}

interface BannerProps {
  worker: Worker
  /**
   * Holds at least one answer: an empty list becomes null in ClientOptationDetails and doesn't get
   * as far as the banner.
   */
  active: readonly Optation[]
  canManage: boolean
}

/** Nobody is sent to the request for a worker who can't be booked there. */
function findBannerMessage({ worker, active, canManage }: BannerProps): string {
  // The order counts. Who can't manage the location gets the read-only text even if the worker's
  // account has a problem, and that problem in turn goes before the state of the shifts.
  if (!canManage) return 'optation.banner.message.read-only'
  // The notice becomes part of the translation key, so each one that findAccountNotice can give
  // needs a text under details.optation.
  if (!isActiveUser(worker)) return `details.optation.${findAccountNotice(worker)}.description`
  // A single answer that passes the stricter rule will do: if it rejects two out of three, the
  // text is still that of full-access. The other text is for when it rejects them all.
  return `optation.banner.message.${active.some(isActiveOptation) ? 'full-access' : 'changed'}`
}

function Banner(props: BannerProps) {
  // One level above the namespace of the other parts, because the keys of findBannerMessage start
  // at either optation or details.
  const { t } = useI18n('client.requests')
  const genderNoun = useGenderNoun()
  const { worker } = props
  return (
    <Callout
      icon={modelIcons.optation.icon}
      title={t('optation.banner.title', { worker: getWorkerName(worker) })}
      message={t(findBannerMessage(props), {
        worker: worker.user?.first_name,
        worker_noun: genderNoun(worker.gender),
      })}
    />
  )
}

/**
 * Takes the number of active answers, not of the shifts in the request. With 3 answers to a
 * request of 4 shifts, it shows a count of 3 and a share of 75%.
 */
function OptationProperties({ request, activeCount }: { request: ClientRequest; activeCount: number }) {
  const { t, word } = useI18n(namespace)
  const { locale } = useLocale()
  const { title, shifts, clientUri } = request
  return (
    <PropertyGrid
      fontSize={2}
      properties={[
        {
          key: 'request',
          value: <LinkButton icon={modelIcons.request.icon} label={title} linkTo={clientUri.show} />,
        },
        { key: 'dates', value: formatShiftsDateRange(shifts, { locale }) },
        {
          key: 'worker-selection',
          label: t('properties.worker-selection.label'),
          value: (
            <>
              {word('x-shifts', { count: activeCount })}
              <Text muted>
                {' ('}
                <Percentage value={activeCount} total={shifts.length} format="#." />)
              </Text>
            </>
          ),
        },
      ]}
    />
  )
}

interface ShiftsCardProps {
  request: ClientRequest
  worker: Worker
  active: readonly Optation[]
}

/**
 * The title sets the answers against the shifts of the request, such as 3 / 4.
 */
function ShiftsCard({ request: { shifts }, worker, active }: ShiftsCardProps) {
  const { t } = useI18n(namespace)
  // Starts with just the wanted shifts. The toggle is there only when the request has more shifts
  // than there are answers, so with 4 out of 4 there is nothing to switch.
  const [showsAll, setShowsAll] = useState(false)
  return (
    <ProfileCard title={`${t('shifts')} (${active.length} / ${shifts.length})`} icon="calendar-alt">
      <Flex vertical gap={2} padding={[0, 3, 2]} fontSize={2}>
        {shifts.length > active.length && (
          <Toggle label={t('show-non-optated-shifts')} isChecked={showsAll} onChange={setShowsAll} />
        )}
        <OptatedShiftList shifts={shifts} worker={worker} active={active} showsAll={showsAll} />
      </Flex>
    </ProfileCard>
  )
}
