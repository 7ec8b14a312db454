import type { Locale } from '@/core/i18n/translationValue'
import type { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { getPublicTitle, getRecordTitle } from '@/core/titles/recordTitle'
import { PoolType } from '@/domain/enums/people'
import type { Pool } from '@/domain/records/planning'

export interface PoolTitle {
  full: string
  typeTitle: string
  /** Of the locations, clients and roles that the pool is limited to. */
  modelTitles: string[]
}

interface PoolTitleInput {
  pool: Pool
  enumsTitle: ReturnType<typeof useTranslateEnum>
  locale: Locale
  /** Others read no internal titles. */
  isStaff: boolean
}

/** A pool's own title, or else "Favorieten (Bakkerij Bos / Kok)". */
export function getPoolTitle({ pool, enumsTitle, locale, isStaff }: PoolTitleInput): PoolTitle {
  const { locations = [], clients = [], roles = [] } = pool
  const getTitle = isStaff ? getRecordTitle : getPublicTitle
  const modelTitles = [...locations, ...clients, ...roles].map((record) => getTitle(record, locale))
  const typeTitle = enumsTitle(PoolType, pool.pool_type)
  const composed = modelTitles.length ? `${typeTitle} (${modelTitles.join(' / ')})` : typeTitle
  return { full: pool.title || composed, typeTitle, modelTitles }
}
