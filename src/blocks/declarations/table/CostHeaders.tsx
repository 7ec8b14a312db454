/*
 * Writes the head cells that go with the cost columns of a declaration table. Each column gets a
 * head with an icon and a title or price, followed in the 'Separate' display by a head per
 * mediation line, in the same order as the body cells. The unit price of a column depends on the
 * display, so both header and body need the same one. `writeUnitAmount` words the prices of both
 * kinds of head.
 */
import styled from '@emotion/styled'
import { Fragment } from 'react'
import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { CostComponentExpenseType, CostComponentType, isExpenseComponent } from '@/domain/enums/costs'
import { isSalaryComponentType } from '@/domain/rates/client/components'
import type { CostComponent } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { formatCurrency } from '@/ui/money'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Text } from '@/ui/primitives/text/Text'
import { type DeclarationCostColumn, getUnitAmount, type MediationDisplay } from './costColumns'

interface CostHeadersProps {
  columns: readonly DeclarationCostColumn[]
  display: MediationDisplay
}

/** Above the `CostCells` of the same columns: what was declared, and at what price. */
export const CostHeaders = ({ columns, display }: CostHeadersProps) =>
  columns.map((column) => (
    <Fragment key={column.key}>
      <th className="border-left centered">
        <ColumnHead component={column.costComponent} unitAmount={getUnitAmount(column, display)} />
      </th>
      {display === 'Separate' &&
        column.mediation.map(({ key, costComponent, amountPerUnit }) => {
          // Types that begin with `Costs` get the colour for danger, the others the one for
          // attention. The price next to it is worded with the component of the column, so that it
          // has the same unit as the main head.
          const color = costComponent.type.startsWith('Costs') ? 'danger' : 'attention'
          return (
            <th key={key} className="centered">
              <Stack>
                <EnumIcon enumeration={CostComponentType} value={costComponent.type} color={color} />
                <Text color={color}>{writeUnitAmount(amountPerUnit.withoutVat, column.costComponent)}</Text>
              </Stack>
            </th>
          )
        })}
    </Fragment>
  ))

function ColumnHead({ component, unitAmount }: { component: CostComponent; unitAmount: Money }) {
  const { title, short_title, expense_settings } = component
  const icon = getColumnIcon(component)
  const price = writeUnitAmount(unitAmount, component)
  const isAmount = isExpenseComponent(component) && expense_settings.expense_type === 'Amount'
  // There are three cases. A salary component shows its price in place of a title, an expense
  // declared as an amount shows only its title, and anything else shows the title with the price
  // below it. The full title stays available in the tooltip when the short one is used.
  return (
    <Stack>
      <IconWithTooltip icon={icon} name={title} tooltip={{ icon, title }} />
      {isSalaryComponentType(component) ? price : short_title || title}
      {!isSalaryComponentType(component) && !isAmount && <SmallText muted>{price}</SmallText>}
    </Stack>
  )
}

function getColumnIcon(component: CostComponent): IconName {
  if (isSalaryComponentType(component)) return 'coin'
  // False for a component that isn't an expense, which skips the lookup in the enumeration below.
  const expenseType = isExpenseComponent(component) && component.expense_settings.expense_type
  // The component's own icon goes before that of its expense type. An empty text counts as no icon
  // here, which `??` would let through.
  const icon = component.icon || (expenseType && CostComponentExpenseType.enum[expenseType].icon)
  // The dots are the last resort, for when there is no icon or its name can't be converted.
  return toIconName(icon || undefined) ?? 'ellipsis-h'
}

function writeUnitAmount(amount: Money, component: CostComponent): string {
  if (isSalaryComponentType(component)) return formatCurrency(amount, { showPerHour: true })
  const { unit_label } = component.expense_settings
  // With the label `km` the amount is followed by ` / km`; without a label it stands alone.
  return formatCurrency(amount) + (unit_label ? ` / ${unit_label}` : '')
}

const Stack = styled.span`
  display: inline-flex;
  flex-direction: column;
  align-items: center;
`
