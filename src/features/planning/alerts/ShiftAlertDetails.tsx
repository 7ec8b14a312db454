/*
 * Shows one alert in three sections: the message with its response figures, the shifts, and the
 * recipients. Records come from the synced store where it holds all the alert's shifts, and
 * otherwise from the server; useAlertRecords makes that choice for shifts and responses alike.
 * useRecipients merges the recipients with those responses and with the workers in the store. The
 * merged list feeds both the figures and the table, so the two agree.
 */
import { useMemo } from 'react'
import { SimpleShiftList } from '@/blocks/shifts/summaries/SimpleShiftList'
import { filterFromObject } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { PropertyList } from '@/domain/display/properties/PropertyList'
import { CommunicationChannel } from '@/domain/enums/communication'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { Optation } from '@/domain/records/people'
import type { Shift, ShiftAlert, ShiftAlertRecipient } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { UserQuote } from '@/ui/lists/UserQuote'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { ContentSectionStack } from '@/ui/primitives/layout/ContentSectionStack'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { countResponse, formatShare, withAllResponses } from './alertResponse'
import { ShiftAlertRecipientsTable } from './ShiftAlertRecipientsTable'

interface ShiftAlertDetailsProps {
  alert: ShiftAlert
  /**
   * Set when the details are shown inside a window; it hides the link from the shifts to the
   * planning.
   */
  inWindow?: boolean
}

const namespace = 'modules.shift-alerts.details'

/** What was sent to whom, who has read it and who responded. */
export function ShiftAlertDetails({ alert, inWindow = false }: ShiftAlertDetailsProps) {
  const { t } = useI18n(namespace)
  // isFetching is about the query for the alert itself; the reading of older shifts and responses
  // doesn't show in the progress bar.
  const { recipients, isFetching } = useRecipients(alert)
  const shifts = useAlertRecords(alert, 'shifts', useSyncModels('shifts', alert.shift_ids))
  // The number of shifts is taken from the ids of the alert, so it is right even while the shifts
  // themselves are still being read.
  return (
    <>
      {isFetching && <ProgressBar positionAbsolute />}
      <ContentSectionStack>
        <ContentSection title={t('message')} icon="message">
          <AlertProperties alert={alert} recipients={recipients} />
        </ContentSection>
        <ContentSection title={t('shifts')} count={alert.shift_ids.length} icon="calendar">
          <SimpleShiftList shifts={shifts} groupBy="LocationAndRole" showPlanningLink={!inWindow} />
        </ContentSection>
        <ContentSection title={t('workers')} count={recipients.length} icon={modelIcons.worker.icon}>
          <DataProvider records={recipients} disableFilters>
            <ShiftAlertRecipientsTable inline />
          </DataProvider>
        </ContentSection>
      </ContentSectionStack>
    </>
  )
}

/** Of over a month ago the store of staff lacks the shifts, and who responded to them. */
function useAlertRecords<Item extends Shift | Optation>(
  { shift_ids }: ShiftAlert,
  resource: 'shifts' | 'optations',
  stored: readonly Item[],
): readonly Item[] {
  // The shifts are the yardstick for responses too: an empty list of responses can't tell "nobody
  // responded" from "not in the store", but a missing shift can. With shift_ids [1, 2] and just
  // shift 2 stored, 1 is not 2, so the server is asked.
  const isComplete = useSyncModels('shifts', shift_ids).length === shift_ids.length
  // Until the server has answered, read falls back to what the store does have, so the page shows
  // a part rather than nothing. Shifts are filtered by their own id, responses by the shift they
  // belong to.
  const { records: read = stored } = useUpToDateApiQuery<Item>(
    `/resources/${resource}`,
    {
      filter: filterFromObject({ [resource === 'shifts' ? 'id' : 'shift_id']: shift_ids }),
      pageSize: 10_000,
    },
    [resource],
    { enabled: !isComplete },
  )
  return isComplete ? stored : read
}

/** With what only the server knows of them, once that has come. */
function useRecipients(alert: ShiftAlert) {
  // The includes bring the related messages of each recipient and the user who made the alert.
  const { records, isFetching, refetch } = useUpToDateApiQuery<ShiftAlert>(
    `/resources/shift_alerts/${alert.id}`,
    { include: ['recipients.relatedMessages', 'createdByUser'] },
    ['shiftAlerts', 'shiftAlertRecipients'],
  )
  useRefreshPageAction(refetch)
  const workers = useSyncResource('workers')
  const optations = useAlertRecords(alert, 'optations', useSyncResource('optations'))
  // The recipients of the given alert stand in until the server has answered, and also when its
  // answer holds no record. Either may be undefined, hence the empty list further on.
  const known = records?.[0]?.recipients ?? alert.recipients
  // Responses are added first and workers after that, in new objects, so the records of the store
  // and the query stay as they were. A worker who isn't in the store leaves worker undefined. The
  // map spares a search through all workers for each recipient.
  const recipients = useMemo(() => {
    const workersById = new Map(workers.map((worker) => [worker.id, worker]))
    return withAllResponses(known ?? [], alert, optations).map((recipient) => ({
      ...recipient,
      worker: workersById.get(recipient.worker_id),
    }))
  }, [known, workers, alert, optations])
  return { recipients, isFetching }
}

interface AlertPropertiesProps {
  alert: ShiftAlert
  recipients: readonly ShiftAlertRecipient[]
}

function AlertProperties({ alert, recipients }: AlertPropertiesProps) {
  const { t, tt, word } = useI18n(namespace)
  const { formatDateTime } = useLocale()
  const getChannelName = useEnumLabel(CommunicationChannel)
  // Expects the merged recipients: on the bare ones, those who responded without going through the
  // alert would be missing from optated. Read and optated are shares of all recipients, but a
  // channel is a share of those who read: with 4 recipients, 3 readers and 2 of them by one
  // channel, that channel shows 2 of 3, or 66.67%.
  const { total, read, optated, channels } = countResponse(recipients)
  return (
    <PropertyList
      properties={[
        { key: 'message', value: <UserQuote>{tt(alert.message)}</UserQuote> },
        { key: 'created_at', value: formatDateTime(alert.created_at) },
        { key: 'created_by_user_id', value: <UserLabel user={alert.created_by_user} /> },
        {
          key: 'response',
          label: t('response'),
          properties: [
            { key: 'percent_read', label: word('read'), value: formatShare(read, total) },
            { key: 'optated', label: word('optated'), value: formatShare(optated, total) },
            ...channels.map(({ channel, count }) => ({
              key: `channel-${channel}`,
              icon: toIconName(CommunicationChannel.enum[channel].icon),
              label: t('through-channel', { channel: getChannelName(channel) }),
              value: formatShare(count, read),
            })),
          ],
        },
      ]}
    />
  )
}
