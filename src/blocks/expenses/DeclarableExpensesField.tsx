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
  /** What ticks have made of nothing; others may be set from elsewhere meanwhile. */
  const [tickedOnly, setTickedOnly] = useState<Partial<DeclarationSettings>>()

  function handleChange(expenses: DeclarableExpense[] | null) {
    const startedWithNone = !settings || settings === tickedOnly
    // an empty list rules out what is agreed elsewhere too, which nobody means by taking back a tick
    if (startedWithNone && !expenses?.length) return onChange(null)
    const next = { ...settings, declarable_expenses: expenses ?? [] }
    if (startedWithNone) setTickedOnly(next)
    onChange(next)
  }

  return (
    <DeclarableExpensesEditor
      context={context}
      value={settings?.declarable_expenses}
      onChange={handleChange}
    />
  )
}
