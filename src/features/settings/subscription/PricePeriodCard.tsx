/*
 * Draws one price period as a dashboard card, from the prices in the record and the agency's own
 * name and app. The period's dates make the title, and a discount gets a line above the table. In
 * the table the hourly prices come first, one row for each tranche, and then the prices per
 * document. The yearly costs of the mobile app stand below it, as the discount doesn't count for
 * them.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { useTenant } from '@/core/tenant/context'
import { useValidityPeriodLabel } from '@/domain/finance/useValidityPeriodLabel'
import type { PricePeriod } from '@/domain/records/usage'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { StyledTable } from '@/ui/table/StyledTable'

/** What everything costs in a time. */
export function PricePeriodCard({ period }: { period: PricePeriod }) {
  // Two translators: one for the texts of this card, the other for general words such as a number
  // of hours.
  const { t, word } = useI18n('settings.subscription.prices')
  const labelPeriod = useValidityPeriodLabel()
  // The app's costs are shown only when the agency has an app id; otherwise an empty value takes
  // their place.
  const { name, app_id } = useTenant().tenant
  // A percentage of 0 means no discount, and then the line for it is left out.
  const { from_date, through_date, percentage, tranches } = period
  const writeHours = (hours: number) => word('x-hours', { hours: formatNumber(hours, '0,0') })
  // Each first value is both the row's key and its translation key. Without "as const" they would
  // widen to plain strings and the pairs to loose arrays.
  const single = [
    ['invoice', period.costs_per_invoice],
    ['self-billing-invoice', period.costs_per_worker_invoice],
    ['signed-contract', period.costs_per_signed_contract],
  ] as const
  return (
    <DashboardGridItem icon="coin" title={labelPeriod(from_date, through_date, t('standard'))}>
      <Flex vertical gap={2}>
        {percentage !== 0 && (
          <CardListItem
            icon="percent"
            color="attention"
            title={t('discount', { percentage: formatNumber(percentage, '0[.]00') })}
          />
        )}
        <StyledTable fluid>
          <thead>
            <tr>
              <th>{t('item')}</th>
              <th>{t('from')}</th>
              <th>{t('through')}</th>
              <th className="text-right">{t('amount')}</th>
            </tr>
          </thead>
          <tbody>
            {tranches.map(({ from_number_of_hours, price_per_hour }, index) => {
              // A tranche doesn't say where it ends, so that is read from the start of the next
              // one. Starts of 0, 1000 and 5000 give 0 to 1000, 1000 to 5000, and 5000 with an
              // empty end. This needs the tranches in ascending order, as nothing sorts them here.
              const next = tranches[index + 1]
              return (
                <tr key={from_number_of_hours}>
                  <td>{index === 0 && t('hours')}</td>
                  <td className="nowrap">{writeHours(from_number_of_hours)}</td>
                  <td className="nowrap">{next && writeHours(next.from_number_of_hours)}</td>
                  <td className="text-right">{formatCurrency(price_per_hour, { precision: 3 })}</td>
                </tr>
              )
            })}
            {single.map(([key, costs]) => (
              <tr key={key}>
                <td colSpan={3}>{t(key)}</td>
                <td className="text-right">{formatCurrency(costs)}</td>
              </tr>
            ))}
          </tbody>
        </StyledTable>
        <CardListItem
          icon="mobile-alt"
          title={t('mobile-app', { name })}
          body={t('no-discount')}
          meta={[
            {
              key: 'costs',
              label: app_id ? (
                `${formatCurrency(period.custom_mobile_app_yearly_costs)} ${word('per-year')}`
              ) : (
                <EmptyValue />
              ),
            },
          ]}
        />
      </Flex>
    </DashboardGridItem>
  )
}
