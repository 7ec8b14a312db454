/*
 * Hands the events and message configurations from its props to the events table inside a table
 * page, and names messageConfigurations as the resource whose sync matters to this page; it keeps
 * no state itself.
 */
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { Page } from '@/shell/page/Page'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { EventsFlowTable } from './EventsFlowTable'

interface MessageConfigurationsIndexPageProps {
  communicableEvents: readonly CommunicableEvent[]
  messageConfigurations: readonly MessageConfiguration[]
}

export function MessageConfigurationsIndexPage({
  communicableEvents,
  messageConfigurations,
}: MessageConfigurationsIndexPageProps) {
  useReadPageAfterSync('messageConfigurations')
  return (
    <Page type="Table">
      <EventsFlowTable events={communicableEvents} configurations={messageConfigurations} />
    </Page>
  )
}
