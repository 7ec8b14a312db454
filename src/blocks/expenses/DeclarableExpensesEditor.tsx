/*
 * Shows a card for each cost component that is an expense, ticked when the list has an entry for
 * it. The components lead: they give the order of the cards, and a change writes the whole list
 * anew in that order. Without such components a notice takes the place of the cards.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { isExpenseComponent } from '@/domain/enums/costs'
import type { CostComponent, DeclarableExpense } from '@/domain/records/rates'
import { CardList } from '@/shell/dataviews/list/CardList'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { NothingYetNotice } from '../settings/NothingYetNotice'
import { DeclarableExpenseCard } from './DeclarableExpenseCard'

export interface DeclarableExpensesEditorProps extends FormControlProps<DeclarableExpense[]> {
  /** The kind of record that the expenses belong to. */
  context: 'Placement' | 'ClientRateAgreement' | 'MarginFormula'
}

/** Which expenses workers may declare, and within which bounds. */
export function DeclarableExpensesEditor({ context, ...props }: DeclarableExpensesEditorProps) {
  const { t } = useI18n('modules.declarations.settings.declarable-expenses')
  const ofComponents = useBundleTranslator('settings.cost-components')
  const { value: expenses, onChange } = useFormControl(props)
  const components = useSyncResource('costComponents').filter(isExpenseComponent)
  // Null is what the card reads as unticked, so a list that isn't there yet leaves all cards
  // unticked.
  const findExpense = ({ id }: CostComponent) =>
    expenses?.find(({ cost_component_id }) => cost_component_id === id) ?? null

  // A null becomes an empty array, which flatMap drops. With components 7, 4 and 9 and entries for
  // 9 and 1, ticking 4 gives 4 and 9: 7 has no entry, and 1 falls out because it isn't among the
  // components shown.
  const handleChange = (changed: DeclarableExpense | null, { id }: CostComponent) =>
    onChange(
      components.flatMap((component) => (component.id === id ? changed : findExpense(component)) ?? []),
    )

  return (
    <div>
      <Markdown source={t(`intro.${context}`)} />
      {components.length > 0 ? (
        <CardList margin={[1, 0]}>
          {components.map((component) => (
            <DeclarableExpenseCard
              key={component.id}
              costComponent={component}
              value={findExpense(component)}
              onChange={handleChange}
            />
          ))}
        </CardList>
      ) : (
        <NothingYetNotice
          resource="costComponents"
          message={ofComponents('no-expenses')}
          label={ofComponents('add')}
          margin={[1, 0]}
        />
      )}
    </div>
  )
}
