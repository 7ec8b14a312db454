/*
 * Edits a whole surcharge in a modal form: its title, when it applies and what it pays. The
 * surcharge is widened with value modes, which exist only in the form and say whether an amount or
 * a percentage is being filled in. On submit the data is validated first, then turned back into a
 * surcharge and given to the parent, which does the storing and the closing. A surcharge for whole
 * shifts hides its conditions in the form, skips their validation and loses them on submit.
 */
import { omit } from 'es-toolkit'
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { isSimpleSurcharge } from '@/domain/rates/surcharges/schedule'
import { surchargeLimits } from '@/domain/rates/surcharges/spans'
import type { SurchargeRule } from '@/domain/records/rates'
import type { ValidationResult } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
import { Form } from '@/ui/forms/Form'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { CheckboxList } from '@/ui/inputs/choices/CheckboxList'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TimeInput, type TimeInputProps } from '@/ui/inputs/numbers/TimeInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { useBreakpoint } from '@/ui/layout/breakpoints'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { SurchargeFormActions } from './SurchargeFormActions'
import { SurchargeRateFields, type SurchargeRateFieldsProps } from './SurchargeRateFields'
import { clockTime, findCrossedLimit, runsPastMidnight, toEndTime } from './surchargeRules'
import { hasOwnValue, readEditedSurcharge, readValueModes, type ValueModes } from './surchargeValue'
import { surchargeWeekDays } from './weekGrid'

const texts = 'components.salary.surcharges.editor-modal'

interface SurchargeEditorModalProps extends Pick<SurchargeRateFieldsProps, 'allowAdditionalRates'> {
  surcharge: SurchargeRule
  isNew: boolean
  /** What it throws shows in the window, which stays open. */
  onSubmit: (surcharge: SurchargeRule) => void
  onDelete: () => void
  onClose: () => void
}

/** One for whole shifts has none: unseen, they would still overlap those of others. */
const conditions = ['days_of_week', 'from_time', 'until_time', ...surchargeLimits] as const

/** Edits all of one surcharge. */
export function SurchargeEditorModal({
  surcharge,
  isNew,
  onSubmit,
  onDelete,
  onClose,
  allowAdditionalRates,
}: SurchargeEditorModalProps) {
  const { t } = useI18n(texts)
  // Memoized so that the form gets the same initial data on each render, until another surcharge
  // is passed in.
  const initialData = useMemo(() => ({ ...surcharge, ...readValueModes(surcharge) }), [surcharge])
  const form = useForm<SurchargeRule & ValueModes>({
    initialData,
    // The checks run in order and the first that fails is the only one reported, placed at the
    // field it is about.
    customValidateCallback(data) {
      const refuse = (field: string, key: string): ValidationResult => ({
        success: false,
        errors: { [field]: [{ message: t(key) }] },
      })
      // Spaces around the title don't count: two letters and a space are refused.
      if (data.title.trim().length < 3) return refuse('title', 'error.missing-title')
      // The end is converted only in this copy for the comparison; the data that is returned below
      // keeps what was filled in.
      const window = { ...data, until_time: toEndTime(data.until_time) }
      // Days and times of a surcharge for whole shifts are dropped on submit, so a wrong order
      // left behind in them must not block saving through a field that isn't visible.
      if (!data.is_global && runsPastMidnight(window)) return refuse('until_time', 'error.time-order')
      const crossed = data.is_global ? undefined : findCrossedLimit(data)
      if (crossed) {
        // The crossed limit is itself the name of the field that gets the error. Only the duration
        // is in hours, so it has its own text; the others are clock times.
        return refuse(
          crossed,
          crossed === 'maximum_shift_duration' ? 'error.hours-order' : 'error.limit-order',
        )
      }
      // The data is passed twice as it holds both the surcharge and the modes. The mode is also
      // the name of its field: in mode amount the error shows at amount, with the text
      // error.missing-amount.
      if (!hasOwnValue(data, data)) return refuse(data.mode, `error.missing-${data.mode}`)
      return { success: true, data }
    },
    onSubmit(data) {
      const edited = readEditedSurcharge(data)
      // The conditions are removed as keys, not set to null, and only here, so switching the
      // toggle back before saving needs no restoring by this code.
      onSubmit(edited.is_global ? omit(edited, conditions) : edited)
    },
  })
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t(isNew ? 'title.add' : 'title.edit')}>
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            <FormField name="title" info={t('info.title')} autoFocus={isNew}>
              <TextInput />
            </FormField>
          </FormSection>
          <FilterFields startsSimple={isSimpleSurcharge(surcharge)} />
          <SurchargeRateFields allowAdditionalRates={allowAdditionalRates} followsOrder />
          <SurchargeFormActions texts={texts} isNew={isNew} onDelete={onDelete} />
        </Form>
      </Window>
    </Modal>
  )
}

/** When the surcharge applies. */
function FilterFields({ startsSimple }: { startsSimple: boolean }) {
  const { t, word } = useI18n(texts)
  // Followed live, so the toggle below shows or hides the days, times and limits at once. The
  // toggle itself stays outside those conditions, or it couldn't be switched back.
  const isGlobal = useFormData<boolean | null | undefined>('is_global')
  return (
    <FormSection transparent title={t('filter')} icon="circle-dashed">
      {!isGlobal && (
        <>
          <DaysField />
          <FieldRow>
            <TimeField name="from_time" label={t('fields.from')} />
            <TimeField name="until_time" label={t('fields.until')} options={endTimeFormat} />
          </FieldRow>
        </>
      )}
      <FormSection sub collapsible startCollapsed={startsSimple} title={t('advanced.title')} icon="cogs">
        <Toggle name="is_global" label={t('is-global.label')} />
        {!isGlobal && (
          <>
            <FieldRow>
              <TimeField name="minimum_start_time" label={t('fields.minimum-start-time')} />
              <TimeField name="maximum_start_time" label={t('fields.maximum-start-time')} />
            </FieldRow>
            <FieldRow>
              <TimeField name="minimum_end_time" label={t('fields.minimum-end-time')} />
              <TimeField name="maximum_end_time" label={t('fields.maximum-end-time')} />
            </FieldRow>
            <FieldRow>
              {(['minimum', 'maximum'] as const).map((limit) => (
                <FormField
                  key={limit}
                  name={`${limit}_shift_duration`}
                  label={t(`fields.${limit}-shift-duration`)}
                  optional
                >
                  <NumberInput nullable min={0} max={1000} icon="chess-clock" endLabel={word('hours')} />
                </FormField>
              ))}
            </FieldRow>
          </>
        )}
      </FormSection>
    </FormSection>
  )
}

/** Without a chosen day the surcharge is for every day: an empty list would keep it from ever applying. */
const daysOrAll: TransformValue<number[]> = {
  // No list shows as no checked boxes, as the checkboxes need an array.
  cast: (days: number[] | null | undefined) => days ?? [],
  // Sorted into a copy, so the order of clicking doesn't matter: 3 and then 1 is stored as 1, 3.
  // Unchecking the last day stores null and not an empty list.
  uncast: (days) => (days.length ? days.toSorted((one, other) => one - other) : null),
}

function DaysField() {
  const { t } = useI18n(texts)
  const { getWeekDayName } = useLocale()
  const isPhone = useBreakpoint('Exactly', 'sm')
  // A stored empty list looks the same as null in the checkboxes, yet means the opposite: never
  // instead of every day. Only this info text tells them apart, until a change writes the list
  // anew.
  const isNever = useFormData<number[] | null | undefined>('days_of_week')?.length === 0
  return (
    <FormField
      name="days_of_week"
      label={t('fields.days')}
      info={t(isNever ? 'info.never' : 'info.days')}
      optional
    >
      <CheckboxList
        grid={isPhone ? 2 : 3}
        transformValue={daysOrAll}
        options={surchargeWeekDays.map((day) => ({ value: day as number, label: getWeekDayName(day) }))}
      />
    </FormField>
  )
}

/**
 * Each time goes through the same clockTime transform and may be left empty; only the end of the
 * window passes options, for its own input format.
 */
const TimeField = ({
  options,
  ...field
}: { name: string; label: string } & Pick<TimeInputProps, 'options'>) => (
  <FormField {...field} optional>
    <TimeInput nullable transformValue={clockTime} options={options} />
  </FormField>
)
