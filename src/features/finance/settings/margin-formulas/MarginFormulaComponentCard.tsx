/*
 * Shows one cost component as a card that switches its step in the formula on or off. The parent
 * owns the entry: the card reports a whole new entry, or null when the step goes. A margin that is
 * switched on also shows fields for its value and VAT rate, whose partial changes are merged into
 * the entry before they go up. The card itself remembers only the last entry that was switched
 * off.
 */
import styled from '@emotion/styled'
import { type MouseEvent, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { CostComponentType } from '@/domain/enums/costs'
import { VatRate } from '@/domain/finance/enums'
import { isMediationOrCostsComponent, isSalaryComponentType } from '@/domain/rates/client/components'
import type { MarginFormulaSourceRate } from '@/domain/records/enumKeys'
import type { ClientRateComponent, CostComponent } from '@/domain/records/rates'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { toIconName } from '@/ui/icons/toIconName'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { space } from '@/ui/theme/styles'

interface MarginFormulaComponentCardProps {
  /** Of the component, for the list that the card is moved in. */
  id: number
  component: CostComponent
  /** Null when the formula leaves it out. */
  value: ClientRateComponent | null
  /**
   * Gets the complete entry and not just what changed; null takes the step out.
   */
  onChange: (component: CostComponent, entry: ClientRateComponent | null) => void
  sourceRate?: MarginFormulaSourceRate
}

/** One step of a margin formula; the base salary is always part of it. */
export function MarginFormulaComponentCard(props: MarginFormulaComponentCardProps) {
  const { component, value, onChange, sourceRate = 'WorkerRate' } = props
  const { t } = useI18n('modules.margin-formulas.mediation')
  // Nothing on screen depends on it, so a ref will do. It lasts as long as the card is mounted.
  const earlierEntry = useRef<ClientRateComponent>(undefined)
  // The base salary gets neither checkbox nor click handler, and has its colour even when there is
  // no entry for it.
  const isBase = component.type === 'SalaryBase'
  const isMargin = isMediationOrCostsComponent(component)
  // Seen from the client's rate, a salary component stands for that rate, so its title comes from
  // the translations and not from the component.
  const isOfClient = sourceRate === 'ClientRate' && isSalaryComponentType(component)

  function handleToggle() {
    if (value) earlierEntry.current = value
    // A step with value 2 and a low VAT rate comes back with both. One that was never on gets just
    // its id, as spreading undefined adds nothing.
    onChange(component, value ? null : { ...earlierEntry.current, cost_component_id: component.id })
  }

  return (
    <CardListItem
      title={isOfClient ? t(`for-client-rate.${component.type}`) : component.title}
      icon={toIconName(component.icon || CostComponentType.enum[component.type].icon)}
      color={isBase || value ? (isMargin ? 'attention' : 'primary') : 'muted'}
      {...(!isBase && { withCheckbox: true, isChecked: value !== null, onClick: handleToggle })}
    >
      {value && isMargin && (
        <Fields role="presentation" onClick={keep}>
          <MarginFields
            component={component}
            value={value}
            onChange={(change) => onChange(component, { ...value, ...change })}
          />
        </Fields>
      )}
    </CardListItem>
  )
}

/** A press beside an input is none on the card. */
const keep = (event: MouseEvent) => event.stopPropagation()

const Fields = styled.div`
  align-self: stretch;
  margin-top: ${space(2)};
`

interface MarginFieldsProps {
  component: CostComponent
  value: ClientRateComponent
  onChange: (change: Partial<ClientRateComponent>) => void
}

function MarginFields({ component: { type, default_vat_rate }, value, onChange }: MarginFieldsProps) {
  const { attr } = useI18n()
  // Names the default rate of the component, which is the placeholder for as long as the entry has
  // no VAT rate of its own.
  const nameVatRate = useEnumLabel(VatRate)
  const isPercentage = type === 'MediationPercentage' || type === 'CostsPercentage'
  // An entry without a value shows 0, and a field that is emptied reports null, which is stored as
  // 0.
  const amount = {
    value: value.value ?? 0,
    onChange: (next: number | null) => onChange({ value: next ?? 0 }),
  }
  return (
    <FieldRow>
      <FieldLayout label={attr(isPercentage ? 'percentage' : 'amount')}>
        {isPercentage ? (
          <NumberInput {...amount} endLabel="%" precision={2} />
        ) : (
          <CurrencyInput {...amount} />
        )}
      </FieldLayout>
      <FieldLayout label={attr('vat_rate')} optional>
        <EnumSelect
          enumeration={VatRate}
          nullable
          placeholder={default_vat_rate ? nameVatRate(default_vat_rate) : undefined}
          value={value.vat_rate}
          onChange={(vat_rate: VatRate | null) => onChange({ vat_rate })}
        />
      </FieldLayout>
    </FieldRow>
  )
}
