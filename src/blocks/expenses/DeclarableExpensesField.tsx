import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { DeclarableExpense, DeclarationSettings } from '@/domain/records/rates'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { Callout } from '@/ui/primitives/notices/Callout'
import { DeclarableExpensesEditor, type DeclarableExpensesEditorProps } from './DeclarableExpensesEditor'

interface DeclarableExpensesFieldProps extends Pick<DeclarableExpensesEditorProps, 'context'> {
  /** Of the declaration settings in the form. */
  name: string
}

/** The expenses in the declaration settings of a form; what else these hold stays. */
export function DeclarableExpensesField({ name, context }: DeclarableExpensesFieldProps) {
  const t = useBundleTranslator('modules.declarations.settings.declarable-expenses.none')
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

  // without any tick, this looks like a placement that follows what is agreed elsewhere
  const rulesOutAll = context === 'Placement' && settings?.declarable_expenses?.length === 0
  return (
    <>
      <DeclarableExpensesEditor
        context={context}
        value={settings?.declarable_expenses}
        onChange={handleChange}
      />
      {rulesOutAll && (
        <Callout
          icon="info-circle"
          message={t('message')}
          actions={[{ key: 'follow', icon: 'undo', label: t('follow'), onAction: () => onChange(null) }]}
        />
      )}
    </>
  )
}
