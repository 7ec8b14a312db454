/*
 * Lists the documents that end within a period, for one owner or for all owners of a kind, with
 * filters for the period and the document types above the table. The user's choices are kept and
 * laid over the usual period, and the result is the search that the server answers. The answer is
 * then extended with readable titles and shown soonest end first. The filters hold no state
 * themselves but report changes to the list.
 */
import styled from '@emotion/styled'
import { isPlainObject } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { useColumns } from '@/domain/cells/useColumns'
import { DocumentTypeLabel } from '@/domain/labels/DocumentTypeLabel'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { useKeptState } from '@/shell/routes/useKeptState'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import { DocumentOwnerCell, ownerAttributes } from '../useDocumentColumns'
import {
  type DocumentOwners,
  type ExpiringDocument,
  getUsualExpiry,
  useExpiringDocuments,
} from './useExpiringDocuments'

/**
 * The titles are plain text on the row, so that columns can refer to them by name.
 */
type Row = ExpiringDocument & { modelTitle?: string; typeTitle: string }

/**
 * The columns and table options are left out because the list sets them itself; other view options
 * are handed through.
 */
interface ExpiringDocumentsListProps
  extends DocumentOwners,
    Omit<ComponentProps<typeof DataView<Row>>, 'attributes' | 'table'> {}

/** Documents that are about to end, in the coming days or those that the user chooses. */
export function ExpiringDocumentsList({ worker, client, location, ...view }: ExpiringDocumentsListProps) {
  const { tt } = useI18n()
  const { locale } = useLocale()
  const usualPeriod = getUsualExpiry(useToday())
  // Holds only the dates that the user changed, so an untouched one keeps moving along with today.
  const [chosenPeriod, setChosenPeriod] = useKeptState<Partial<Period>>('period', {}, isPlainObject)
  // With today at 2026-01-01 the usual period runs to 2026-01-31. If only the end was changed, to
  // 2026-03-01, the start is still taken from the usual period.
  const period = { ...usualPeriod, ...chosenPeriod }
  // An empty list means every type, as no condition on the type is sent for it.
  const [documentTypeIds, setDocumentTypeIds] = useKeptState<RecordId[]>('document types', [], Array.isArray)
  const owners = { worker, client, location }
  const { documents, isLoading, isFetching, error, refetch } = useExpiringDocuments({
    ...owners,
    ...period,
    documentTypeIds,
  })
  // Lets the page's refresh action ask the server again for this list.
  useRefreshPageAction(refetch)
  // A document whose type is not known gets an empty title, so the column always has a text to
  // work with.
  const rows = useMemo(
    () =>
      documents.map(
        (document): Row => ({
          ...document,
          modelTitle: document.model && getRecordTitle(document.model, locale),
          typeTitle: tt(document.type?.title) ?? '',
        }),
      ),
    [documents, locale, tt],
  )
  return (
    <>
      <Filters
        period={period}
        usualPeriod={usualPeriod}
        onChangePeriod={(change) => setChosenPeriod({ ...chosenPeriod, ...change })}
        documentTypeIds={documentTypeIds}
        onChangeTypes={setDocumentTypeIds}
      />
      <DataProvider
        records={rows}
        defaultSortBy={{ attribute: 'valid_until', direction: 'asc' }}
        isLoading={isLoading}
        isFetching={isFetching}
        error={error}
        refetch={refetch}
      >
        <DataView<Row> {...view} attributes={useExpiryColumns(owners)} table={{ showPageInfo: true }} />
      </DataProvider>
    </>
  )
}

function useExpiryColumns({ worker, client, location }: DocumentOwners) {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  // The owner is worth a column only if it can differ between rows. A worker of true, or no owner
  // at all, shows it; a worker of 5 hides it, as all rows would name the same one.
  const showsOwner = [worker, client, location].every((owner) => !owner || owner === true)
  const ownerAttribute = ownerAttributes[worker ? 'Worker' : client ? 'Client' : 'Location']
  // The dependencies are the two values derived from the owners and not the owners themselves,
  // since the list passes a new object on every render.
  return useColumns<DataViewAttribute<Row>>(
    () => [
      showsOwner && {
        accessor: 'modelTitle',
        header: attr(ownerAttribute),
        listRole: 'title',
        table: { render: DocumentOwnerCell },
      },
      {
        accessor: 'typeTitle',
        header: attr('document_type_id'),
        listRole: 'label',
        list: { header: false },
        // Checks the type itself and not typeTitle, because the label needs the whole record.
        render: ({ row: { type } }) => (type ? <DocumentTypeLabel documentType={type} /> : <EmptyValue />),
      },
      {
        accessor: 'valid_from',
        dataType: 'date',
        listRole: 'meta',
        table: { fixedWidth: 150 },
        list: { hidden: ({ valid_from }) => !valid_from },
      },
      {
        accessor: 'valid_until',
        listRole: 'meta',
        table: { fixedWidth: 170 },
        // Needs no case for a missing date: the search asks only for documents that have one.
        render: ({ row: { valid_until } }) => <strong>{formatDate(valid_until)}</strong>,
      },
    ],
    [attr, formatDate, showsOwner, ownerAttribute],
  )
}

/**
 * Derived from the usual period, so that the chosen dates and the defaults keep the same shape.
 */
type Period = ReturnType<typeof getUsualExpiry>

interface FiltersProps {
  period: Period
  /** Comes back where a date is cleared. */
  usualPeriod: Period
  /**
   * Gets only the date that changed; the list merges it with earlier changes, so the other date is
   * kept.
   */
  onChangePeriod: (change: Partial<Period>) => void
  documentTypeIds: RecordId[]
  onChangeTypes: (ids: RecordId[]) => void
}

/**
 * Offers only document types that ask for an end date. Clearing that choice is reported as an
 * empty list, so the list never has to deal with null.
 */
function Filters({ period, usualPeriod, onChangePeriod, documentTypeIds, onChangeTypes }: FiltersProps) {
  const t = useBundleTranslator('modules.documents.expiring')
  const { attr } = useI18n()
  return (
    <ToolbarRow wrap padding={[0, 3, 2]}>
      <FieldLayout label={t('expires-after')}>
        <DateInput
          value={period.expiresAfter}
          onChange={(date) => onChangePeriod({ expiresAfter: date || usualPeriod.expiresAfter })}
        />
      </FieldLayout>
      <FieldLayout label={t('expires-before')}>
        <DateInput
          value={period.expiresBefore}
          onChange={(date) => onChangePeriod({ expiresBefore: date || usualPeriod.expiresBefore })}
        />
      </FieldLayout>
      <TypeChoice>
        <FieldLayout label={attr('document_type_id')}>
          <ResourceSelect<RecordId[], 'documentTypes'>
            resource="documentTypes"
            filter={({ settings }) => Boolean(settings.hasValidUntil)}
            multiple
            value={documentTypeIds}
            onChange={(ids) => onChangeTypes(ids ?? [])}
          />
        </FieldLayout>
      </TypeChoice>
    </ToolbarRow>
  )
}

/**
 * Keeps the choice of types readable beside the dates; the row wraps when it does not fit.
 */
const TypeChoice = styled.div`
  min-width: 240px;
`
