import { type Atom, useStore } from 'jotai'
import { useRemovalQuestion } from '@/blocks/settings/useRemovalQuestion'
import { type Choice, getChoiceValue } from '@/core/enums/choices'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import type { PlatformRecord } from '@/core/store/record'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { isObject } from '@/core/util/isObject'
import { compact, toArray } from '@/core/util/lists'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'

/** Whether a condition on the attribute, at any depth, asks for the choice; without one any condition counts. */
export function asksFor(part: unknown, attribute: string, choice?: string): boolean {
  if (Array.isArray(part)) return part.some((each) => asksFor(each, attribute, choice))
  if (!isObject(part)) return false
  const { key, value, values } = part as { key?: unknown; value?: unknown; values?: unknown }
  if (typeof key === 'string' && key.split('.').at(-1) === attribute) {
    return choice === undefined || [...toArray(values), value].includes(choice)
  }
  return Object.values(part).some((each) => asksFor(each, attribute, choice))
}

/** A "no" is also what nobody ever answered. */
const isAnswered = (value: unknown): boolean => Boolean(value) || value === 0

export const readAttribute = (record: PlatformRecord, name: string): unknown =>
  Object.entries(record).find(([key]) => key === name)?.[1]

/** Settings that show or ask for attributes by name: forms, exports and reports. */
const namingResources = ['signupFlows', 'reportConfigurations', 'invoiceMethods', 'payoutMethods'] as const

/** Whether the attribute is named, also by a dotted path. */
const hasName = (part: unknown, attribute: string): boolean =>
  typeof part === 'string'
    ? part.split('.').at(-1) === attribute
    : isObject(part) && Object.values(part).some((each) => hasName(each, attribute))

interface Deletion {
  /** What goes, as the user knows it. */
  title: string
  isHeldBy: (record: PlatformRecord) => boolean
  isAskedForBy: (record: PlatformRecord) => boolean
  isNamedBy?: (record: PlatformRecord) => boolean
}

/** Gives what asks before something goes that records have or settings ask for. */
function useDeletionQuestion(texts: 'options.in-use' | 'in-use') {
  const namespace = `settings.attributes.${texts}`
  const { t } = useI18n(namespace)
  const { locale } = useLocale()
  const store = useStore()
  const resources = useSyncContext()?.resources
  const confirm = useRemovalQuestion(namespace)

  return ({ title, isHeldBy, isAskedForBy, isNamedBy = () => false }: Deletion): Promise<boolean> => {
    const read = (state: { all: Atom<PlatformRecord[]> } | undefined) => (state ? store.get(state.all) : [])
    const records = Object.values(resources ?? {}).flatMap(({ state }) => read(state))
    const holders = records.filter(isHeldBy)
    // staff go on reading what a document holds
    const isInDocuments = texts === 'in-use' && read(resources?.documents?.state).some(isHeldBy)
    const askers = records.filter(isAskedForBy)
    const namers = namingResources
      .flatMap((name) => read(resources?.[name]?.state))
      .filter((record) => isNamedBy(record) && !askers.includes(record))
    const listTitles = (named: readonly PlatformRecord[]) =>
      named.map((record) => getRecordTitle(record, locale)).join(', ')
    return confirm(
      title,
      compact([
        holders.length > 0 && t(isInDocuments ? 'documents' : 'records', { count: holders.length }),
        askers.length > 0 && t('rules', { titles: listTitles(askers) }),
        namers.length > 0 && t('named', { titles: listTitles(namers) }),
      ]),
    )
  }
}

/** Gives what asks before a choice of the attribute is deleted. */
export function useChoiceDeletion({ name }: AttributeDefinition): (choice: Choice) => Promise<boolean> {
  const { locale } = useLocale()
  const confirm = useDeletionQuestion('options.in-use')
  return (choice) => {
    const value = getChoiceValue(choice)
    return confirm({
      title: translateValue(choice, locale),
      isHeldBy: (record) => toArray(readAttribute(record, name)).includes(value),
      isAskedForBy: (record) => asksFor(record, name, value),
    })
  }
}

/** Gives what asks before an attribute is deleted, or a group with all that it holds. */
export function useAttributeDeletion(): (entry: AttributeEntry) => Promise<boolean> {
  const { locale } = useLocale()
  const confirm = useDeletionQuestion('in-use')
  return (entry) => {
    const names = flattenAttributes([entry]).map(({ name }) => name)
    return confirm({
      title: translateValue(entry.label, locale),
      isHeldBy: (record) => names.some((name) => toArray(readAttribute(record, name)).some(isAnswered)),
      isAskedForBy: (record) => names.some((name) => asksFor(record, name)),
      isNamedBy: (record) => names.some((name) => hasName(record, name)),
    })
  }
}
