/*
 * Shows up to three of a worker's pools as icons with a tooltip, in the order in which
 * useWorkerPools gives them, and the number of the rest as text. What a pool is called depends on
 * the locale and on whether the signed-in user is staff, since both go into getPoolTitle.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import type { Worker } from '@/domain/records/people'
import { getPoolTitle } from '@/domain/select/poolTitle'
import { getPoolTypeColor, getPoolTypeIcon, useWorkerPools } from '@/domain/workers/useWorkerPools'
import { toIconName } from '@/ui/icons/toIconName'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'

/**
 * With five pools there are three icons and a count of 2; with exactly three there is no count.
 */
const mostIcons = 3

/** The pools that a worker is in: the first by their icons, the others counted. */
export function WorkerPoolIcons({ worker }: { worker: Pick<Worker, 'id'> }) {
  const word = useBundleTranslator('words')
  const enumsTitle = useTranslateEnum()
  const { locale } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const pools = useWorkerPools({ worker })
  // Stays below the hooks, which React needs in the same order on each render.
  if (!pools.length) return null
  return (
    <Flex gap={1}>
      {pools.slice(0, mostIcons).map((pool) => {
        const { typeTitle, modelTitles } = getPoolTitle({ pool, enumsTitle, locale, isStaff })
        // An empty title also gives way to that of the type.
        const title = pool.title || typeTitle
        return (
          <IconWithTooltip
            key={pool.id}
            icon={toIconName(getPoolTypeIcon(pool))}
            color={getPoolTypeColor(pool)}
            name={title}
            tooltip={{ title, label: modelTitles.join(' / ') }}
          />
        )
      })}
      {pools.length > mostIcons && (
        <SmallText muted>+{word('x-pools', { count: pools.length - mostIcons })}</SmallText>
      )}
    </Flex>
  )
}
