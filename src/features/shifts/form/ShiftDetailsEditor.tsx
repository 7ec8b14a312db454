/*
 * Renders one row of a shift form, for a new shift when `shift` is absent and otherwise for a
 * stored one. The values live in the enclosing form under the row's name, so inputs, labels and
 * dialogs share them through field names such as "shifts.3.comments" and not through props. Hooks
 * build what surrounds the inputs: people and place, status and hours, and the row's actions. Some
 * inputs wait until the location, role or flow configuration is known, and the optional callbacks
 * decide which buttons appear.
 */
import { memo, useRef, useState } from 'react'
import { formatHours } from '@/core/dates/format'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModel } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { ShiftStatus } from '@/domain/enums/shifts'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Location } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { maxWorkersPerScheduleDay } from '@/domain/weekSchedule/schedule'
import type { Action } from '@/ui/actions/action'
import { Button } from '@/ui/buttons/Button'
import { CommentsButton } from '@/ui/forms/CommentsButton'
import { EditorRow, EditorRowFields } from '@/ui/forms/EditorRow'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { modelIcons } from '@/ui/icons/modelIcons'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineFieldGroup } from '@/ui/inputs/InlineField'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { findControl } from '@/ui/overlays/focusable'
import { DuplicateShiftButton } from './DuplicateShiftButton'
import { OnCallFields } from './OnCallFields'
import { RepeatShiftDialog } from './RepeatShiftDialog'
import { getRowHours } from './rowHours'
import { ShiftCommentsDialog } from './ShiftCommentsDialog'
import { ShiftRatesEditor } from './ShiftRatesEditor'
import { ShiftTypeField } from './ShiftTypeField'
import { TimesField } from './TimesField'
import { useFormValuesByName } from './useFormValuesByName'
import type { RepeatableShiftFields } from './useRepeatableShiftFields'
import { useShiftDetailsEditorShiftData, useShiftParties } from './useShiftDetailsEditorShiftData'

const texts = 'components.create-shifts.details'

export interface ShiftDetailsEditorProps {
  date: ApiDate
  /** Where the row stands in the form: "shifts.3". */
  name: string
  /** The one that is edited. */
  shift?: Shift
  isDuplicate?: boolean
  showLocation?: boolean
  showWorker?: boolean
  showRates?: boolean
  onDelete?: (date: ApiDate) => void
  onDuplicate?: (date: ApiDate, fields: RepeatableShiftFields) => void
  onRepeat?: (fields: RepeatableShiftFields, dates: ApiDate[]) => void
}

/** A row of a shift form: the times, people and prices of one date or one shift. */
export const ShiftDetailsEditor = memo(function ShiftDetailsEditor(props: ShiftDetailsEditorProps) {
  const { date, name, shift, isDuplicate, showRates = false, onDuplicate, onRepeat } = props
  const word = useBundleTranslator('words')
  const { location, role, flowConfiguration } = useShiftParties(shift)
  // Holds the element around the inputs, in which the edit action looks for a control to focus. It
  // is read inside the callback because it is still null during the first render.
  const fields = useRef<HTMLDivElement>(null)
  // The shift type and the rates wait for all three. The on-call fields need the flow
  // configuration alone, so they can be there while the location or role is still missing.
  const hasParties = Boolean(location && role && flowConfiguration)
  return (
    <EditorRow
      name={name}
      date={date}
      isDuplicate={isDuplicate}
      meta={useRowMeta(props, location, role)}
      labels={useRowLabels(props)}
      actions={useRowActions(props, () => fields.current && findControl(fields.current)?.focus())}
    >
      <EditorRowFields ref={fields}>
        <InlineFieldGroup>
          {hasParties && <ShiftTypeField date={date} name={name} shift={shift} />}
          <TimesField name={name} />
          {flowConfiguration && (
            <OnCallFields
              name={name}
              date={date}
              allowed={flowConfiguration.settings?.allowedOnCallShiftTypes ?? []}
            />
          )}
          <FormInlineField name={`${name}.minutes_breaktime`} label={word('breaktime')} {...breaktimeIcon}>
            <BreaktimeInput hideIcon />
          </FormInlineField>
          {(!shift || shift.status === 'Open') && (
            <NumberOfWorkersField name={`${name}.number_of_workers`} asked={shift?.number_of_workers} />
          )}
        </InlineFieldGroup>
        <CommentsButton
          name={`${name}.comments`}
          texts={texts}
          renderDialog={(close) => (
            <ShiftCommentsDialog name={`${name}.comments`} date={date} onClose={close} />
          )}
        />
        {showRates && hasParties && <RowRates name={name} shift={shift} />}
        {onDuplicate && <DuplicateShiftButton name={name} date={date} onDuplicate={onDuplicate} />}
        {onRepeat && <RepeatButton name={name} date={date} onRepeat={onRepeat} />}
      </EditorRowFields>
    </EditorRow>
  )
})

/**
 * Renamed once for the module, since the inline field takes the colour as `iconColor`; the object
 * can then be spread into it.
 */
const { icon, color: iconColor } = modelIcons.breaktime
const breaktimeIcon = { icon, iconColor }

/** Whose shift it is, and where. */
function useRowMeta(
  { shift, showWorker, showLocation }: ShiftDetailsEditorProps,
  location: Location | null,
  role: Role | null,
) {
  const worker = useSyncModel('workers', shift?.worker_id)
  const nameOf = useNameOfWorker()
  const titleOf = useTitleOfRole()
  // Entries whose condition fails drop out and the others keep this order. With `showLocation` the
  // location has an entry even when it is null, so its title function must cope with that; the
  // role has one only when it is known.
  return compact([
    showWorker && worker && { key: 'worker', icon: modelIcons.worker.icon, label: nameOf(worker) },
    showLocation && {
      key: 'location',
      icon: modelIcons.location.icon,
      label: getLocationTitle(location),
    },
    // places often need several roles at the same time
    showLocation && role && { key: 'role', icon: modelIcons.role.icon, label: titleOf(role) },
  ])
}

function useRowLabels({ date, name, shift }: ShiftDetailsEditorProps) {
  const translate = useTranslateEnum()
  // Full paths such as "shifts.3.start_time". The hours thus come from what the form holds at the
  // moment, not from the stored shift, and change while someone types.
  const times = useFormValuesByName<Parameters<typeof getRowHours>[1]>(
    ['start_time', 'end_time', 'minutes_breaktime'].map((field) => `${name}.${field}`),
  )
  // The places label is a hook, so it is called at every render, whether or not there is a shift.
  // It gives false when there is nothing to tell, and the entry drops out.
  return compact([
    shift && {
      key: 'status',
      ...ShiftStatus.enum[shift.status],
      label: translate(ShiftStatus, shift.status),
    },
    usePlacesLabel({ name, shift }),
    { key: 'hours', icon: 'clock' as const, label: formatHours(getRowHours(date, times)) },
  ])
}

/** Who typed how many people are needed doesn't see that one of them was booked meanwhile. */
function usePlacesLabel({ name, shift }: Pick<ShiftDetailsEditorProps, 'name' | 'shift'>) {
  const { t } = useI18n(texts)
  // Infinity stands for no known number: the shift is absent, isn't open, or has a number of null
  // or 0. Infinity is never less than the number at first, so such a shift gives no warning.
  const needed = (shift?.status === 'Open' && shift.number_of_workers) || Number.POSITIVE_INFINITY
  // Kept from the first render, with no setter, as the number to compare with. If it was 3 and the
  // stored shift now needs 2, a field that still says 3 gets the warning and one that says 2
  // doesn't. At the first render both numbers are equal, so a row never opens with the warning.
  const [neededAtFirst] = useState(needed)
  const [typed] = useFieldValue<number | null | undefined>(`${name}.number_of_workers`)
  return (
    needed < neededAtFirst &&
    typed !== needed && {
      key: 'places',
      icon: 'exclamation-triangle' as const,
      color: 'warning' as const,
      label: t('still-needed', { needed }),
    }
  )
}

/**
 * Editing is a matter of focus: `onEdit` comes from the row, which moves the focus into its
 * inputs. Deleting is offered only if the parent passed a handler.
 */
function useRowActions({ date, onDelete }: ShiftDetailsEditorProps, onEdit: () => void): Action[] {
  const word = useBundleTranslator('words')
  return compact([
    { key: 'edit', icon: 'pencil', variant: 'secondary', title: word('edit'), onAction: onEdit },
    onDelete && {
      key: 'delete',
      icon: 'trash',
      variant: 'danger',
      title: word('delete'),
      // Passes the date alone. A parent with several rows of the same date has to add what tells
      // them apart, as DateRow does with the position.
      onAction: () => onDelete(date),
    },
  ])
}

/**
 * A message key named after texts, used here for a number that is absent.
 */
const missingNumber: ValidationMessageKey = '@too_small.string'

/** A shift that already asks for more, as imported ones may, can ask for a few less. */
function NumberOfWorkersField({ name, asked }: { name: string; asked?: number | null }) {
  // The upper limit follows `asked`, the stored number, and not this count, so typing a lower
  // number doesn't bring the limit down. If a schedule day allowed 20, a shift that asks for 35
  // could have up to 35, and one without a stored number up to 20.
  const [count] = useFieldValue<number | null | undefined>(name)
  // Only null counts as missing. An undefined count, as in a row that has no such value, raises no
  // problem.
  useFieldProblem(useFieldName(name), count === null ? missingNumber : undefined)
  return (
    <FormInlineField name={name} icon={modelIcons.numberOfWorkers.icon}>
      <NumberInput min={1} max={Math.max(maxWorkersPerScheduleDay, asked ?? 0)} precision={0} />
    </FormInlineField>
  )
}

/** Apart from the row: prices follow nearly every field of it. */
const RowRates = ({ name, shift }: Pick<ShiftDetailsEditorProps, 'name' | 'shift'>) => (
  <ShiftRatesEditor name={name} shift={shift} shiftData={useShiftDetailsEditorShiftData({ name, shift })} />
)

function RepeatButton({
  name,
  date,
  onRepeat,
}: Pick<ShiftDetailsEditorProps, 'name' | 'date'> & Required<Pick<ShiftDetailsEditorProps, 'onRepeat'>>) {
  const { t } = useI18n(texts)
  // The dialog is mounted only while this is true, so whatever state it holds starts anew each
  // time it is opened.
  const [isOpen, setIsOpen] = useState(false)

  // Takes the same arguments as `onRepeat` and passes them on unchanged before closing. Cancelling
  // closes the dialog without calling the parent.
  function handleRepeat(...copies: Parameters<typeof onRepeat>) {
    onRepeat(...copies)
    setIsOpen(false)
  }

  return (
    <>
      <Button
        size="small"
        transparent
        variant="muted"
        icon="repeat"
        label={t('repeat')}
        onClick={() => setIsOpen(true)}
      />
      {isOpen && (
        <RepeatShiftDialog
          name={name}
          date={date}
          onRepeat={handleRepeat}
          onCancel={() => setIsOpen(false)}
        />
      )}
    </>
  )
}
