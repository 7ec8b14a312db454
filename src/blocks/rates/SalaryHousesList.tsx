/*
 * Shows the salary houses that fit the context as cards that link to their settings. For each
 * house the version that is active today supplies the rate type and the surcharges, and
 * countShifts supplies the number of shifts.
 */
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { useEnumAttributes } from '@/domain/enums/useEnumAttributes'
import { RateAgreementType, SalaryHouseTarget } from '@/domain/finance/enums'
import { getActiveVersion } from '@/domain/rates/rules/versions'
import { getRateOfHouse } from '@/domain/rates/worker/agreedRate'
import { CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { RatesContext } from './useRateAgreements'
import { useCountShifts, useRulesOfContext } from './useRulesOfContext'

/** The wage tables and surcharges that can count for a client, a location or a worker. */
export function SalaryHousesList(context: RatesContext) {
  const { t, word } = useI18n('modules.salary-houses.list')
  const describeEnum = useEnumAttributes()
  const houses = useRulesOfContext(useSyncResource('salaryHouses'), context)
  const countShifts = useCountShifts(context)
  const today = useToday()
  return (
    <CardList
      items={houses.map((house) => {
        // There may be none today, hence the optional reads below; the card then still shows its
        // target and its shifts.
        const version = getActiveVersion(house, today)
        // Not shown for a house with scales. One of the type Scales whose list is empty does fall
        // back to this, and without a type the entry is left out.
        const rateType = getRateOfHouse(house, version)?.type
        // Undefined without a version, 0 with an empty list: Boolean makes both false, so that
        // neither adds an entry.
        const surcharges = version?.surcharges?.length
        return {
          key: house.id,
          icon: modelIcons.salaryHouse.icon,
          color: house.target === 'ClientRate' ? 'attention' : 'primary',
          title: house.title,
          linkTo: staffRoutes.settings('salaryHouses').edit(house.id),
          meta: [
            { key: 'target', ...describeEnum(SalaryHouseTarget, house.target) },
            house.rate_type === 'Scales' && house.scales?.length
              ? { key: 'scales', icon: 'list-dots', label: t('has-scales') }
              : rateType && { key: 'rate', ...describeEnum(RateAgreementType, rateType) },
            Boolean(surcharges) && {
              key: 'surcharges',
              icon: modelIcons.surcharge.icon,
              label: t('x-surcharges', { count: surcharges }),
            },
            {
              key: 'shifts',
              icon: 'calendar',
              label: word('x-sync-shifts', {
                count: countShifts(house, 'salary_house_id', 'client_salary_house_id'),
              }),
            },
          ],
        }
      })}
    />
  )
}
