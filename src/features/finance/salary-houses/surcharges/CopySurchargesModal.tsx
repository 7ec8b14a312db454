/*
 * Lets the user pick a version of another salary house and puts a copy of its surcharges in place
 * of those in the surrounding form control. The modal runs a small form of its own with one field,
 * the chosen source, while the control's value and onChange come in through the props. The options
 * carry the surcharges themselves, so submitting only has to find the chosen option, hand over a
 * clone and close. Nothing is merged: what the control held is replaced, which the intro warns
 * about when there is something to lose.
 */
import { sortBy } from 'es-toolkit/array'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useValidityPeriodLabel } from '@/domain/finance/useValidityPeriodLabel'
import { formatClock } from '@/domain/rates/surcharges/schedule'
import type { SalaryHouse, SurchargeRule } from '@/domain/records/rates'
import { useForm } from '@/ui/forms/engine/useForm'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Select } from '@/ui/select/Select'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

const texts = 'components.salary.surcharges.copy'

interface CopySurchargesModalProps extends FormControlProps<SurchargeRule[]> {
  /** Its own versions aren't offered; absent for a new one. */
  currentSalaryHouse?: SalaryHouse
  onClose: () => void
}

/** Replaces the surcharges of a version by those of another salary house. */
export function CopySurchargesModal({
  currentSalaryHouse,
  onClose,
  ...controlProps
}: CopySurchargesModalProps) {
  const t = useBundleTranslator(texts)
  const { value, onChange } = useFormControl<SurchargeRule[]>(controlProps)
  const sources = useSources(currentSalaryHouse)
  const form = useForm<{ source?: string }>({
    onSubmit({ source }) {
      // The form holds only the option's value, so the surcharges are looked up again; without a
      // match nothing changes and the modal stays open.
      const found = sources.find((each) => each.value === source)
      if (!found) return
      // Cloned, so that later edits in this form can't reach into the records of the house they
      // came from.
      onChange(structuredClone(found.surcharges))
      onClose()
    },
  })
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')} icon="copy">
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            <Markdown source={t('intro')} />
            {Boolean(value?.length) && <Markdown source={t('will-overwrite')} />}
            <FormField name="source" label={t('source')}>
              <Select options={sources} />
            </FormField>
          </FormSection>
          <CopyButton />
        </Form>
      </Window>
    </Modal>
  )
}

function CopyButton() {
  const t = useBundleTranslator(texts)
  // Read from the form's data, which is why this is a component inside the form: the button stays
  // disabled until a source is chosen.
  const source = useFormData<string | undefined>('source')
  return <FormActions submit={{ icon: 'copy', label: t('submit'), disabled: !source }} />
}

/** Every version of another house that has surcharges. */
function useSources(currentSalaryHouse: SalaryHouse | undefined) {
  const salaryHouses = useSyncResource('salaryHouses')
  const describePeriod = useValidityPeriodLabel()
  const { getWeekDayName } = useLocale()

  const describe = ({ title, days_of_week, from_time, until_time }: SurchargeRule) => {
    // Without days or one of both times there is no span to write, so the title has to do.
    if (!days_of_week || !from_time || !until_time) return title
    const days = days_of_week.map((day) => getWeekDayName(day, true)).join(', ')
    return `${formatClock(from_time)} - ${formatClock(until_time)} (${days})`
  }

  return salaryHouses
    .filter(({ id }) => id !== currentSalaryHouse?.id)
    .flatMap(({ id, title, versions }) =>
      versions.flatMap(({ valid_from, valid_through, surcharges }, index) => {
        // An empty list makes flatMap skip the version, so copying can't be used to clear the
        // surcharges.
        if (!surcharges?.length) return []
        // The index tells versions of one house apart: two versions of house 7 become 7:0 and 7:1.
        // The period is added to the label only when there is more than one.
        return {
          value: `${id}:${index}`,
          label: versions.length > 1 ? `${title} (${describePeriod(valid_from, valid_through)})` : title,
          icon: modelIcons.salaryHouse.icon,
          meta: sortBy(surcharges, [sortText]).map((surcharge) => ({
            key: surcharge.key,
            label: describe(surcharge),
          })),
          stacksMeta: true,
          surcharges,
        }
      }),
    )
}

/**
 * Sorts as text, by days first and then by start: days 1 and 2 give a key that begins with 12-,
 * and a surcharge without either gives a lone dash, which comes before any digit.
 */
const sortText = ({ days_of_week, from_time }: SurchargeRule): string =>
  `${days_of_week?.join('') ?? ''}-${from_time ?? ''}`
