/*
 * Reads the agency's monthly usage with one request and shows it as a table for one year, followed
 * by a card for each price period. The months are the records of the answer, while the price
 * periods come along in its meta data. The chosen year only filters what was already read, so
 * another year needs no new request.
 */
import { sortBy, uniq } from 'es-toolkit'
import { useState } from 'react'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import type { MonthlyUsage, PricePeriod } from '@/domain/records/usage'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { GridPage } from '@/shell/page/GridPage'
import { RefreshPageActionRegistration } from '@/shell/page/RefreshPageActionRegistration'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Select } from '@/ui/select/Select'
import { PricePeriodCard } from './PricePeriodCard'
import { UsageTable } from './UsageTable'

interface UsageAnswer {
  /**
   * Both levels are optional, so an answer without price periods simply gives no cards.
   */
  meta?: { discounts?: PricePeriod[] }
}

/**
 * A month is a date text, so "2026-11-01" gives 2026.
 */
const yearOf = ({ month }: MonthlyUsage) => Number(month.slice(0, 4))

/** What the agency pays for the platform. */
export function SubscriptionPage() {
  const { t, word } = useI18n('settings.subscription')
  // The raw answer is needed beside the records, because the discounts aren't part of any record.
  const { records, raw, isFetching, error, refetch } = useApiQuery<MonthlyUsage>(
    '/compositions/tenant/dovrania_usage',
  )
  const thisYear = Number(toApiDate('Today').slice(0, 4))
  // The choice is kept apart from the records, so it stays when they are read again.
  const [year, setYear] = useState(thisYear)
  // Ascending, and just this year until there are records. The sort works on the new array from
  // uniq and leaves the records as they are.
  const years = records ? uniq(records.map(yearOf)).sort((one, other) => one - other) : [thisYear]
  // Date texts with the year first sort by time when compared as text.
  const months = sortBy(records?.filter((usage) => yearOf(usage) === year) ?? [], ['month'])
  const periods = (raw as UsageAnswer | undefined)?.meta?.discounts ?? []
  // A failure takes the table's place only when there are no records to show. Whether there are
  // discount columns is asked of all records, so the columns stay the same from year to year.
  return (
    <GridPage>
      <RefreshPageActionRegistration onAction={refetch} />
      <DashboardGridItem size="fullWidth" icon="coins" title={t('usage-per-month')} isLoading={isFetching}>
        <Flex vertical gap={3}>
          <Flex>
            <Select
              aria-label={word('year')}
              beginLabel={word('year')}
              value={year}
              onChange={setYear}
              options={years.map((value) => ({ value, label: String(value) }))}
              // in January there may be no month of this year yet
              getDisplayValue={String}
            />
          </Flex>
          {error && !records ? (
            <ReadFailure error={error} onRetry={refetch} />
          ) : (
            <UsageTable months={months} hasDiscounts={records?.some(({ discount }) => discount) ?? false} />
          )}
        </Flex>
      </DashboardGridItem>
      {periods.map((period) => (
        <PricePeriodCard key={`${period.from_date} ${period.through_date}`} period={period} />
      ))}
    </GridPage>
  )
}
