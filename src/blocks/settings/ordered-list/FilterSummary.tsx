import styled from '@emotion/styled'
import { Fragment, type ReactNode } from 'react'
import { dateFormats } from '@/core/dates/format'
import { nameChoice } from '@/core/enums/choices'
import { isEnumDefinition } from '@/core/enums/registry'
import { type FilterCondition, type FilterQuery, isNestedQuery } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { getLocationTitle, getRecordTitle } from '@/core/titles/recordTitle'
import { compact, toArray } from '@/core/util/lists'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { findOptionOf, type LabeledFilterOption } from '@/shell/dataviews/filterContext'
import { readDateText, readRange, writeRange } from '@/shell/dataviews/filterEditors/range'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { Tag } from '@/ui/primitives/Tag'
import { fontSize, ownProps, space, themeColor } from '@/ui/theme/styles'

/** Of a group, and of the records that a condition names. */
const mostShown = 3

/** A stored filter at a glance: its first conditions. The records around it know what they are about. */
export const FilterSummary = ({ filter }: { filter: FilterQuery }) => <Group query={filter} />

function Group({ query: { q, logic }, isNested = false }: { query: FilterQuery; isNested?: boolean }) {
  return (
    <Entries isNested={isNested}>
      {q.slice(0, mostShown).map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: conditions have nothing but their place
        <Fragment key={index}>
          {index > 0 && logic === 'Or' && <IconGlyph icon="slash-forward" color="muted" />}
          {isNestedQuery(entry) ? <Group query={entry} isNested /> : <Condition condition={entry} />}
        </Fragment>
      ))}
      {q.length > mostShown && <IconGlyph icon="ellipsis-h" color="muted" />}
    </Entries>
  )
}

/** A period without an end reads as "from", and one without a beginning as "until": it isn't about that one day. */
const describeOpenPeriod = (condition: FilterCondition): FilterCondition =>
  condition.type === 'Date' && condition.operator === 'BETWEEN'
    ? { ...condition, ...writeRange(readRange(condition, readDateText)) }
    : condition

function Condition({ condition: stored }: { condition: FilterCondition }) {
  const condition = describeOpenPeriod(stored)
  const { key, type, operator } = condition
  const t = useBundleTranslator('filters.operators')
  const option = findOptionOf(useDataContext()?.filterOptions ?? [], condition)
  const icon = toIconName(option?.icon)
  // a yes or no says nothing by itself
  const needsLabel = !icon || type === 'Boolean' || type === 'Document'
  const operatorText = t(`${type}.short.${operator}`, { defaultValue: '' })
  return (
    <Tag plain color="muted" icon={icon}>
      {needsLabel && <ShortText>{option?.label ?? key}</ShortText>}
      {operatorText && <span>{operatorText}</span>}
      <ConditionValue condition={condition} option={option} />
    </Tag>
  )
}

interface ConditionValueProps {
  condition: FilterCondition
  option: LabeledFilterOption | undefined
}

function ConditionValue({ condition, option }: ConditionValueProps): ReactNode {
  const { type, value, values } = condition
  switch (type) {
    case 'Text':
    case 'Number':
    case 'Array':
      return toArray(values ?? value).map((each) => (
        <PlainValue key={String(each)} value={each} option={option} />
      ))
    case 'ModelId':
      return <RecordTitles ids={compact(values ?? [value])} option={option} />
    case 'Date':
      return <DateValue condition={condition} />
    case 'Boolean':
    case 'Document':
      return value ? (
        <IconGlyph icon="check-circle" color="success" />
      ) : (
        <IconGlyph icon="times-circle" color="danger" />
      )
    default:
      return <IconGlyph icon="question-circle" color="muted" />
  }
}

function PlainValue({ value, option }: { value: unknown; option: LabeledFilterOption | undefined }) {
  const text = String(value ?? '')
  const options = option?.options
  const { locale } = useLocale()
  return isEnumDefinition(options) && options.keys.includes(text) ? (
    <EnumValueLabel enumeration={options} value={text} />
  ) : (
    <ShortText>{isEnumDefinition(options) ? text : nameChoice(options, text, locale)}</ShortText>
  )
}

function RecordTitles({ ids, option }: { ids: unknown[]; option: LabeledFilterOption | undefined }) {
  const { locale } = useLocale()
  const resource = option?.resource
  const records = useOptionalSyncResource(resource).filter(({ id }) => ids.includes(id))
  const titleOf = (record: object) =>
    resource === 'locations' ? getLocationTitle(record) : getRecordTitle(record, locale)
  // a rule about what was deleted isn't one about nothing
  const gone = ids.filter((id) => !records.some((record) => record.id === id)).map((id) => `#${id}`)
  const titles = [...records.map(titleOf), ...gone]
  const shown = titles.length > mostShown ? [...titles.slice(0, mostShown), '...'] : titles
  return <ShortText>{shown.join(', ')}</ShortText>
}

function DateValue({ condition: { operator, value, valueMax, values } }: { condition: FilterCondition }) {
  const { formatDate, getWeekDayName } = useLocale()
  if (operator?.startsWith('DAYOFWEEK')) {
    // filters count from 1 for Sunday
    return <span>{values?.map((day) => getWeekDayName(Number(day) - 1)).join(' / ')}</span>
  }
  const dates = operator === 'BETWEEN' ? [value, valueMax] : [value]
  return (
    <span>
      {compact(dates.map((date) => formatDate(String(date ?? ''), dateFormats.shortFriendly))).join(' / ')}
    </span>
  )
}

const Entries = styled('span', ownProps())<{ isNested: boolean }>`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1)};
  max-width: 100%;
  font-size: ${fontSize(1)};
  ${({ isNested, theme }) =>
    isNested &&
    `padding: ${space(0, 1)({ theme })}; border-inline: 2px solid ${themeColor('tertiary')({ theme })};`}
`

const ShortText = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
`
