/*
 * Warns in a filter row about conditions that no longer match what is offered. UnfitNotice serves
 * a field that still has an option and checks its chosen values against the store's records or the
 * option's own list. GoneNotice serves a field without an option and can only describe the stored
 * condition.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { isEnumDefinition } from '@/core/enums/registry'
import type { FilterCondition } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import type { LabeledFilterOption } from '@/shell/dataviews/filterContext'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { fontSize, readableColor, space } from '@/ui/theme/styles'

interface UnfitNoticeProps {
  option: LabeledFilterOption
  item: FilterCondition
}

/** Says what of a stored condition wouldn't be offered now. */
export function UnfitNotice({ option, item }: UnfitNoticeProps) {
  const t = useBundleTranslator('filters.builder')
  const goneValues = useGoneValues(option, item)
  return (
    <>
      {option.unfitFor && <Notice>{t(`unfit-for-${option.unfitFor}`)}</Notice>}
      {goneValues.length > 0 && <Notice>{t('gone-values', { values: goneValues.join(', ') })}</Notice>}
    </>
  )
}

/** The chosen values that can't be chosen any more, as the select shows them. */
function useGoneValues(
  { type, resource, options }: LabeledFilterOption,
  { values }: FilterCondition,
): string[] {
  const resources = useSyncContext()?.resources
  // While the resource isn't in the store, an empty list of records proves nothing; without this
  // check every chosen id would be reported as gone.
  const isKnown = Boolean(resource && resources?.[resource])
  const records = useOptionalSyncResource(resource)
  // The return comes after the hooks, which must run in the same order at each render.
  if (!values?.length) return []
  if (type === 'ModelId') {
    // Ids are compared as text, so 5 and "5" are the same. With values 3 and 5 and only a record
    // 3, the result is "#5".
    const ids = new Set(records.map(({ id }) => String(id)))
    return isKnown ? values.map(String).flatMap((id) => (ids.has(id) ? [] : `#${id}`)) : []
  }
  if (type !== 'Array' || !options) return []
  // An option in the list may be a text or an object; of an object all values count as offered.
  // The list ["a", { b: "B" }] offers "a" and "B".
  const offered: readonly unknown[] = isEnumDefinition(options)
    ? options.keys
    : options.flatMap((text) => (typeof text === 'string' ? text : Object.values(text)))
  return values.filter((value) => !offered.includes(value)).map(String)
}

/** A condition on a field that isn't offered any more stays until someone takes it away; it tells what it asks. */
export function GoneNotice({
  item: { type, operator, value, valueMax, values },
}: Pick<UnfitNoticeProps, 'item'>) {
  const t = useBundleTranslator('filters')
  const isReadable = type === 'Text' || type === 'Number' || type === 'Array' || type === 'Date'
  // A list of values goes before value and valueMax. An empty list gives an empty text, and then
  // only the notice is shown.
  const asked = compact(values ?? [value, valueMax]).join(', ')
  return (
    <>
      {isReadable && asked && (
        <span>
          {t(`operators.${type}.${operator}`, { defaultValue: '' })} {asked}
        </span>
      )}
      <Notice>{t('builder.gone')}</Notice>
    </>
  )
}

const Notice = ({ children }: { children: ReactNode }) => (
  <Line>
    <IconGlyph icon="exclamation-triangle" color="attention" />
    <span>{children}</span>
  </Line>
)

/**
 * In the row's wrapping flex box the full basis puts each notice on a line of its own.
 */
const Line = styled.div`
  flex: 1 0 100%;
  display: flex;
  gap: ${space(2)};
  font-size: ${fontSize(1)};
  color: ${readableColor('attention')};
`
