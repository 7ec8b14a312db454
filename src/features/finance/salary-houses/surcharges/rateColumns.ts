import type { SurchargeRule } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'

/** What a surcharge adds to the wage. */
export const rateColumns: DataViewAttribute<
  Pick<SurchargeRule, 'is_cumulative' | 'amount' | 'percentage'>
>[] = [
  { accessor: 'is_cumulative', dataType: 'boolean', listRole: 'meta', table: { fixedWidth: 120 } },
  {
    accessor: 'amount',
    dataType: 'currency',
    listRole: 'meta',
    list: { hidden: ({ amount }) => !amount },
    table: { fixedWidth: 120 },
  },
  {
    accessor: 'percentage',
    dataType: 'percentage',
    listRole: 'meta',
    list: { hidden: ({ percentage }) => !percentage },
    table: { fixedWidth: 120 },
  },
]
