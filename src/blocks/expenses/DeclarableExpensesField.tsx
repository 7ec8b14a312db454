import type { DeclarationSettings } from '@/domain/records/rates'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { DeclarableExpensesEditor, type DeclarableExpensesEditorProps } from './DeclarableExpensesEditor'

interface DeclarableExpensesFieldProps extends Pick<DeclarableExpensesEditorProps, 'context'> {
  /** Of the declaration settings in the form. */
  name: string
}

/** The expenses in the declaration settings of a form; what else these hold stays. */
export function DeclarableExpensesField({ name, context }: DeclarableExpensesFieldProps) {
  const { value: settings, onChange } = useFormControl<Partial<DeclarationSettings>>({ name })
  return (
    <DeclarableExpensesEditor
      context={context}
      value={settings?.declarable_expenses}
      onChange={(declarable_expenses) =>
        onChange({ ...settings, declarable_expenses: declarable_expenses ?? [] })
      }
    />
  )
}
