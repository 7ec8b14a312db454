/*
 * Shows the workers in a client's or location's pools of one type, and lets staff add and remove
 * them. Each row joins a worker with the membership and the pool, so that the location column and
 * the removal know which pool they are about. Adding starts from a page action that opens a modal
 * with the form, removing from a row action that asks for confirmation first. Neither changes the
 * rows here; these come from the member hook on each render.
 */
import { useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { keepValuesPlain } from '@/core/i18n/plainValues'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import type { ClientPoolType } from '@/domain/actions/pools'
import { useColumns } from '@/domain/cells/useColumns'
import { PoolType } from '@/domain/enums/people'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { isLocation, type PoolOwner, type PoolWorker, usePoolMembers } from '@/domain/pools/usePoolMembers'
import type { Pool } from '@/domain/records/planning'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { AddWorkersToPoolForm } from './AddWorkersToPoolForm'

interface PoolMembersListProps {
  /** Whose favourites or blacklist it is. */
  model: PoolOwner
  poolType: ClientPoolType
}

/** The favourites or the blacklist of a client or a location. */
export function PoolMembersList({ model, poolType }: PoolMembersListProps) {
  const { t } = useI18n('modules.pools')
  const nameOfWorker = useNameOfWorker()
  // The modal is mounted only while this is true, so the state within the form's components goes
  // when it closes.
  const [isAdding, setIsAdding] = useState(false)
  // steady, so that the action keeps its place in the header
  const [open] = useState(() => () => setIsAdding(true))
  // The same function serves the modal and the form once it has saved, so both ways of closing go
  // through one place.
  const close = useOwnClose(isAdding, () => setIsAdding(false))
  const { icon, color } = PoolType.enum[poolType]
  const title = t(`add-workers.${poolType}`)
  const removeWorker = useServerAction({
    action: 'remove_workers_from_pool',
    // For worker 8 in pool 3 this sends worker_ids [8] and pool_id 3. No location goes along, so
    // the worker leaves the pool as a whole and not just one place in it.
    prepareData: ({ pool, membership }: PoolWorker) => ({
      worker_ids: [membership.worker_id],
      pool_id: pool.id,
    }),
    toastMessage: false,
    redirectTo: null,
  })
  // Some hooks are called within the props below. They count like those above, so a return placed
  // before this one would change the hook order between renders.
  return (
    <DataProvider records={usePoolMembers({ model, poolType })} disableFilters>
      <PageActionRegistration icon={icon} variant={color} label={title} onAction={open} />
      <DataView<PoolWorker>
        attributes={usePoolWorkerAttributes()}
        getRowKey={({ membership }) => membership.id}
        table={{ showPageInfo: true }}
        actions={[
          {
            key: 'delete',
            icon: 'trash',
            variant: 'danger',
            title: t(`remove-from-pool.${poolType}.label`),
            // The extra sentence warns that the removal reaches beyond this page. On a location's
            // page, a pool with only location 4 doesn't get it, but one with locations 4 and 9
            // does, and so does one with a client. On a client's page it takes a pool with two or
            // more clients.
            confirmMessage: ({ pool, worker }: PoolWorker) =>
              [
                keepValuesPlain(t(`remove-from-pool.${poolType}.confirm`, { name: nameOfWorker(worker) })),
                ...(countsElsewhere(pool, model) ? [t('remove-from-pool.elsewhere')] : []),
              ].join(' '),
            onAction: removeWorker,
          },
        ]}
      />
      {isAdding && (
        <Modal onClose={close}>
          <Window size="md" title={title} icon={icon} titleColor={color}>
            <AddWorkersToPoolForm model={model} poolType={poolType} onComplete={close} />
          </Window>
        </Modal>
      )}
    </DataProvider>
  )
}

/** Whoever leaves the pool does so at places that this page isn't about. */
const countsElsewhere = ({ client_ids, location_ids }: Pool, model: PoolOwner): boolean =>
  isLocation(model)
    ? Boolean(client_ids?.length) || (location_ids ?? []).length > 1
    : (client_ids ?? []).length > 1

const WorkerCell = ({ row }: { row: PoolWorker }) => (
  <WorkerLabel worker={row.worker} linkTo={staffRoutes.workers.show(row.worker.id).$} />
)

/** Where the worker is in the pool. */
function LocationCell({ row: { pool } }: { row: PoolWorker }) {
  // Has to come before the returns below, as a hook must run whichever kind of pool the row has.
  const word = useBundleTranslator('words')
  // A client in the pool outweighs its locations: the row then reads as all locations, whatever
  // location_ids holds.
  if (pool.client_ids?.length) return <IconLabel icon="star" color="primary" label={word('all-locations')} />
  if (!pool.location_ids?.length) return <EmptyValue />
  // A pool with two locations shows both labels in the one cell.
  return pool.location_ids.map((id) => <LocationLabel key={id} id={id} link />)
}

/**
 * Calls hooks itself, so it has to run on each render of the list and not within a condition.
 */
function usePoolWorkerAttributes() {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  // Both values that the columns take from hooks are listed as dependencies. With one left out, a
  // change of language might not reach the headers or the dates.
  return useColumns<DataViewAttribute<PoolWorker>>(
    () => [
      {
        key: 'name',
        // Gives the name as text, whereas the cell draws a label that links to the worker.
        accessor: ({ worker }) => getWorkerName(worker),
        header: attr('name'),
        render: WorkerCell,
        listRole: 'title',
      },
      {
        key: 'location_id',
        header: attr('location_id'),
        render: LocationCell,
        listRole: 'meta',
      },
      {
        accessor: 'membership.created_at',
        header: attr('added_at'),
        dataType: 'dateTime',
        listRole: 'meta',
        // a card has no room for the time too
        list: { render: ({ row }) => formatDate(row.membership.created_at, dateFormats.shortFriendly) },
      },
    ],
    [attr, formatDate],
  )
}
