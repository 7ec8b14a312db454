/*
 * Fills a year with surcharges for the public holidays that are ticked, all with the same times
 * and value. The form starts from what the year already has, or else from the choice that was
 * stored last. One function, generate, turns the form data into surcharges, and validation, the
 * notice about changed days and the submit all go through it, so what is announced is what gets
 * made. Submitting first stores the chosen holiday keys for the next time and then hands the
 * result to onGenerate, which does the merging.
 */
import { pick, uniq } from 'es-toolkit'
import { useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { type PublicHoliday, usePublicHolidays } from '@/domain/finance/publicHolidays'
import type { HolidaySurcharge } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { CheckboxList } from '@/ui/inputs/choices/CheckboxList'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { useBreakpoint } from '@/ui/layout/breakpoints'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Text } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { SurchargeRateFields, type SurchargeRateFieldsProps } from '../surcharges/SurchargeRateFields'
import { clockTime, toEndTime } from '../surcharges/surchargeRules'
import { keepChosenValues, readValueModes, type ValueModes } from '../surcharges/surchargeValue'
import {
  findHolidayProblem,
  generateHolidays,
  listChangedHolidays,
  listDroppedHolidays,
  sharedFields,
} from './holidayRules'

/**
 * A surcharge without what differs from day to day; the form fills this part once and each
 * generated day gets a copy.
 */
type SharedFields = Omit<HolidaySurcharge, 'key' | 'date' | 'title'>

/**
 * The modes say which kind of value is being filled in. Together with dates and replace they exist
 * in the form alone and must be taken off before the rest becomes a surcharge.
 */
interface GeneratorFields extends SharedFields, ValueModes {
  dates: ApiDate[]
  replace: boolean
}

interface HolidayGeneratorModalProps extends Pick<SurchargeRateFieldsProps, 'allowAdditionalRates'> {
  year: number
  /** Those of the year, by date. */
  existingHolidays: readonly HolidaySurcharge[]
  /** With `replace` the other days of the year go. */
  onGenerate: (year: number, holidays: HolidaySurcharge[], replace: boolean) => void
  onClose: () => void
}

/** Makes the surcharges of a year's public holidays at once, all alike. */
export function HolidayGeneratorModal({
  year,
  existingHolidays,
  onGenerate,
  onClose,
  allowAdditionalRates,
}: HolidayGeneratorModalProps) {
  const t = useBundleTranslator('modules.salary-houses.holidays.generator')
  const errorText = useBundleTranslator('components.salary.holiday-surcharges.modal')
  const { formatDate } = useLocale()
  const isPhone = useBreakpoint('Exactly', 'sm')
  const publicHolidays = usePublicHolidays(year)
  // Worked out once, when the window opens. Later changes to the existing days don't overwrite
  // what the user has filled in, though the notice below does compare with them.
  const [initialData] = useState(() => buildInitialData(existingHolidays, publicHolidays))
  const form = useForm<GeneratorFields>({
    initialData,
    customValidateCallback(data) {
      // The days share their times and value, so checking the first one is enough for these.
      // Without chosen dates nothing is generated, holiday is undefined and the form passes.
      const [holiday] = generate(data)
      const problem = holiday && findHolidayProblem(holiday, data.mode)
      if (!problem) return { success: true, data }
      return { success: false, errors: { [problem.field]: [{ message: errorText(problem.key) }] } }
    },
    onSubmit(data) {
      // Keys are stored instead of dates because a date belongs to one year: choosing 2026-01-01
      // stores the key of New Year's Day, which ticks 2027-01-01 when the window is opened for
      // 2027.
      const chosen = publicHolidays.filter(({ date }) => data.dates.includes(date))
      writeStored(
        storageKey,
        chosen.map(({ key }) => key),
      )
      onGenerate(year, generate(data), data.replace)
    },
  })

  // Taking replace and the modes out by name keeps them from ending up in the surcharges through
  // the rest of the fields.
  function generate({ dates, replace: _, mode, on_call_mode, ...fields }: GeneratorFields) {
    // The end time is converted before the time check sees it. The untouched default of 00:00:00
    // until 00:00:00 becomes 00:00:00 until 24:00:00, the whole day.
    const surcharge = {
      ...keepChosenValues(fields, { mode, on_call_mode }),
      until_time: toEndTime(fields.until_time),
    }
    return generateHolidays({ dates, publicHolidays, existingHolidays, surcharge })
  }

  // The date is the value, so the form's dates can be compared directly with those of the existing
  // and the public holidays.
  const options = publicHolidays.map(({ date, name }) => ({
    value: date,
    label: (
      <span>
        <Text bold>{name}</Text>
        <br />
        {formatDate(date, { long: true })}
      </span>
    ),
  }))
  return (
    <Modal onClose={onClose}>
      <Window size="lg" title={t('title', { year })} icon="calendar-circle-plus">
        <Form form={form} hideDebugSection>
          <FormSection transparent title={t('select-holidays')} icon="balloon">
            <FormField name="dates" label={t('select-holidays')} hideLabel>
              <CheckboxList grid={isPhone ? 1 : 2} options={options} />
            </FormField>
            <FieldRow>
              <FormField name="from_time">
                <TimeInput transformValue={clockTime} />
              </FormField>
              <FormField name="until_time">
                <TimeInput transformValue={clockTime} options={endTimeFormat} />
              </FormField>
            </FieldRow>
            {existingHolidays.length > 0 && (
              <Toggle name="replace" label={t('replace-existing', { year })} labelIcon="eraser" />
            )}
          </FormSection>
          <SurchargeRateFields allowAdditionalRates={allowAdditionalRates} />
          <ChangedDaysNotice existingHolidays={existingHolidays} generate={generate} />
          <GenerateButton year={year} />
        </Form>
      </Window>
    </Modal>
  )
}

/**
 * Takes generate from the modal, so that the notice compares the same days that a submit would
 * hand over.
 */
interface ChangedDaysNoticeProps extends Pick<HolidayGeneratorModalProps, 'existingHolidays'> {
  generate: (data: GeneratorFields) => HolidaySurcharge[]
}

/**
 * Days that are there already are chosen from the start, also when theirs is another surcharge; the agency's own
 * days can't be chosen.
 */
function ChangedDaysNotice({ existingHolidays, generate }: ChangedDaysNoticeProps) {
  const t = useBundleTranslator('modules.salary-houses.holidays.generator')
  // Read without a field name this is the data of the whole form, so the notice follows each edit
  // before anything is submitted.
  const data = useFormData<GeneratorFields>()
  const generated = generate(data)
  // The first key depends on the toggle and picks the text. Say the year has 25 December at 150%
  // and a day of its own on 1 June. Generating just 25 December at 200% with replace on puts the
  // first under replace and the second under drop; with replace off, 25 December stands under add
  // and nothing is dropped.
  const changes = {
    [data.replace ? 'replace' : 'add']: listChangedHolidays(existingHolidays, generated),
    drop: data.replace ? listDroppedHolidays(existingHolidays, generated) : [],
  }
  return Object.entries(changes).map(
    ([key, holidays]) =>
      holidays.length > 0 && (
        <InfoMessage
          key={key}
          iconColor="warning"
          message={t(`changes.${key}`, { days: holidays.map(({ title }) => title).join(', ') })}
          padding={[0, 3]}
        />
      ),
  )
}

/**
 * A component of its own because the modal renders the Form itself: the live value of replace is
 * read from inside it.
 */
function GenerateButton({ year }: { year: number }) {
  const t = useBundleTranslator('modules.salary-houses.holidays.generator')
  const replace = useFormData<boolean>('replace')
  return (
    <FormActions
      submit={{ icon: 'calendar-circle-plus', label: t(`submit.${replace ? 'replace' : 'add'}`, { year }) }}
    />
  )
}

/**
 * Written on submit and read by buildInitialData; another name would lose the choices that users
 * have stored.
 */
const storageKey = 'defaultHolidays'

/**
 * The choice for those who have none stored yet. These are matched with the keys of the public
 * holidays, not with their names, and a key that the year doesn't have simply ticks nothing.
 */
const usualHolidays: readonly string[] = [
  'nieuwjaar',
  'eerste-paasdag',
  'tweede-paasdag',
  'koningsdag',
  'hemelvaartdag',
  'eerste-pinksterdag',
  'tweede-pinksterdag',
  'eerste-kerstdag',
  'tweede-kerstdag',
]

/**
 * Stored data can have any shape, so it is checked before use. An empty list passes as well, and
 * so counts as a choice.
 */
const isKeyList = (value: unknown): value is string[] =>
  Array.isArray(value) && value.every((key) => typeof key === 'string')

/** As the year has it already, else the days that were chosen last. */
function buildInitialData(
  existingHolidays: readonly HolidaySurcharge[],
  publicHolidays: readonly PublicHoliday[],
): Partial<GeneratorFields> {
  // One day stands for all: its times and value fill the form, and days that differ from it turn
  // up in the notice.
  const [first] = existingHolidays
  // A date can have several surcharges, hence uniq. Dates without a public holiday must go: they
  // have no checkbox to untick, and generateHolidays would still make them, since it looks among
  // the existing days first.
  const dates = uniq(existingHolidays.map(({ date }) => date)).filter((date) =>
    publicHolidays.some((day) => day.date === date),
  )
  const lastChosen = readStored(storageKey, isKeyList) ?? usualHolidays
  // A year with nothing but days of its own takes their times and value, but the ticks of the last
  // choice. Replace also starts as true when the year is empty and its toggle is hidden; there is
  // nothing to remove then.
  return {
    ...(first ? pick(first, sharedFields) : { from_time: '00:00:00', until_time: '00:00:00' }),
    ...readValueModes(first ?? {}),
    dates: dates.length
      ? dates
      : publicHolidays.filter(({ key }) => lastChosen.includes(key)).map(({ date }) => date),
    replace: true,
  }
}
