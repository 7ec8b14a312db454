/*
 * Draws one cost component as a row with a checkbox, ticked when the parent holds an expense for
 * it. Ticking and editing both go up through onChange, and the parent sends the new value back
 * down. The card itself remembers only whether the options are open, whether they ever were, and
 * the settings from before the last untick.
 */
import { useCallback, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { CostComponentType } from '@/domain/enums/costs'
import type { CostComponent, DeclarableExpense, DeclarableExpenseSettings } from '@/domain/records/rates'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { FoldingBody } from '@/ui/forms/FoldingBody'
import { toIconName } from '@/ui/icons/toIconName'
import { DeclarableExpenseOptions } from './DeclarableExpenseOptions'
import { useDeclarableExpenseMeta } from './useDeclarableExpenseMeta'

interface DeclarableExpenseCardProps {
  /** Null when it can't be declared. */
  value: DeclarableExpense | null
  costComponent: CostComponent
  /**
   * The cost component goes along because null doesn't tell the parent which expense was taken
   * away.
   */
  onChange: (expense: DeclarableExpense | null, costComponent: CostComponent) => void
}

/** One kind of expense: whether it can be declared, and how. */
export function DeclarableExpenseCard({ value, costComponent, onChange }: DeclarableExpenseCardProps) {
  const { t } = useI18n('modules.declarations.settings.declarable-expenses')
  const meta = useDeclarableExpenseMeta(costComponent, value)
  // Unticking leaves this alone, so options that were open are open again after the next tick.
  const [isOpen, setIsOpen] = useState(false)
  const open = useCallback(() => setIsOpen(true), [])
  // what is folded away again keeps what was typed wrong, and with it the form from sending that
  const [wasOpened, setWasOpened] = useState(false)
  // A ref, as it is never drawn. It lasts as long as the card is mounted.
  const earlierSettings = useRef<DeclarableExpenseSettings>({})

  // Unticking an expense with { min_value: 15 } stores those settings and sends null; the next
  // tick sends a copy of them under the component's id. An expense that was never ticked starts
  // with empty settings.
  function handleToggle() {
    if (value) earlierSettings.current = value.settings
    onChange(
      value ? null : { cost_component_id: costComponent.id, settings: { ...earlierSettings.current } },
      costComponent,
    )
  }

  const toggleOptions = {
    key: 'toggleOptions',
    label: t(isOpen ? 'hide-options' : 'show-options'),
    icon: isOpen ? 'chevron-up' : 'chevron-down',
    onAction: () => {
      setWasOpened(true)
      setIsOpen(!isOpen)
    },
  } as const

  return (
    <div role="presentation" data-row>
      <CardListItem
        title={costComponent.title}
        icon={toIconName(costComponent.icon || CostComponentType.enum[costComponent.type].icon)}
        color={value ? 'primary' : 'muted'}
        withCheckbox
        isChecked={value !== null}
        onClick={handleToggle}
        meta={meta}
        actions={value ? [toggleOptions] : []}
      />
      {value && wasOpened && (
        <FoldingBody isFolded={!isOpen} onReveal={open}>
          <DeclarableExpenseOptions
            value={value}
            costComponent={costComponent}
            onChange={(expense) => onChange(expense, costComponent)}
          />
        </FoldingBody>
      )}
    </div>
  )
}
