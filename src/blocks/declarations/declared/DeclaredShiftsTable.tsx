/*
 * Renders a DataView of declared shifts, with row actions to inspect a shift, edit or answer its
 * declaration and read comments, plus the totals. `useRowActions` returns a function that makes
 * the actions of one shift; choosing edit puts that shift in state, which opens the dialog.
 * `onUpdated` is the way back: a saved edit and an inspection with a result both call it, so that
 * the caller can read the data again.
 */
import { maxBy, sumBy } from 'es-toolkit'
import { type ComponentProps, useState } from 'react'
import { useAuth, useAuthContext } from '@/core/auth/context'
import { formatHours } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { formatPersonName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import type { DeclaredShift } from '@/domain/declarations/declaredShifts'
import { canEditDeclaration, isAwaitingApprovalFrom } from '@/domain/declarations/lock'
import type { Declaration } from '@/domain/records/shifts'
import { isDeclaredByAgency } from '@/domain/shifts/flowConfigurations'
import { DataView } from '@/shell/dataviews/DataView'
import type { Card } from '@/shell/dataviews/list/CardList'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { Text } from '@/ui/primitives/text/Text'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { EditDeclarationDialog } from '../dialogs/EditDeclarationDialog'
import { useDeclaredShiftAttributes } from './useDeclaredShiftAttributes'

const texts = 'components.declarations.declared-shifts'

interface DeclaredShiftsTableProps
  extends Omit<ComponentProps<typeof DataView<DeclaredShift>>, 'attributes' | 'actions'> {
  /** A declaration has changed. */
  onUpdated?: () => unknown
  /** The amounts are what is invoiced, and not what the worker earns. */
  showClientRates?: boolean
}

/** The declared shifts around it, with what they come to. */
export function DeclaredShiftsTable(props: DeclaredShiftsTableProps) {
  // `table` and `list` are taken out of the rest so that they merge with the defaults below: a
  // caller that passes just `table.maxActions` keeps `showTotals`.
  const { onUpdated, showClientRates = false, table, list, ...view } = props
  const { isWorker } = useAuth()
  const [editedShift, setEditedShift] = useState<DeclaredShift>()
  const closeForm = useOwnClose(editedShift, () => setEditedShift(undefined))
  const listActions = useRowActions({ onEdit: setEditedShift, onUpdated })
  const describeTotals = useTotals(showClientRates)
  return (
    <>
      <DataView<DeclaredShift>
        {...view}
        attributes={useDeclaredShiftAttributes(showClientRates)}
        actions={listActions}
        table={{ showTotals: true, maxActions: isWorker ? 3 : 2, ...table }}
        list={{ totalsItem: describeTotals, ...list }}
      />
      {editedShift && (
        <EditDeclarationDialog shiftId={editedShift.id} onSuccess={onUpdated} onClose={closeForm} />
      )}
    </>
  )
}

interface RowActionsOptions extends Pick<DeclaredShiftsTableProps, 'onUpdated'> {
  onEdit: (shift: DeclaredShift) => void
}

/**
 * Hooks can't be called per row, so what they give is read once here and the returned function
 * closes over it.
 */
function useRowActions({ onEdit, onUpdated }: RowActionsOptions) {
  const { t, word, attr } = useI18n(texts)
  const user = useAuthContext()?.user
  const inspector = useShiftInspectorDialog()
  const flowConfigurations = useOptionalSyncResource('flowConfigurations')
  const findFlow = ({ flow_configuration_id }: DeclaredShift) =>
    flowConfigurations.find(({ id }) => id === flow_configuration_id)

  // A lock is an action that can't be used; its tooltip tells why. Each reason passed in needs two
  // texts, one ending in `.title` and one in `.info`.
  const describeLock = (reason: string): Action => ({
    key: 'locked',
    icon: 'lock',
    isDisabled: true,
    tooltip: { title: t(`${reason}.title`), label: t(`${reason}.info`) },
  })

  // Gives a worker one action: edit, answer, or a lock with its reason. The order of the checks
  // decides which reason wins, and `declaration-locked` is left for what none of them matched.
  function describeEdit(shift: DeclaredShift): Action {
    // The flow is looked at only if the declaration can still be edited. A correction that waits
    // for the worker therefore gets the answer action even where the agency declares the hours.
    if (canEditDeclaration(shift.declaration, user)) {
      return isDeclaredByAgency(findFlow(shift))
        ? describeLock('declared-by-agency')
        : { key: 'edit', icon: 'pencil', title: t('edit-declaration'), onAction: () => onEdit(shift) }
    }
    // The highest id counts as the newest: with declarations 4 and 9, the state of 9 decides.
    // Without declarations `newest` is undefined and the general lock is what remains.
    const newest = maxBy(shift.declarations, ({ id }) => id)
    if (newest && isAwaitingApprovalFrom(newest, 'Worker')) {
      const uri = workerAppRoutes.declarations.auditDeclarations
      return { key: 'answer', icon: 'marker', title: t('answer-correction'), uri }
    }
    // An approval goes before a dispute, so a declaration with both is shown as approved.
    if (newest?.approved_at) return describeLock('declaration-approved')
    if (newest?.is_disputed) return describeLock('declaration-disputed')
    if (newest && isAwaitingApprovalFrom(newest, 'Client')) return describeLock('correction-for-client')
    if (newest && isAwaitingApprovalFrom(newest, 'Staff')) return describeLock('correction-for-agency')
    return describeLock('declaration-locked')
  }

  // The id in the key keeps the comments of several declarations of one shift apart. Without an
  // author the tooltip has the bare text.
  const describeComments = ({ id, comments, created_by_user: author }: Declaration): Action | undefined =>
    comments
      ? {
          key: `comments-${id}`,
          icon: 'comments',
          title: attr('comments'),
          tooltip: {
            title: attr('comments'),
            avatar: author ?? undefined,
            label: author ? labelled(formatPersonName(author), `"${comments}"`) : comments,
          },
          // it only tells: without a handler of its own a tap reaches the tooltip
          trigger: [],
        }
      : undefined

  // `compact` drops what doesn't apply: no inspector, a user who isn't a worker, a declaration
  // without comments. Older declarations keep their comments in the row too.
  return (shift: DeclaredShift): Action[] =>
    compact([
      inspector && {
        key: 'inspect',
        icon: modelIcons.shiftInspector.icon,
        variant: 'tertiary',
        title: word('inspect-shift'),
        // `onUpdated` waits for the dialog to resolve and runs only for a truthy result.
        onAction: async () => {
          if (await inspector.showInspector(shift.id)) onUpdated?.()
        },
      },
      user?.type === 'Worker' && describeEdit(shift),
      ...shift.declarations.map(describeComments),
    ])
}

function useTotals(showClientRates: boolean) {
  const { t, word } = useI18n(texts)
  // Adds up the same `display` figures that the rows show, for the shifts passed in. An empty list
  // gives zeros.
  return (shifts: readonly DeclaredShift[]): Card => {
    const total = (field: 'worked_hours' | 'hours_amount' | 'expenses_amount') =>
      sumBy(shifts, ({ display }) => display[field])
    const hours = word('x-hours', { hours: formatHours(total('worked_hours')) })
    return {
      key: '__totals',
      title: (
        <Text bold color="primary">
          {showClientRates ? word('amount') : t('total-hours-amount')} {formatCurrency(total('hours_amount'))}
        </Text>
      ),
      meta: [
        { icon: 'clock', label: labelled(t('worked-hours'), hours) },
        {
          icon: modelIcons.travelExpenses.icon,
          label: labelled(t('expenses-amount'), formatCurrency(total('expenses_amount'))),
        },
      ],
    }
  }
}
