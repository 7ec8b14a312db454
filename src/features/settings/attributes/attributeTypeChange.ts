/*
 * Decides whether an attribute may switch to another type, judged by the values that records
 * already hold. The hook gathers the records of all synced resources, reads the attribute from
 * each, leaves out what isn't filled in and tests the rest against the new type. If some don't
 * fit, a dialog gives their number and the change is refused; the user can't overrule it.
 */
import { useStore } from 'jotai'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import type { PlatformRecord } from '@/core/store/record'
import { toArray } from '@/core/util/lists'
import { attributeValueSchema } from '@/domain/attributes/schema'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { readAttribute } from './attributeDeletion'

type AttributeType = AttributeDefinition['type']

/**
 * An empty list, null, undefined and '' count as not filled in, whereas 0 and false do count as
 * values.
 */
const isFilledIn = (value: unknown) => toArray(value).some((each) => (each ?? '') !== '')

function fitsType(value: unknown, type: AttributeType): boolean {
  // Only the start is matched, so '09:30:00' fits as well as '09:30', but '9:30' doesn't.
  if (type === 'time') return /^\d\d:\d\d/.test(String(value))
  // one choice can become several
  const read = type === 'enumMultiple' ? toArray(value) : value
  return attributeValueSchema({ type }, false).safeParse(read).success
}

/** Gives whether the attribute can get another type; says why not when records hold what wouldn't fit it. */
export function useTypeChange({ name, label }: AttributeDefinition) {
  const { t } = useI18n('settings.attributes')
  const { locale } = useLocale()
  const store = useStore()
  const resources = useSyncContext()?.resources
  const feedback = useFeedback()
  return async (type: AttributeType): Promise<boolean> => {
    const records = Object.values(resources ?? {}).flatMap(({ state }) =>
      store.get<PlatformRecord[]>(state.all),
    )
    const values = records.map((record) => readAttribute(record, name)).filter(isFilledIn)
    const count = values.filter((value) => !fitsType(value, type)).length
    if (!count) return true
    await feedback?.showDialog({
      title: t('in-use.title', { title: translateValue(label, locale) }),
      message: t('in-use.other-type', { count }),
    })
    return false
  }
}
