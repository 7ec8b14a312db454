/*
 * Lists the scheduled actions with their cron patterns and the moment at which each runs next. The
 * page receives the records as a prop, adds the computed moment to a copy of each, and passes them
 * to the data view through a provider. It renders again each minute, so the moments keep up with
 * the clock.
 */
import { useThisMinute } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import type { CronExpressionFields, ScheduledAction } from '@/domain/records/messages'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Code } from '@/ui/primitives/text/Code'
import { findNextRun } from './cronExpressions'

const routes = staffRoutes.settings('scheduledActions')

interface ListedAction extends ScheduledAction {
  /**
   * Computed here rather than stored, and undefined when no expression of the action has a moment
   * to come.
   */
  next_run?: Date
}

/** What the platform does by itself. */
export function ScheduledActionsIndexPage({ scheduledActions }: { scheduledActions: ScheduledAction[] }) {
  const { t } = useI18n('settings.scheduled-actions')
  // what was next may have run since
  useThisMinute()
  // An action that runs daily at 5 and at 6 gets whichever of the two comes first from now. The
  // spread leaves the records from the props unchanged.
  const records = scheduledActions.map((each) => ({ ...each, next_run: findNextRun(each.cron_expressions) }))
  return (
    <DataProvider records={records}>
      <Page type="Table" actions={[{ key: 'add', icon: 'plus-circle', label: t('add'), uri: routes.create }]}>
        <DataView<ListedAction> attributes={useAttributes()} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </DataProvider>
  )
}

const CronPatternText = ({ expression }: { expression: CronExpressionFields }) => {
  // A cron pattern is read by position, so this order matters: 0 6 * * 1 means six o'clock on
  // Mondays.
  const { minute, hour, dayOfMonth, month, dayOfWeek } = expression
  return <Code color="primary">{[minute, hour, dayOfMonth, month, dayOfWeek].join(' ')}</Code>
}

function useAttributes() {
  const { t } = useI18n('settings.scheduled-actions')
  return useColumns<DataViewAttribute<ListedAction>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      { accessor: 'action_class', listRole: 'title', render: ({ row }) => <Code>{row.action_class}</Code> },
      {
        accessor: 'cron_expressions',
        listRole: 'meta',
        table: { fixedWidth: 150 },
        // An action may have several expressions, and each gets a line of its own in the cell.
        render: ({ row }) => (
          <Flex vertical>
            {row.cron_expressions.map((expression, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the same expression may come twice
              <CronPatternText key={index} expression={expression} />
            ))}
          </Flex>
        ),
      },
      { accessor: 'next_run', header: t('next-run'), dataType: 'dateTime', listRole: 'meta' },
    ],
    [t],
  )
}
