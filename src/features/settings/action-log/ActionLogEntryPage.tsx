/*
 * Lays out a single action run as a page of cards: its facts, console output, fired events, sent
 * messages, attribute changes and payload. ActionLogEntryPage takes the run apart and gives each
 * card its share; it keeps no copy, so what a refresh brings has to arrive through the actionLog
 * prop. Output and payload get a card only when there is something in them, whereas events,
 * messages and changes keep theirs and say that nothing was found. Changes are first flattened to
 * a row per attribute by listChangedAttributes.
 */
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { CommunicationChannel, CommunicationTargetGroup } from '@/domain/enums/communication'
import { ModelLink } from '@/domain/labels/ModelLink'
import type { ActionLog, Message, ModelChange } from '@/domain/records/messages'
import { GridPage } from '@/shell/page/GridPage'
import { useRouteRefetch } from '@/shell/routes/useRouteRefetch'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { Code } from '@/ui/primitives/text/Code'
import { Text } from '@/ui/primitives/text/Text'
import { StyledTable } from '@/ui/table/StyledTable'
import { ActionLogOutputConsole } from './ActionLogOutputConsole'
import { listChangedAttributes } from './actionLogEntry'
import { RunStarter } from './RunStarter'

/** One run of an action, with all that it has written, sent and changed. */
export function ActionLogEntryPage({ actionLog }: { actionLog: ActionLog }) {
  const { t } = useI18n('components.logs.action-log-list')
  const refetch = useRouteRefetch()
  // The defaults stand in for undefined only, not for null. Output and the fired events have no
  // default and must be arrays, since their length is read straight away.
  const { output, communicable_events_fired: events, sent_messages = [], changes = [], payload } = actionLog
  return (
    <GridPage actions={[{ key: 'refresh', icon: 'refresh', label: t('refresh'), onAction: refetch }]}>
      <DashboardGridItem size="fullWidth" unpadded>
        <RunFacts run={actionLog} />
      </DashboardGridItem>
      {output.length > 0 && (
        <DashboardGridItem size="fullWidth" icon="terminal" title={t('output')}>
          <ActionLogOutputConsole lines={output} />
        </DashboardGridItem>
      )}
      <DashboardGridItem size="fullWidth" icon="fire" title={t('events')} count={events.length}>
        {events.length ? (
          <KeyValueList
            items={events.map((name) => ({ key: name, label: '', title: <Code>{name}</Code> }))}
          />
        ) : (
          <NothingFound />
        )}
      </DashboardGridItem>
      <DashboardGridItem
        size="fullWidth"
        icon="envelopes-bulk"
        title={t('sent-messages')}
        count={sent_messages.length}
      >
        {sent_messages.length ? <SentMessages messages={sent_messages} /> : <NothingFound />}
      </DashboardGridItem>
      <ChangesCard changes={changes} />
      {payload && (
        <DashboardGridItem size="fullWidth" icon="bag-shopping" title={t('payload')}>
          <Code block maintainSpaces>
            {payload}
          </Code>
        </DashboardGridItem>
      )}
    </GridPage>
  )
}

/**
 * Lists the class, starter, start and outcome of a run. The outcome is a single row: a completion
 * time, a failure time, or an hourglass without a time while neither is known. A run without a
 * starter's id gets false in place of that row, so the "system" label of RunStarter isn't used for
 * it here.
 */
function RunFacts({ run }: { run: ActionLog }) {
  const { formatDateTime } = useLocale()
  const { action_class, started_by_user_id, started_at, completed_at, failed_at } = run
  return (
    <KeyValueList
      items={[
        {
          key: 'action_class',
          icon: modelIcons.action.icon,
          color: 'tertiary',
          title: <Code color="tertiary">{action_class}</Code>,
        },
        started_by_user_id != null && { key: 'started_by_user_id', title: <RunStarter run={run} /> },
        { key: 'started_at', icon: 'play', title: formatDateTime(started_at) },
        completed_at
          ? {
              key: 'completed_at',
              icon: 'check-circle',
              color: 'success',
              title: formatDateTime(completed_at),
            }
          : failed_at
            ? {
                key: 'failed_at',
                icon: 'exclamation-triangle',
                color: 'danger',
                title: formatDateTime(failed_at),
              }
            : { key: 'pending', icon: 'hourglass', color: 'primary' },
      ]}
    />
  )
}

/**
 * A table of messages that each link to their own page in the message log. An empty subject falls
 * back to the short message just as a missing one does, so that the link has text to click. The
 * channel serves as key within its cell, which requires that a message names a channel once.
 */
function SentMessages({ messages }: { messages: readonly Message[] }) {
  const { attr } = useI18n()
  // A message carries only the id of its configuration, while the target group is on the
  // configuration itself. It is looked up here for each row; when no configuration matches, the
  // icon gets undefined as its value and the rest of the row still shows.
  const configurations = useOptionalSyncResource('messageConfigurations')
  return (
    <ScrollBox height="none">
      <StyledTable fluid>
        <thead>
          <tr>
            {['subject', 'target_group', 'recipient', 'channels'].map((name) => (
              <th key={name}>{attr(name)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {messages.map(({ id, subject, short_message, message_configuration_id, recipient, channels }) => (
            <tr key={id}>
              <td>
                <RouterLink to={staffRoutes.settingsCustom.messageLog.show(id)}>
                  {subject || short_message}
                </RouterLink>
              </td>
              <td>
                <EnumValueIcon
                  withLabel
                  enumeration={CommunicationTargetGroup}
                  value={configurations.find((one) => one.id === message_configuration_id)?.target_group}
                />
              </td>
              <td>{recipient && <ModelLink link model={recipient} />}</td>
              <td>
                <Flex gap={1}>
                  {channels?.map(({ channel }) => (
                    <EnumValueIcon key={channel} enumeration={CommunicationChannel} value={channel} />
                  ))}
                </Flex>
              </td>
            </tr>
          ))}
        </tbody>
      </StyledTable>
    </ScrollBox>
  )
}

/**
 * Shows the values before and after for each changed attribute. Several rows can stem from the
 * same change and share its id, so the row key joins the id with the attribute, which occurs once
 * within a change.
 */
function ChangesCard({ changes }: { changes: readonly ModelChange[] }) {
  const { t, attr } = useI18n('components.logs.action-log-list')
  const { formatDateTime } = useLocale()
  // The card's count is that of these rows, not of the changes: one change with three attributes
  // and another with none make 3. A list of changes that are all empty thus ends in the notice
  // that nothing was found. The memo spares the flattening on renders where changes is the same
  // array.
  const rows = useMemo(() => listChangedAttributes(changes), [changes])
  return (
    <DashboardGridItem size="fullWidth" icon="pen-field" title={t('changes')} count={rows.length}>
      {rows.length ? (
        <ScrollBox height="none">
          <StyledTable fluid>
            <thead>
              <tr>
                <th>{t('moment')}</th>
                {['model_type', 'model_id', 'method', 'attribute', 'before', 'after'].map((name) => (
                  <th key={name}>{attr(name)}</th>
                ))}
              </tr>
            </thead>
            <tbody>
              {rows.map(({ id, attribute, changed_at, model_type, model_id, method, before, after }) => (
                <tr key={`${id} ${attribute}`}>
                  <td className="nowrap">{formatDateTime(changed_at)}</td>
                  <td>{getModelTypeFromClass(model_type ?? '')}</td>
                  <td>
                    <IconLabel icon="hashtag" label={String(model_id ?? '')} />
                  </td>
                  <td>
                    <Text color="secondary">{method}</Text>
                  </td>
                  <td>
                    <Text color="primary">{attribute}</Text>
                  </td>
                  <JsonCell value={before} />
                  <JsonCell value={after} />
                </tr>
              ))}
            </tbody>
          </StyledTable>
        </ScrollBox>
      ) : (
        <NothingFound />
      )}
    </DashboardGridItem>
  )
}

/**
 * Reads its text through a hook, so it has to be rendered as an element. Called as a plain
 * function inside the conditions above, it would make the number of hooks vary between renders.
 */
const NothingFound = () => <NoContent message={useI18n().word('nothing-found')} />

/**
 * JSON keeps values of different types apart: the text 5 shows as "5" with its quotes, the number
 * as 5, and an empty text as a pair of quotes. Null is written out too, but muted. For undefined,
 * JSON.stringify returns undefined, which leaves the cell empty.
 */
const JsonCell = ({ value }: { value: unknown }) => (
  <td>
    <Text muted={value === null}>{JSON.stringify(value)}</Text>
  </td>
)
