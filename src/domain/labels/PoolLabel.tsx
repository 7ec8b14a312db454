import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModel, useSyncModels } from '@/core/store/readers'
import type { Pool } from '@/domain/records/planning'
import { getPoolTitle, type PoolTitle } from '@/domain/select/poolTitle'
import { getPoolTypeColor, getPoolTypeIcon } from '@/domain/workers/useWorkerPools'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { LabelLink } from './LabelLink'
import { useLabelTarget } from './recordPage'

const noTitle: PoolTitle = { full: '', typeTitle: '', modelTitles: [] }

/** What a pool is called; empty texts without a pool. */
export function usePoolTitle(pool: Pool | null | undefined): PoolTitle {
  const enumsTitle = useTranslateEnum()
  const { locale } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  // a location without a name goes by its client's, which a pool's own copy lacks
  const locations = useSyncModels('locations', pool?.location_ids)
  return pool ? getPoolTitle({ pool: { ...pool, locations }, enumsTitle, locale, isStaff }) : noTitle
}

interface PoolLabelProps {
  pool: Pick<Pool, 'id' | 'pool_type'>
  hideIcon?: boolean
  link?: boolean
}

export function PoolLabel({ pool, hideIcon, link }: PoolLabelProps) {
  // only the store's record has the places and roles that may make up the title
  const title = usePoolTitle(useSyncModel('pools', pool.id)).full
  const page = useLabelTarget('pools', pool, { link })
  return (
    <LabelLink to={page}>
      {hideIcon ? (
        title
      ) : (
        <IconLabel icon={toIconName(getPoolTypeIcon(pool))} color={getPoolTypeColor(pool)} label={title} />
      )}
    </LabelLink>
  )
}
