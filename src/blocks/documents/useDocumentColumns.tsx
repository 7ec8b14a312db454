/*
 * Builds the columns that show documents as a table and as a list. A column names the row field it
 * reads, with a width or cell for the table and a role or hiding rule for the list. The cells for
 * the owner and the verification read more of the row than that one field. The owner's column
 * comes first, and only where the caller asks for it.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { formatPersonName } from '@/core/titles/personName'
import { useColumns } from '@/domain/cells/useColumns'
import { ModelLink } from '@/domain/labels/ModelLink'
import type { DocumentModelType } from '@/domain/records/enumKeys'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import type { IconName } from '@/ui/icons/iconNames'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import type { ModelDocument } from './useModelDocuments'

/** A document as a table shows it. */
export interface DocumentRow extends ModelDocument {
  title: string
  /** Whose it is. */
  modelTitle?: string
  icon?: IconName
  color?: ThemeColorName
  isExpired: boolean
}

/**
 * Asks for no more than the owner, so the cell can also be used in tables whose rows aren't full
 * document rows.
 */
interface CellProps {
  row: Pick<ModelDocument, 'model'>
}

/** The attribute under which the owner of a kind of documents is known. */
export const ownerAttributes = { Worker: 'worker_id', Client: 'client_id', Location: 'location_id' } as const

/**
 * The owner is missing when the store holds no record for it, and then there is nothing to link
 * to.
 */
export const DocumentOwnerCell = ({ row: { model } }: CellProps) =>
  model ? <ModelLink model={model} link /> : <EmptyValue />

/**
 * Also true for a document without a type, as the optional chain then gives undefined. The table
 * shows an empty value for such a row, and the list hides the item.
 */
const needsNoVerification = ({ type }: DocumentRow) => !type?.settings.requiresStaffVerification

function VerificationCell({ row }: { row: DocumentRow }) {
  const { t, word } = useI18n('modules.documents.worker')
  const { formatDateTime } = useLocale()
  const { verified_at, verified_by_user } = row
  // Comes before the look at verified_at, so a document that needs no verification gets no mark
  // even when it has a date.
  if (needsNoVerification(row)) return <EmptyValue />
  // The date alone decides between yes and no. The user may be missing on a verified document, and
  // the tooltip then calls the verifier unknown.
  return (
    <Tooltip
      label={
        verified_at
          ? t('verified', {
              at: formatDateTime(verified_at),
              by: verified_by_user ? formatPersonName(verified_by_user) : word('unknown'),
            })
          : t('unverified')
      }
      trigger={
        verified_at ? (
          <IconLabel icon="check-circle" color="success" label={word('yes')} />
        ) : (
          <IconLabel icon="exclamation-triangle" color="warning" label={word('no')} />
        )
      }
    />
  )
}

interface DocumentColumns {
  showModel: boolean
  /**
   * Names the header of the owner's column: 'Client' gives the label of client_id, undefined the
   * general one of model_id. It has no effect while showModel is false.
   */
  modelType: DocumentModelType | undefined
}

export function useDocumentColumns({ showModel, modelType }: DocumentColumns) {
  const { attr } = useI18n()
  // With showModel false the first entry is the value false, which useColumns has to take as no
  // column. Whatever the builder reads from outside must be in the dependencies at the end, or the
  // columns keep old values.
  return useColumns<DataViewAttribute<DocumentRow>>(
    () => [
      showModel && {
        accessor: 'modelTitle',
        header: attr(modelType ? ownerAttributes[modelType] : 'model_id'),
        listRole: 'title',
        table: { render: DocumentOwnerCell },
      },
      {
        accessor: 'title',
        listRole: 'title',
        table: {
          minWidth: 200,
          render: ({ row: { icon, color, title } }) => <IconLabel icon={icon} color={color} label={title} />,
        },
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
        dataType: 'date',
        listRole: 'meta',
        table: { fixedWidth: 150 },
        list: { hidden: ({ valid_until }) => !valid_until },
      },
      {
        accessor: 'created_at',
        header: attr('added_at'),
        dataType: 'date',
        listRole: 'label',
        table: { fixedWidth: 150 },
        list: { icon: 'calendar' },
      },
      {
        accessor: 'verified_at',
        listRole: 'meta',
        table: { fixedWidth: 140 },
        render: VerificationCell,
        list: { hidden: needsNoVerification },
      },
    ],
    [attr, showModel, modelType],
  )
}
