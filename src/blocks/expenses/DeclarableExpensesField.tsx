import { useState } from 'react'
import type { DeclarableExpense, DeclarationSettings } from '@/domain/records/rates'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { DeclarableExpensesEditor, type DeclarableExpensesEditorProps } from './DeclarableExpensesEditor'

interface DeclarableExpensesFieldProps extends Pick<DeclarableExpensesEditorProps, 'context'> {
  /** Of the declaration settings in the form. */
  name: string
}

/** The expenses in the declaration settings of a form; what else these hold stays. */
export function DeclarableExpensesField({ name, context }: DeclarableExpensesFieldProps) {
  const { value: settings, onChange } = useFormControl<Partial<DeclarationSettings> | null>({ name })
  const [startedWithNone, setStartedWithNone] = useState(false)

  function handleChange(expenses: DeclarableExpense[] | null) {
    // an empty list rules out what is agreed elsewhere too, which nobody means by taking back a tick
    if (startedWithNone && !expenses?.length) return onChange(null)
    if (!settings) setStartedWithNone(true)
    onChange({ ...settings, declarable_expenses: expenses ?? [] })
  }

  return (
    <DeclarableExpensesEditor
      context={context}
      value={settings?.declarable_expenses}
      onChange={handleChange}
    />
  )
}
