/*
 * Asks for one amount and writes it into every given row of the form around the dialog. The dialog
 * holds a small form of its own for the kind of rate and the amount; submitting it hands both to
 * the function from `useRateChange`. That function works out the linked fields per row and
 * registers them in the outer form in one go, after which the dialog closes.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { linkClientRate, linkWorkerRate } from '@/domain/rates/shift/shiftRateFields'
import { findById } from '@/domain/rates/worker/agreements'
import type { ApiDate, Money, RecordId } from '@/domain/records/values'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useWatchFields } from '@/ui/forms/engine/formValues'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { RadioGroup } from '@/ui/inputs/choices/RadioGroup'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

const texts = 'components.create-shifts.details.change-rate'

type RateName = 'worker_rate' | 'client_rate'

/**
 * The amount is null until one is typed, and the submit button stays disabled as long as it is
 * empty or 0.
 */
interface RateChange {
  type: RateName
  amount: Money | null
}

interface ChangeShiftRatesDialogProps {
  /** With the place of each in the form. */
  rows: readonly { date: ApiDate; name: string }[]
  onClose: () => void
}

/** Sets one rate on all rows; where the two are linked the other follows. */
export function ChangeShiftRatesDialog({ rows, onClose }: ChangeShiftRatesDialogProps) {
  const t = useBundleTranslator(texts)
  // Anyone who isn't staff gets no radio buttons and stays with the client rate that the form
  // starts from.
  const isStaff = isStaffUser(useAuthContext()?.user)
  // Called here, outside the `Form` rendered below, so that the enclosing form is the one with the
  // rows and not the dialog's own.
  const changeRates = useRateChange(rows.map(({ name }) => name))
  const form = useForm<RateChange>({
    initialData: { type: isStaff ? 'worker_rate' : 'client_rate', amount: null },
    // With null or 0 nothing is written and the window stays open.
    onSubmit({ type, amount }) {
      if (!amount) return
      changeRates(type, amount)
      onClose()
    },
  })
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')} icon="coins">
        <Form form={form} hideDebugSection>
          <RateChangeFields canChoose={isStaff} />
        </Form>
      </Window>
    </Modal>
  )
}

/** What workers get is for staff to know. */
function RateChangeFields({ canChoose }: { canChoose: boolean }) {
  const { t, word } = useI18n(texts)
  // Reads the dialog's own form, as this component is rendered inside it; the label and the button
  // follow the chosen type.
  const { type, amount } = useFormData<RateChange>()
  return (
    <>
      <FormSection transparent>
        <Markdown source={t('intro')} />
        {canChoose && (
          <RadioGroup<RateName>
            name="type"
            horizontal
            options={[
              { value: 'worker_rate', label: word('worker_rate'), icon: modelIcons.worker.icon },
              { value: 'client_rate', label: word('client_rate'), icon: modelIcons.client.icon },
            ]}
          />
        )}
        <FormField name="amount" label={word(type)}>
          <CurrencyInput min={0} />
        </FormField>
      </FormSection>
      <FormActions submit={{ label: t('submit', { type: word(type) }), disabled: !amount }} />
    </>
  )
}

/** Gives a function that writes a rate into all rows at once, with what follows from it in each. */
function useRateChange(names: readonly string[]): (type: RateName, amount: Money) => void {
  const { register } = useEnclosingForm('ChangeShiftRatesDialog')
  // The ids come in the order of `names`, so the index of a row finds its formula below.
  const formulaIds = useWatchFields<RecordId | null>(names.map((name) => `${name}.margin_formula_id`))
  // clients don't hold these
  const marginFormulas = useOptionalSyncResource('marginFormulas')
  const costComponents = useOptionalSyncResource('costComponents')
  const link = { worker_rate: linkWorkerRate, client_rate: linkClientRate }
  return (type, amount) => {
    // Each row is linked by itself, because its margin formula may differ from that of the next.
    // For the row `shifts.1`, a returned field `client_rate` becomes the path
    // `shifts.1.client_rate`.
    const fields = names.flatMap((name, index) => {
      const marginFormula = findById(marginFormulas, formulaIds[index])
      const rates = link[type](amount, { marginFormula, resources: { costComponents } })
      return Object.entries(rates).map(([field, value]) => [`${name}.${field}`, value] as const)
    })
    // Paths and values go in as two lists that must keep the same order and length, hence both are
    // taken from `fields`.
    register(
      fields.map(([path]) => path),
      fields.map(([, value]) => value),
    )
  }
}
