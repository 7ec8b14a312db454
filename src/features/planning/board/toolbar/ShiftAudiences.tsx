/*
 * Sums up the audiences of the shifts it is given as a small label in the toolbar. It first drops
 * the shifts that only planners fill, then collects the distinct audiences and the pools they
 * name. One audience is shown directly, several go into a tooltip behind the word for mixed.
 */
import { uniq } from 'es-toolkit'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { ShiftAudience } from '@/domain/enums/shifts'
import { PoolLabel } from '@/domain/labels/PoolLabel'
import { TooltipLabel } from '@/domain/labels/TooltipLabel'
import type { Shift } from '@/domain/records/shifts'
import { getAudiencePoolId } from '@/domain/shifts/rules'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'

interface ShiftAudiencesProps {
  shifts: readonly Pick<Shift, 'audience' | 'audience_pool_id' | 'flow_preset'>[]
}

/** To whom the shifts on the board are offered, unless that is simply everyone. */
export function ShiftAudiences({ shifts }: ShiftAudiencesProps) {
  const t = useBundleTranslator('modules.planning.toolbar')
  const word = useBundleTranslator('words')
  // no worker sees those that only planners fill
  const offered = shifts.filter(({ flow_preset }) => flow_preset !== 'Planner')
  const audiences = uniq(offered.map(({ audience }) => audience))
  // Read before the early return below, since a hook may not be skipped on some renders.
  const pools = useSyncModels('pools', uniq(compact(offered.map(getAudiencePoolId))))
  // Also true for an empty list, so a board with nothing but planner shifts shows no label.
  if (audiences.every((audience) => audience === 'Everyone')) return null

  // An audience that requires a pool is shown by the pools' own labels instead of its name.
  const list = audiences.map((audience) =>
    ShiftAudience.enum[audience].requiresPool ? (
      pools.map((pool) => <PoolLabel key={pool.id} pool={pool} link />)
    ) : (
      <EnumValueIcon key={audience} enumeration={ShiftAudience} value={audience} withLabel />
    ),
  )
  return (
    <Flex vertical fontSize={1}>
      <SmallText muted>{t('audience.label')}</SmallText>
      {audiences.length > 1 ? (
        <TooltipLabel
          icon="circle-ellipsis"
          color="muted"
          label={word('mixed')}
          tooltip={{ placement: 'bottom-center' }}
        >
          {list}
        </TooltipLabel>
      ) : (
        <Flex gap={2}>{list}</Flex>
      )}
    </Flex>
  )
}
