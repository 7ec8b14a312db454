/*
 * Draws the page of one request: its properties, who reacted and, for those who manage the
 * location, the choice of whom to book. The request and the atoms of the choice come from the
 * context around it, and the parts below get the request handed down. Where the client can't book,
 * a plain list of shifts takes the place of both the reactions and the choice. The footer's
 * actions lead back up to the choice through showChoice.
 */
import styled from '@emotion/styled'
import { isBoolean, uniq, uniqBy } from 'es-toolkit'
import { useAtom } from 'jotai'
import { useRef } from 'react'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { ShiftListItems } from '@/blocks/shifts/summaries/ShiftListItems'
import { parseDate } from '@/core/dates/parse'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { LocationMapCard } from '@/domain/address/LocationMapCard'
import { ProfileCard } from '@/domain/display/properties/ProfileCard'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { UserLabel } from '@/domain/labels/UserLabel'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useKeptState } from '@/shell/routes/useKeptState'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { DrawnWhenNear } from '@/ui/layout/DrawnWhenNear'
import { useIsLowWindow } from '@/ui/layout/useIsLowWindow'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Box } from '@/ui/primitives/layout/Box'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Panel } from '@/ui/primitives/layout/Panel'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ClientRequestActions } from './choice/ClientRequestActions'
import { LostWorkersNotice } from './choice/LostWorkersNotice'
import { RequestBookingSelection } from './choice/RequestBookingSelection'
import type { ClientRequest } from './model/clientRequest'
import { useClientRequestContext } from './model/context'
import { useCanManageLocation } from './model/useCanManageLocation'
import { OptatedWorkerItem } from './OptatedWorkerItem'

const namespace = 'client.requests.details'

export function ClientRequestDetails() {
  const { t } = useI18n(namespace)
  const { request } = useClientRequestContext()
  // Decides two things below: whether the user is thanked for the request, and whether the card
  // with the choice is drawn. Who may only look still sees the reactions.
  const canManage = useCanManageLocation(request.location)
  const choice = useRef<HTMLDivElement>(null)

  // Scrolls first and then focuses without scrolling, or the focus could move the page again and
  // undo the margin that ChoiceBox keeps for its title. A div takes focus only because of its
  // tabIndex of -1, which leaves it out of the tab order. If the choice isn't drawn the ref is
  // null and nothing happens.
  function showChoice() {
    choice.current?.scrollIntoView()
    choice.current?.focus({ preventScroll: true })
  }

  return (
    <Panel
      footer={<ClientRequestActions onChoose={showChoice} />}
      footerScrolls={useIsLowWindow()}
      gap={3}
      padding={2}
    >
      {/* who may only look has asked for nobody */}
      {canManage && <ThankYouNotice request={request} />}
      <LostChoice />
      <RequestProperties request={request} />
      {request.flowPreset.clientCanBook ? (
        <Grid md={2} gap={3} inline>
          <OptationsCard request={request} />
          {canManage && (
            <ProfileCard title={t('book.title')} icon="calendar-week">
              <ChoiceBox ref={choice} tabIndex={-1} padding={[0, 3, 2]}>
                <RequestBookingSelection request={request} />
              </ChoiceBox>
            </ProfileCard>
          )}
        </Grid>
      ) : (
        <ProfileCard title={t('shifts.title')} icon="calendar-week">
          <ShiftListItems showPlaces shifts={request.shifts} />
        </ProfileCard>
      )}
    </Panel>
  )
}

/** Comes into view with the title above it. */
const ChoiceBox = styled(Box)`
  scroll-margin-top: 4em;
  outline: none;
`

interface RequestProps {
  request: ClientRequest
}

/** In milliseconds: after it, a request is no longer new. */
const newRequestTime = 300_000

function ThankYouNotice({ request: { shifts, flowPreset } }: RequestProps) {
  // The notice text differs by who books: the client or, by default, someone else. Both share the
  // title and the translations under this key.
  const { t } = useI18n(`${namespace}.thank-you-for-your-request`)
  // it goes after a while, also on a page that stays open
  useThisMinute()
  // nobody asked anew for the place of someone who cancelled
  const asked = shifts.filter(({ reason_for_copy }) => reason_for_copy !== 'OriginalShiftWasCancelled')
  // Shifts without a creation time are dropped before parsing, so they neither hide nor prolong
  // the notice.
  const createdTimes = compact(asked.map(({ created_at }) => created_at)).map((at) => parseDate(at).getTime())
  // The newest shift decides: with shifts made 10 and 2 minutes ago, 120,000 ms is under the limit
  // of 300,000 and the notice shows. At exactly 5 minutes it goes. Without any time Math.max gives
  // -Infinity, the difference becomes Infinity, and nothing is drawn.
  if (Date.now() - Math.max(...createdTimes) >= newRequestTime) return null
  const variant = flowPreset.clientCanBook ? 'client-can-book' : 'default'
  return <Callout icon="info-circle" title={t('title')} message={t(`message.${variant}`)} />
}

function LostChoice() {
  const { word } = useI18n()
  // The list and the action of the ok button belong to one atom, so confirming goes to the same
  // state that this notice is drawn from. An empty list draws nothing.
  const [lost, forget] = useAtom(useClientRequestContext().atoms.lostWorkers)
  if (!lost.length) return null
  return (
    <LostWorkersNotice
      lost={lost}
      actions={[{ key: 'forget', icon: 'check', label: word('ok'), onAction: forget }]}
    />
  )
}

function RequestProperties({ request: { title, shifts, location } }: RequestProps) {
  const { locale, formatDateTime } = useLocale()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // Sorted before formatting, since formatted dates needn't sort by time. Below, uniq runs after
  // formatting, so shifts whose times read the same are named once.
  const times = compact(shifts.map(({ created_at }) => created_at)).sort()
  // Compared by id and not by object, so someone who made several of the shifts is listed once.
  // Shifts without a known user add nothing, and if none has one, an empty value is shown.
  const users = uniqBy(compact(shifts.map(({ created_by_user }) => created_by_user)), ({ id }) => id)
  return (
    <PropertiesBesideMap md={isTouchOrSmall ? 1 : '2fr 1fr'} gap={3} inline>
      <PropertyGrid
        fontSize={2}
        properties={[
          { key: 'request', value: title },
          { key: 'dates', value: formatShiftsDateRange(shifts, { locale }) },
          { key: 'requested_at', value: uniq(times.map((time) => formatDateTime(time))).join(' / ') },
          {
            key: 'requested_by',
            value: users.length ? (
              <Flex vertical gap={1}>
                {users.map((user) => (
                  <UserLabel key={user.id} user={user} />
                ))}
              </Flex>
            ) : (
              <EmptyValue />
            ),
          },
        ]}
      />
      {!isTouchOrSmall && <LocationMapCard location={location} showAddress />}
    </PropertiesBesideMap>
  )
}

/** Both of the same height. */
const PropertiesBesideMap = styled(Grid)`
  > :first-of-type > div {
    flex: 1 1 auto;
  }
`

function OptationsCard({ request }: RequestProps) {
  const { t } = useI18n(`${namespace}.optations`)
  const { optatedWorkers, activeOptatedWorkers, clientUri } = request
  const [showsAll, setShowsAll] = useKeptState('all reactions', false, isBoolean)
  // The count in the card's title follows this list, so it changes with the toggle. Its first 30
  // items are drawn at once, the later ones when they come near, with a height of 80 given for
  // each.
  const shown = showsAll ? optatedWorkers : activeOptatedWorkers
  // With 5 reactions of which 3 are active this is 2: the card counts 3, or 5 with the toggle on.
  // It doesn't depend on the toggle, which therefore stays there to be turned off again. It also
  // picks the message for an empty list: none active any more, or none at all.
  const expiredCount = optatedWorkers.length - activeOptatedWorkers.length
  return (
    <ProfileCard title={t('title')} icon={modelIcons.optation.icon} count={shown.length}>
      <Flex vertical gap={3} padding={[0, 3, 2]} fontSize={2}>
        {activeOptatedWorkers.length > 0 && (
          <Markdown source={t('intro.with-active-reactions', { count: activeOptatedWorkers.length })} />
        )}
        <CardList
          noContentMessage={t(`intro.${expiredCount ? 'no-active-reactions' : 'no-reactions'}`)}
          margin={0}
        >
          {shown.map((worker, index) => (
            <DrawnWhenNear key={worker.id} height={80} atOnce={index < 30}>
              <OptatedWorkerItem worker={worker} uri={clientUri.showOptation} />
            </DrawnWhenNear>
          ))}
        </CardList>
        {expiredCount > 0 && (
          <Toggle
            label={t('show-cancelled-reactions')}
            count={expiredCount}
            isChecked={showsAll}
            onChange={setShowsAll}
          />
        )}
      </Flex>
    </ProfileCard>
  )
}
