/*
 * Lists fees in a data view, with one window at a time on top of it for adding, changing or
 * deleting. A page action or a row action sets the opened state, that state picks the window, and
 * closing or a successful save clears it again. The rows come from the data view's surroundings
 * and not from a request made here. How far a fee is on its way to an invoice decides both which
 * actions its row offers and what its invoice column shows.
 */
import { type ComponentProps, useCallback, useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { useColumns } from '@/domain/cells/useColumns'
import { Figures } from '@/domain/display/values/Figures'
import { FeeCategory } from '@/domain/finance/enums'
import { LabelLink } from '@/domain/labels/LabelLink'
import type { Fee } from '@/domain/records/finance'
import type { Client, Worker } from '@/domain/records/people'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { RecordCard } from '@/shell/dataviews/list/RecordCard'
import { useLatestRecord } from '@/shell/dataviews/useLatestRecord'
import { DeleteModelModal } from '@/shell/deleteModel/DeleteModelModal'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { PayableByLink } from '../invoices/PayableByLink'
import { FeeForm } from './FeeForm'

/**
 * The columns and row actions are taken out of the props because the list makes them itself; the
 * other props of the data view can be passed through.
 */
export interface FeesListProps extends Omit<ComponentProps<typeof DataView<Fee>>, 'attributes' | 'actions'> {
  /** Who pays them all; without either, each fee tells. */
  worker?: Worker
  client?: Client
  /** Whether workers pay them, where each fee tells who does. */
  isForWorkers?: boolean
  /** Where a new one wouldn't be listed. */
  hideCreate?: boolean
  /** Before someone adds one; the same function on each render. */
  onCreate?: () => void
}

/**
 * A union, so that a window for editing or deleting can't be opened without its fee. No window is
 * open while the state is undefined.
 */
type OpenWindow = { kind: 'create' } | { kind: 'edit' | 'delete'; fee: Fee }

/** The fees around it, with the ways to add, change and delete them. */
export function FeesList({ worker, client, isForWorkers, hideCreate, onCreate, ...view }: FeesListProps) {
  const { t, word } = useI18n('modules.fees')
  const { locale } = useLocale()
  const [opened, setOpened] = useState<OpenWindow>()
  // The caller's onCreate runs before the window opens. The callback changes along with onCreate,
  // so a function made anew on each render would also hand the page action a new handler each
  // time.
  const openCreate = useCallback(() => {
    onCreate?.()
    setOpened({ kind: 'create' })
  }, [onCreate])
  const close = useOwnClose(opened, () => setOpened(undefined))
  // Once the payer is known it would be the same on each row, so its column is left out and the
  // empty message can name it.
  const payer = worker ?? client
  const attributes = useFeeAttributes(!payer)

  // what a batch has taken is on its way to an invoice
  const listActions = (fee: Fee): Action[] =>
    fee.invoice_batch_id
      ? []
      : compact<Action>([
          {
            key: 'edit',
            icon: 'pencil',
            label: word('edit'),
            // Editing remains possible for a fee that has an invoice_id but no batch; deleting
            // does not.
            onAction: () => setOpened({ kind: 'edit', fee }),
          },
          !fee.invoice_id && {
            key: 'delete',
            icon: 'trash',
            label: word('delete'),
            variant: 'danger',
            onAction: () => setOpened({ kind: 'delete', fee }),
          },
        ])

  // The order of the spreads sets who wins. A caller may replace the empty message, maxActions and
  // the item icon, but attributes and actions come after the spread and are always the list's own.
  return (
    <>
      {!hideCreate && (
        <PageActionRegistration icon="plus-square" label={t('create-fee.title')} onAction={openCreate} />
      )}
      <DataView<Fee>
        emptyMessage={payer ? t('no-fees', { name: getRecordTitle(payer, locale) }) : word('nothing-found')}
        {...view}
        attributes={attributes}
        actions={listActions}
        table={{ maxActions: 2, ...view.table }}
        list={{ itemIcon: modelIcons.fee.icon, ...view.list }}
      />
      {opened?.kind === 'create' && (
        <FeeWindow title={t('create-fee.title')} icon="plus-square" onClose={close}>
          <FeeForm worker={worker} client={client} isForWorker={isForWorkers} onSuccess={close} />
        </FeeWindow>
      )}
      {opened?.kind === 'edit' && <EditFeeWindow fee={opened.fee} onClose={close} />}
      {opened?.kind === 'delete' && (
        <DeleteModelModal model={opened.fee} resource="fees" modal={{ onClose: close }}>
          <RecordCard record={opened.fee} attributes={attributes} />
        </DeleteModelModal>
      )}
    </>
  )
}

/**
 * A component of its own, so that the hook for the latest record runs just while a fee is being
 * edited. The row may be older than the record: the form gets the latest one, while the window
 * title keeps the title from the row.
 */
function EditFeeWindow({ fee, onClose }: { fee: Fee; onClose: () => void }) {
  const { t } = useI18n('modules.fees')
  return (
    <FeeWindow title={t('edit-fee.title', { title: fee.title })} icon="pencil" onClose={onClose}>
      <FeeForm fee={useLatestRecord('fees', fee)} onSuccess={onClose} />
    </FeeWindow>
  )
}

/**
 * The frame that adding and editing share. What is left after onClose and children is the title
 * and the icon, which go to the window.
 */
const FeeWindow = ({
  onClose,
  children,
  ...window
}: Pick<ComponentProps<typeof Window>, 'title' | 'icon' | 'children'> & { onClose: () => void }) => (
  <Modal onClose={onClose}>
    <Window size="md" {...window}>
      <WindowSection scroll padding={0}>
        {children}
      </WindowSection>
    </Window>
  </Modal>
)

/**
 * The columns depend on nothing but showPayer; a further value used in here has to join the
 * dependencies, or the columns keep its old value. Without a payer column the first entry is false
 * rather than a column.
 */
const useFeeAttributes = (showPayer: boolean) =>
  useColumns<DataViewAttribute<Fee>>(
    () => [
      showPayer && {
        accessor: 'payable_by_id',
        listRole: 'title',
        width: 1.5,
        render: ({ row }) => <PayableByLink type={row.payable_by_type} id={row.payable_by_id} />,
      },
      {
        accessor: 'location_id',
        dataType: 'locationId',
        listRole: 'meta',
        table: { minWidth: 160 },
        list: { hidden: ({ location_id }) => !location_id },
      },
      { accessor: 'category', dataType: FeeCategory, listRole: 'meta', table: { minWidth: 175 } },
      { accessor: 'title', listRole: 'title', width: 2, minWidth: 120, render: FeeTitle },
      {
        accessor: 'quantity',
        isNumber: true,
        fixedWidth: 100,
        // The decimals are optional: 1.25 shows as 1,25 in Dutch, and a whole number shows none.
        render: ({ row }) => <Figures>{formatNumber(row.quantity, '0,0.[00]')}</Figures>,
      },
      {
        accessor: 'amount_per_unit',
        isNumber: true,
        fixedWidth: 110,
        // At least two decimals and at most five, because a price per unit can be finer than a
        // cent: 0.1255 has to show as 0,1255 and not as 0,13.
        render: ({ row }) => <Figures>€ {formatNumber(row.amount_per_unit, '0,0.00[000]')}</Figures>,
      },
      {
        accessor: 'amount',
        isNumber: true,
        listRole: 'meta',
        fixedWidth: 110,
        list: { icon: 'coins' },
        // The stored amount, not quantity times price worked out again, so the list shows what the
        // record says.
        render: ({ row }) => (
          <Figures>
            <strong>{formatCurrency(row.amount)}</strong>
          </Figures>
        ),
      },
      {
        accessor: 'invoice.invoice_number',
        listRole: 'meta',
        disableSorting: true,
        fixedWidth: 155,
        render: InvoicingState,
        list: { header: false },
      },
      {
        accessor: 'created_at',
        dataType: 'date',
        listRole: 'meta',
        table: { fixedWidth: 120 },
        list: { icon: 'calendar' },
      },
    ],
    [showPayer],
  )

interface FeeCellProps {
  row: Fee
}

/**
 * The description gets a second line just when there is one; null and empty text add nothing.
 */
const FeeTitle = ({ row: { title, description } }: FeeCellProps) => (
  <Flex vertical>
    {title}
    {description && <SmallText>{description}</SmallText>}
  </Flex>
)

/**
 * The invoice is looked at first, because a fee can have both an invoice and the batch that made
 * it, and would otherwise still read as processing. With neither, it is not invoiced yet.
 */
function InvoicingState({ row: { invoice, invoice_batch_id } }: FeeCellProps) {
  const { t } = useI18n('modules.fees')
  if (invoice) {
    return (
      <LabelLink to={staffRoutes.administration.invoices.show(invoice.id)}>
        <IconLabel icon={modelIcons.invoice.icon} label={invoice.invoice_number} />
      </LabelLink>
    )
  }
  return invoice_batch_id ? (
    <IconLabel color="muted" labelColor="muted" icon="hourglass-clock" label={t('processing')} />
  ) : (
    <IconLabel color="muted" labelColor="muted" icon="inbox" label={t('not-invoiced')} />
  )
}
