/*
 * Shows why a selection can't be booked, with buttons that lead to where each problem can be
 * solved. Errors are merged first, so that a problem shared by several shifts gives one callout
 * with all of those shifts. Each callout looks up its worker, client and shifts in the store by
 * the ids in the error. Going on happens in two ways: a refresh prepares everything again, while
 * the button in a callout prepares without the shifts of that error.
 */
import { sortBy } from 'es-toolkit'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSync } from '@/core/store/context'
import { useSyncModel, useSyncModels } from '@/core/store/readers'
import { notCreatedShiftIdBase } from '@/domain/actions/bookings'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { useManualPlacementTypes } from '@/shell/topbar/useManualPlacementTypes'
import { Button } from '@/ui/buttons/Button'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Code } from '@/ui/primitives/text/Code'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { type BookingPreparationError, useCreateBookings } from '../createBookings'
import { getErrorKey, mergeErrors } from './bookingErrors'
import { useSettingsLink } from './useSettingsLink'

const namespace = 'modules.bookings.create-bookings.error'

/** Why nothing can be booked yet, and where that can be mended. */
export function BookingErrorList({ errors }: { errors: readonly BookingPreparationError[] }) {
  const { t } = useI18n(namespace)
  const { onRefresh } = useCreateBookings()
  const sync = useSync()
  // preparing starts from the records as they are then
  useRefreshPageAction(async () => {
    // Awaited before onRefresh, as preparing from the old records could bring the same errors
    // back.
    await sync()
    onRefresh()
  })
  // An empty list still gets a text, 'unknown', so the page isn't blank when there are no details.
  // The keys are unique, since mergeErrors groups by that same getErrorKey.
  return (
    <Flex vertical gap={3}>
      <Markdown source={t(errors.length ? 'intro' : 'unknown')} />
      {mergeErrors(errors).map((error) => (
        <ErrorCallout key={getErrorKey(error)} error={error} />
      ))}
    </Flex>
  )
}

/**
 * Shows one merged problem: its type as the title and its code as the message, or the bare code
 * where no translation exists. A link from useSettingsLink takes the place of those to the
 * placement and to the rates. The links to create a placement and to choose a shift type don't
 * look at it, so they can stand beside it: NoPlacementYet gives both where manual placements are
 * enabled.
 */
function ErrorCallout({ error }: { error: BookingPreparationError }) {
  const { t, word } = useI18n(namespace)
  // An error needn't name a worker or a client. Without the record, its label and the link to its
  // rates are left out below.
  const worker = useSyncModel('workers', error.workerId)
  const client = useSyncModel('clients', error.clientId)
  // those that are made along with their booking have no page yet
  const editableIds = error.shiftIds?.filter((id) => id < notCreatedShiftIdBase) ?? []
  // Gets the shifts that can be edited rather than all of them, since one of the links opens the
  // edit page for these ids.
  const settingsLink = useSettingsLink(error.code, editableIds)
  const { manualPlacementsEnabled } = useManualPlacementTypes()
  return (
    <Callout
      variant="warning"
      icon="exclamation-square"
      title={t(error.type)}
      message={t(error.code, { defaultValue: error.code })}
    >
      <Flex wrap gap={[2, 4]}>
        {worker && <WorkerLabel worker={worker} link />}
        {client && <ClientLabel client={client} link />}
        <ShiftLinks ids={error.shiftIds} />
      </Flex>
      <SmallText muted>
        <IconGlyph icon="terminal" inline />{' '}
        <Code inline color="muted">
          {error.code}
        </Code>
      </SmallText>
      <Flex wrap gap={2}>
        {error.shiftIds && <GoOnButton error={error} />}
        {error.code === 'NoPlacementYet' && manualPlacementsEnabled && (
          <LinkButton
            icon={modelIcons.placement.icon}
            linkTo={staffRoutes.administration.placements.create({ kandidaat: error.workerId })}
            label={word('create-placement')}
            openLinkInNewTab
          />
        )}
        {error.code.endsWith(':ShiftHasNoShiftType') && editableIds.length > 0 && (
          <LinkButton
            icon={modelIcons.shiftType.icon}
            linkTo={staffRoutes.shifts.edit(editableIds)}
            label={t('choose-shift-type')}
            openLinkInNewTab
          />
        )}
        {settingsLink && <LinkButton {...settingsLink} icon="cogs" openLinkInNewTab />}
        {!settingsLink && error.placementId && (
          <LinkButton
            icon={modelIcons.placement.icon}
            linkTo={staffRoutes.administration.placements.show(error.placementId).edit}
            label={t('view-placement')}
            openLinkInNewTab
          />
        )}
        {!settingsLink && error.type === 'WorkerRateCalculationError' && worker && (
          <LinkButton
            icon="coins"
            linkTo={staffRoutes.workers.show(worker.id).rates}
            label={t('view-worker-rates', { worker: worker.user?.first_name })}
            openLinkInNewTab
          />
        )}
        {!settingsLink && error.type === 'ClientRateCalculationError' && client && (
          <LinkButton
            icon="coins"
            linkTo={staffRoutes.clients.show(client.id).rates}
            label={t('view-client-rates', { client: client.name })}
            openLinkInNewTab
          />
        )}
      </Flex>
    </Callout>
  )
}

/** One shift needn't hold up all the others that were chosen with it. */
function GoOnButton({ error }: { error: BookingPreparationError }) {
  // The text is the one that ShiftLinesNotice has for leaving shifts out, hence another namespace
  // than that of the errors.
  const { t } = useI18n('modules.bookings.create-bookings.lost')
  // This may be empty, and then no button is drawn.
  const goOn = useCreateBookings().prepareWithout(error)
  return (
    goOn && <Button icon="check" label={t('leave-out', { count: error.shiftIds?.length })} onClick={goOn} />
  )
}

/** The shifts that are in the store, by time; each opens in the inspector. */
function ShiftLinks({ ids = [] }: { ids?: BookingPreparationError['shiftIds'] }) {
  const { formatDate } = useLocale()
  // Without an inspector the buttons are disabled rather than left out, so that the dates and
  // times can still be read.
  const inspector = useShiftInspectorDialog()
  return sortBy(useSyncModels('shifts', ids), ['starts_at']).map((shift) => (
    <LinkButton
      key={shift.id}
      icon="calendar-alt"
      label={`${formatDate(shift.date)}, ${formatShiftTimes(shift)}`}
      disabled={!inspector}
      onClick={() => void inspector?.showInspector(shift.id)}
    />
  ))
}
