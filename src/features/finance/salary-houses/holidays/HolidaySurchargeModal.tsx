/*
 * Shows one holiday surcharge in a form and reports the outcome through callbacks, without
 * touching the list it belongs to. The surcharge is first extended with the modes that tell which
 * kind of value it has, since the form needs these and the record doesn't hold them. On submit the
 * form data passes validation, is turned back into a plain surcharge by readEditedSurcharge and
 * goes to onSubmit.
 */
import { useMemo } from 'react'
import { setYear } from '@/core/dates/calendar'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { HolidaySurcharge } from '@/domain/records/rates'
import { DateInput } from '@/ui/dates/DateInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { SurchargeFormActions } from '../surcharges/SurchargeFormActions'
import { SurchargeRateFields, type SurchargeRateFieldsProps } from '../surcharges/SurchargeRateFields'
import { clockTime, toEndTime } from '../surcharges/surchargeRules'
import { readEditedSurcharge, readValueModes, type ValueModes } from '../surcharges/surchargeValue'
import { findHolidayProblem } from './holidayRules'

/** A new one has no date yet. */
export type HolidayDraft = Partial<HolidaySurcharge> & Pick<HolidaySurcharge, 'key'>

interface HolidaySurchargeModalProps extends Pick<SurchargeRateFieldsProps, 'allowAdditionalRates'> {
  /**
   * Its key is there from the start, also for a new one, so that the caller can find the day again
   * in its list.
   */
  surcharge: HolidayDraft
  /** Of the dates that are typed without. */
  year: number
  /**
   * Decides on the title and the actions, and puts the focus on the date, which a new day still
   * lacks.
   */
  isNew: boolean
  onSubmit: (surcharge: HolidaySurcharge) => void
  onDelete: () => void
  onClose: () => void
}

/** Edits the surcharge of one special day. */
export function HolidaySurchargeModal({
  surcharge,
  year,
  isNew,
  onSubmit,
  onDelete,
  onClose,
  allowAdditionalRates,
}: HolidaySurchargeModalProps) {
  const t = useBundleTranslator('components.salary.holiday-surcharges.modal')
  // Tied to the surcharge, so that the form gets the same initial data until another record, or a
  // changed one, is passed in.
  const initialData = useMemo(() => ({ ...surcharge, ...readValueModes(surcharge) }), [surcharge])
  const form = useForm<HolidaySurcharge & ValueModes>({
    initialData,
    customValidateCallback(data) {
      // Checks a copy with the end time converted, as midnight at the end means 24:00:00 there;
      // the form keeps what was typed. One problem is shown at a time: an empty new day first gets
      // the error about its title, and the missing date comes up once the title and the value are
      // filled in.
      const problem = findHolidayProblem({ ...data, until_time: toEndTime(data.until_time) }, data.mode)
      if (!problem) return { success: true, data }
      return { success: false, errors: { [problem.field]: [{ message: t(problem.key) }] } }
    },
    onSubmit: (data) => onSubmit(readEditedSurcharge(data)),
  })
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t(isNew ? 'title.add' : 'title.edit')}>
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            <FieldRow>
              <FormField name="date" label={t('fields.date')} autoFocus={isNew}>
                <DateInput initialDate={setYear(new Date(), year)} />
              </FormField>
              <FormField name="title" label={t('fields.title')}>
                <TextInput />
              </FormField>
            </FieldRow>
            <FieldRow>
              <FormField name="from_time" label={t('fields.from')}>
                <TimeInput transformValue={clockTime} />
              </FormField>
              <FormField name="until_time" label={t('fields.until')}>
                <TimeInput transformValue={clockTime} options={endTimeFormat} />
              </FormField>
            </FieldRow>
          </FormSection>
          <SurchargeRateFields allowAdditionalRates={allowAdditionalRates} />
          <SurchargeFormActions
            texts="components.salary.holiday-surcharges.modal"
            isNew={isNew}
            onDelete={onDelete}
          />
        </Form>
      </Window>
    </Modal>
  )
}
