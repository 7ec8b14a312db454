import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncResource } from '@/core/store/readers'
import { PoolType } from '@/domain/enums/people'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { SelectOption } from '@/ui/select/option'

/** The types of pools that shifts can be offered to, the first choice on top. */
const offeredPoolTypes: readonly Pool['pool_type'][] = ['Planning', 'Workers', 'Favorites']

export interface PoolOption extends SelectOption {
  value: RecordId
}

/** The pools that a shift can be offered to, the first choice on top. */
export function selectOfferedPools(
  pools: readonly Pool[],
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>,
): Pool[] {
  const offered = pools.filter(
    (pool) => offeredPoolTypes.includes(pool.pool_type) && shiftMatchesPool({ shift, pool }),
  )
  return sortBy(offered, [({ pool_type }) => offeredPoolTypes.indexOf(pool_type)])
}

/** The pools that shifts of a role at a location can be offered to. */
export function useShiftPoolOptions(
  location: Location | null,
  roleId: RecordId | null | undefined,
): PoolOption[] {
  const pools = useSyncResource('pools')
  const translateEnum = useTranslateEnum()
  const word = useBundleTranslator('words')
  return useMemo(() => {
    // an id that no record has: pools with a limit leave out what isn't chosen yet
    const shift = {
      client_id: location?.client_id ?? 0,
      location_id: location?.id ?? 0,
      role_id: roleId ?? 0,
    }
    return selectOfferedPools(pools, shift).map((pool) => ({
      value: pool.id,
      label: pool.title || translateEnum(PoolType, pool.pool_type),
      icon: toIconName(PoolType.enum[pool.pool_type].icon),
      color: PoolType.enum[pool.pool_type].color,
      meta: [
        pool.location_ids && {
          key: 'location',
          icon: modelIcons.location.icon,
          label: `${word('location')} (${location?.name || location?.client?.name})`,
        },
        pool.client_ids && {
          key: 'client',
          icon: modelIcons.client.icon,
          label: `${word('client')} (${location?.client?.name})`,
        },
      ],
    }))
  }, [pools, location, roleId, translateEnum, word])
}
