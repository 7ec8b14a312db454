/*
 * Asks for confirmation before a choice disappears that is still in use. Across all synced
 * resources it looks for two kinds of use: records that hold the choice as their value, and
 * records with a condition somewhere inside that asks for it. If there are neither, deletion goes
 * ahead without a question; otherwise one dialog names both.
 */
import { useStore } from 'jotai'
import { type Choice, getChoiceValue } from '@/core/enums/choices'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import type { PlatformRecord } from '@/core/store/record'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { isObject } from '@/core/util/isObject'
import { compact, toArray } from '@/core/util/lists'
import type { AttributeDefinition } from '@/domain/records/attributes'

/** Whether a condition on the attribute, at any depth, asks for the choice. */
function asksForChoice(part: unknown, attribute: string, choice: string): boolean {
  if (Array.isArray(part)) return part.some((each) => asksForChoice(each, attribute, choice))
  if (!isObject(part)) return false
  const { key, value, values } = part as { key?: unknown; value?: unknown; values?: unknown }
  // Only the last part of the key counts: 'worker.custom_1' matches custom_1, while
  // 'worker.custom_12' doesn't.
  if (typeof key === 'string' && key.split('.').at(-1) === attribute) {
    // A matching condition settles the answer for this branch, whether the choice stands alone in
    // `value` or among `values`.
    return [...toArray(values), value].includes(choice)
  }
  return Object.values(part).some((each) => asksForChoice(each, attribute, choice))
}

/** Gives what asks before a choice of the attribute is deleted that records have or settings ask for. */
export function useChoiceDeletion({ name }: AttributeDefinition): (choice: Choice) => Promise<boolean> {
  const { t } = useI18n('settings.attributes.options.in-use')
  const { locale } = useLocale()
  const store = useStore()
  const resources = useSyncContext()?.resources
  const feedback = useFeedback()

  return async (choice) => {
    const value = getChoiceValue(choice)
    const records = Object.values(resources ?? {}).flatMap(({ state }) =>
      store.get<PlatformRecord[]>(state.all),
    )
    // Wrapping the value in a list covers attributes with one choice as well as those with
    // several.
    const holders = records.filter((record) =>
      toArray(Object.entries(record).find(([key]) => key === name)?.[1]).includes(value),
    )
    const askers = records.filter((record) => asksForChoice(record, name, value))
    if (!holders.length && !askers.length) return true
    const answer = await feedback?.showDialog({
      title: t('title', { choice: translateValue(choice, locale) }),
      message: compact([
        holders.length > 0 && t('records', { count: holders.length }),
        askers.length > 0 &&
          t('rules', { titles: askers.map((record) => getRecordTitle(record, locale)).join(', ') }),
        t('question'),
      ]).join('\n\n'),
      buttons: ['Yes', 'No'],
    })
    // Without a feedback context the answer is undefined, which counts as no, so a choice in use
    // stays.
    return answer === true
  }
}
