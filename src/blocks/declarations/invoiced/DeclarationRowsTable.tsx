/*
 * Shows declaration rows in an inline table: first the date and the location of the shift, then
 * the columns that the caller passes. The rows are handed over as they are, with filters disabled.
 * Where a shift inspector is available, each row gets an action that opens its shift there. The
 * date cell also tells whether a row is a correction and at which times was worked, if at all.
 */
import type { ComponentProps } from 'react'
import { dateFormats, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { useColumns } from '@/domain/cells/useColumns'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import type { DeclarationRow } from './useDeclarationRows'

interface DeclarationRowsTableProps extends ComponentProps<typeof DataView<DeclarationRow>> {
  rows: readonly DeclarationRow[]
}

/** The declarations of an invoice, by day and place, with the columns that the invoice gives them. */
export function DeclarationRowsTable({ rows, attributes, ...view }: DeclarationRowsTableProps) {
  const { word } = useI18n()
  const inspector = useShiftInspectorDialog()
  // The caller's columns are named as a dependency, so that another set is picked up. An array
  // that is made anew on each render would count as a change each time.
  const places = useColumns<DataViewAttribute<DeclarationRow>>(
    () => [
      { accessor: 'shift.date', listRole: 'title', fixedWidth: 160, render: DeclarationDate },
      { accessor: 'shift.location_id', dataType: 'locationId', listRole: 'meta' },
      ...attributes,
    ],
    [attributes],
  )
  // `view` is spread before the columns and the actions. A caller can thus override `inline`, but
  // can't replace the fixed columns or the inspector action.
  return (
    <DataProvider records={rows} disableFilters>
      <DataView<DeclarationRow>
        inline
        {...view}
        attributes={places}
        actions={
          inspector
            ? [
                {
                  key: 'shift-inspector',
                  icon: modelIcons.shiftInspector.icon,
                  title: word('inspect-shift'),
                  onAction: ({ shift }: DeclarationRow) => void inspector.showInspector(shift.id),
                },
              ]
            : undefined
        }
      />
    </DataProvider>
  )
}

/**
 * Draws the cell of the date column from the whole row. The date comes from the shift, but whether
 * it was cancelled comes from the row's own `shift_attributes`.
 */
function DeclarationDate({ row: { is_correction, shift, shift_attributes } }: { row: DeclarationRow }) {
  const { word } = useI18n()
  const { formatDate } = useLocale()
  const missed = useNotWorkedLabel()
  // The row's attributes are spread last, so they win over the shift where both have a value. If
  // the shift runs until 17:00 and the row has 18:00 for that same key, 18:00 is used. A cancelled
  // row gets the label for not worked instead of times.
  const times = shift_attributes.is_cancelled ? missed : formatShiftTimes({ ...shift, ...shift_attributes })
  return (
    <Flex vertical alignItems="flex-start">
      <IconLabel
        icon={is_correction ? 'pencil' : modelIcons.declaration.icon}
        color={is_correction ? 'primary' : 'muted'}
        label={formatDate(shift.date, dateFormats.shortFriendly)}
      />
      <SmallText muted>{is_correction ? labelled(word('correction'), times) : times}</SmallText>
    </Flex>
  )
}

/** For amounts that most declarations lack. */
export const AmountUnlessZero = ({ value }: { value: unknown }) =>
  typeof value === 'number' && value !== 0 ? formatCurrency(value) : null
