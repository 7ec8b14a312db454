/*
 * Lists the rows of a form array sorted by date, above them a toolbar whose dialogs change many
 * rows at once. Two orders are kept apart: a row's position in the form, which names its fields
 * and identifies it on deletion, and its place in the sorted list, which matters for display
 * alone. Requests to delete, duplicate or repeat go up to the parent through functions that stay
 * the same between renders, so that memoised rows can skip rendering.
 */
import styled from '@emotion/styled'
import { sortBy } from 'es-toolkit/array'
import { useAtomValue } from 'jotai'
import { memo, useLayoutEffect, useRef, useState } from 'react'
import { useShownRates } from '@/blocks/shifts/table/useShownRates'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { WeekSchedule } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { EditorRows } from '@/ui/forms/EditorRow'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFormData } from '@/ui/forms/useFormData'
import { useRowsInSteps } from '@/ui/forms/useRowsInSteps'
import { Flex } from '@/ui/primitives/layout/Flex'
import { space } from '@/ui/theme/styles'
import { ChangeShiftRatesDialog } from './ChangeShiftRatesDialog'
import { ChangeTimesDialog } from './ChangeTimesDialog'
import { ShiftDetailsEditor } from './ShiftDetailsEditor'
import type { ShiftDayValues } from './shiftDays'
import type { ShiftBatchFields } from './shiftOfRow'
import type { RepeatableShiftFields } from './useRepeatableShiftFields'
import { useRowChoices } from './useRowChoices'

interface RowActions {
  /** The position tells apart rows of the same date. */
  onDeleteDate: (date: ApiDate, position: number) => void
  onDuplicateDate: (date: ApiDate, fields: RepeatableShiftFields) => void
  onRepeatDate: (fields: RepeatableShiftFields, dates: ApiDate[]) => void
}

export interface ShiftDatesEditorProps extends RowActions {
  /** Where the rows stand in the form. */
  name?: string
  /** Of the rows, in their order. */
  dates: readonly ApiDate[]
  showRates?: boolean
  flowConfiguration: FlowConfiguration | null | undefined
  weekSchedule: WeekSchedule
  onChangeWeekSchedule: (schedule: WeekSchedule) => void
}

/** The rows of new shifts, by date. */
export function ShiftDatesEditor(props: ShiftDatesEditorProps) {
  const { name = 'shifts', dates } = props
  // Both have to agree, the general setting for client rates and the parent's wish. The result
  // governs the toolbar button as well as the rates in the rows.
  const showRates = useShownRates().client && Boolean(props.showRates)
  const t = useBundleTranslator('components.create-shifts.details')
  // The ids follow the items of the form array and serve as React keys, so a row keeps its state
  // when one before it is deleted. Where there is no id for a position, the position itself is the
  // key.
  const { itemIds } = useAtomValue(useEnclosingForm('ShiftDatesEditor').atoms.fieldArrayFamily(name))
  const [openDialog, setOpenDialog] = useState<'times' | 'rates'>()
  const rowActions = useSteadyActions(props)
  // Positions are fixed before sorting because the field names depend on them. Dates of 5, 3 and 4
  // May are shown as shifts.1, shifts.2, shifts.0.
  const rows = dates.map((date, position) => ({
    ...{ date, position, name: `${name}.${position}` },
    key: itemIds[position] ?? position,
  }))
  // Gives a new array, so `rows` stays in form order for the rates dialog. Rows of the same date
  // end up next to each other, which the comparison with the previous row relies on to find
  // duplicates.
  const sortedRows = sortBy(rows, ['date'])
  // Asked by key, not by index. A row that is held back isn't rendered, yet still counts as the
  // previous one when duplicates are looked for.
  const isShown = useRowsInSteps(sortedRows.map(({ key }) => key))
  const closeDialog = () => setOpenDialog(undefined)
  return (
    <EditorRows>
      <Toolbar gap={2} wrap>
        <Button plain icon="clock" label={t('change-times')} onClick={() => setOpenDialog('times')} />
        {showRates && (
          <Button plain icon="coins" label={t('change-rate.title')} onClick={() => setOpenDialog('rates')} />
        )}
      </Toolbar>
      <div>
        {sortedRows.map(
          ({ key, ...row }, index) =>
            isShown(key) && (
              <DateRow
                key={key}
                {...row}
                isDuplicate={row.date === sortedRows[index - 1]?.date}
                showRates={showRates}
                actions={rowActions}
              />
            ),
        )}
      </div>
      {openDialog === 'times' && <BatchTimesDialog {...props} name={name} onClose={closeDialog} />}
      {openDialog === 'rates' && <ChangeShiftRatesDialog rows={rows} onClose={closeDialog} />}
    </EditorRows>
  )
}

/** The same functions at every render, so that a key typed in one row leaves the others at rest. */
function useSteadyActions(actions: RowActions): RowActions {
  // The wrappers below read this only when they are called, so they reach the parent's current
  // functions and not those of the first render.
  const latest = useRef(actions)
  // Has no dependency list on purpose: it has to run after every commit. As a layout effect it
  // does so before the browser paints, so a click on the new screen finds the new functions.
  useLayoutEffect(() => {
    latest.current = actions
  })
  // The initialiser counts for the first render only and the setter is dropped, so this object
  // stays the same while the editor is mounted.
  return useState<RowActions>(() => ({
    onDeleteDate: (...args) => latest.current.onDeleteDate(...args),
    onDuplicateDate: (...args) => latest.current.onDuplicateDate(...args),
    onRepeatDate: (...args) => latest.current.onRepeatDate(...args),
  }))[0]
}

interface DateRowProps {
  date: ApiDate
  position: number
  name: string
  isDuplicate: boolean
  showRates: boolean
  actions: RowActions
}

/**
 * The memo has to work at this level: the arrow that adds the position to `onDelete` is new at
 * each render, so the one around ShiftDetailsEditor would not hold back a render started here.
 */
const DateRow = memo(function DateRow({ position, actions, ...row }: DateRowProps) {
  return (
    <ShiftDetailsEditor
      {...row}
      onDelete={(date) => actions.onDeleteDate(date, position)}
      onDuplicate={actions.onDuplicateDate}
      onRepeat={actions.onRepeatDate}
    />
  )
})

/**
 * Mounted only while its dialog is open, so the list itself doesn't have to read the values of all
 * rows.
 */
function BatchTimesDialog(props: ShiftDatesEditorProps & { name: string; onClose: () => void }) {
  const { name, dates, weekSchedule, onChangeWeekSchedule, onClose } = props
  const getChoices = useRowChoices()
  const attributes = useFormData<ShiftBatchFields | undefined>('shift_attributes')
  // Matched with `dates` by position, so both must be in form order and not in the sorted one.
  const rows = useFormData<ShiftDayValues[]>(name)
  return (
    <ChangeTimesDialog
      name={name}
      rows={dates.map((date, position) => ({ date, ...getChoices(attributes, rows[position]) }))}
      weekSchedule={weekSchedule}
      onComplete={onChangeWeekSchedule}
      onClose={onClose}
    />
  )
}

const Toolbar = styled(Flex)`
  padding: ${space(0, 3, 2)};
`
