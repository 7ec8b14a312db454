/*
 * Shows the usage and costs of the given months, one row for each, in the order in which they
 * come. Counts and costs are taken from the records as they are; only the VAT and the total with
 * VAT are worked out here. The columns for discounts come and go together, in the head as well as
 * in the rows.
 */
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { getVatPercentage } from '@/domain/rates/vat'
import type { MonthlyUsage } from '@/domain/records/usage'
import { formatCurrency } from '@/ui/money'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { Text } from '@/ui/primitives/text/Text'
import { StyledTable } from '@/ui/table/StyledTable'

/**
 * The months are those of one year, but the flag covers more than them, so it can't be derived
 * from the months.
 */
interface UsageTableProps {
  months: readonly MonthlyUsage[]
  /** In any month, also of other years. */
  hasDiscounts: boolean
}

/**
 * Read once, when the module loads, as a number of percents such as 21, hence the divisions by 100
 * below.
 */
const vatPercentage = getVatPercentage('High')

/**
 * Without discounts a row has 8 cells, with them 10; a condition on a heading must also be on its
 * cell, or the columns shift. The month serves as the row's key, so it may occur only once.
 */
export function UsageTable({ months, hasDiscounts }: UsageTableProps) {
  const { t, word } = useI18n('settings.subscription')
  const { formatDate } = useLocale()
  // VAT is taken over the costs after discount. Costs of 100 with a discount of 20 leave 80, which
  // at 21% gives 16.80 VAT and 96.80 in all. In a month without a discount its cell stays empty,
  // while the costs before discount are still shown.
  return (
    <ScrollBox height="none">
      <StyledTable fluid>
        <thead>
          <tr>
            <th>{t('month')}</th>
            <th>{t('hours')}</th>
            <th>{t('invoices')}</th>
            <th>{t('self-billing')}</th>
            <th>{t('contracts')}</th>
            {hasDiscounts && <th>{t('total-costs')}</th>}
            {hasDiscounts && <th>{t('discount')}</th>}
            <th>{t(hasDiscounts ? 'with-discount' : 'costs')}</th>
            <th>{t('vat')}</th>
            <th>{t('with-vat')}</th>
          </tr>
        </thead>
        <tbody>
          {months.map((usage) => (
            <tr key={usage.month}>
              <td className="nowrap">{formatDate(usage.month, dateFormats.monthAndYear)}</td>
              <td className="nowrap">
                <Text bold>{word('x-hours', { hours: formatNumber(usage.number_of_hours, '0,0') })}</Text>
                <Small text={formatCurrency(usage.shift_costs)} />
              </td>
              <CountCell count={usage.number_of_invoices} costs={usage.invoice_costs} />
              <CountCell count={usage.number_of_worker_invoices} costs={usage.worker_invoice_costs} />
              <CountCell count={usage.number_of_signed_contracts} costs={usage.signed_contract_costs} />
              {hasDiscounts && <td className="nowrap">{formatCurrency(usage.costs)}</td>}
              {hasDiscounts && (
                <td className="nowrap">
                  {usage.discount !== 0 && (
                    <>
                      {formatCurrency(usage.discount)}
                      <Small text={`${formatNumber(usage.discount_percentage, '0[.]00')}%`} />
                    </>
                  )}
                </td>
              )}
              <td className="nowrap">
                <Text bold>{formatCurrency(usage.costs_after_discount)}</Text>
              </td>
              <td className="nowrap">{formatCurrency((usage.costs_after_discount * vatPercentage) / 100)}</td>
              <td className="nowrap">
                {formatCurrency((usage.costs_after_discount * (100 + vatPercentage)) / 100)}
              </td>
            </tr>
          ))}
        </tbody>
      </StyledTable>
    </ScrollBox>
  )
}

/**
 * As a div it starts on a line of its own, below the main value of the cell.
 */
const Small = ({ text }: { text: string }) => (
  <Text as="div" muted fontSize={1}>
    {text}
  </Text>
)

/**
 * The cell itself is there even for a count of 0, so that the next ones stay in their columns. The
 * comparison gives false, which React leaves out, where a bare 0 would be printed.
 */
const CountCell = ({ count, costs }: { count: number; costs: number }) => (
  <td className="nowrap">
    {count !== 0 && (
      <>
        {formatNumber(count, '0,0')}
        <Small text={formatCurrency(costs)} />
      </>
    )}
  </td>
)
