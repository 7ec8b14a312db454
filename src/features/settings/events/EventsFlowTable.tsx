/*
 * Shows communicable events grouped by phase, with a search field above them. The events are first
 * joined with their messages and sorted, then narrowed by the search text, and only then split by
 * phase, so each group keeps the order that the search gave it. The text is kept under a key with
 * the tenant's id, so tenants don't share a search.
 */
import styled from '@emotion/styled'
import { groupBy } from 'es-toolkit'
import { useAtom } from 'jotai'
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { useLocalStorageAtom } from '@/core/util/useLocalStorageAtom'
import { CommunicableEventPhase } from '@/domain/enums/communication'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Panel } from '@/ui/primitives/layout/Panel'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { space } from '@/ui/theme/styles'
import { EventPhaseGroup } from './EventPhaseGroup'
import { joinEvents, searchEvents } from './eventFlow'

interface EventsFlowTableProps {
  events: readonly CommunicableEvent[]
  configurations: readonly MessageConfiguration[]
}

/**
 * Guards the stored search: searchEvents calls trim on it, which would throw on anything but a
 * string.
 */
const isText = (value: unknown): value is string => typeof value === 'string'

/** All that happens on the platform by phase, and who is told about it. */
export function EventsFlowTable({ events, configurations }: EventsFlowTableProps) {
  const { t, word } = useI18n('modules.events.events-flow-table')
  const { id: tenantId } = useTenant().tenant
  const [searchText, setSearchText] = useAtom(
    useLocalStorageAtom({ key: `${tenantId}:events-flow-table-search`, default: '', isUsable: isText }),
  )
  // Memoized apart from the search, so typing repeats the search but not the join.
  const joined = useMemo(() => joinEvents(events, configurations), [events, configurations])
  const found = useMemo(() => searchEvents(joined, searchText), [joined, searchText])
  // A phase without found events has no key here, so its group is left out below. Phases follow
  // the order of the enum, even if the best match is in a later one.
  const byPhase = groupBy(found, ({ phase }) => phase)
  return (
    <Panel
      gap={2}
      header={
        <SearchBar>
          <TextInput
            nullable
            icon="search"
            aria-label={t('search')}
            placeholder={t('search')}
            value={searchText}
            onChange={(text) => setSearchText(text ?? '')}
          />
        </SearchBar>
      }
    >
      {CommunicableEventPhase.keys.map(
        (phase) => byPhase[phase] && <EventPhaseGroup key={phase} phase={phase} events={byPhase[phase]} />,
      )}
      {!found.length && <NoContent icon="search" message={word('nothing-found')} />}
    </Panel>
  )
}

const SearchBar = styled.div`
  display: flex;
  max-width: 30rem;
  padding: ${space(2)};
`
