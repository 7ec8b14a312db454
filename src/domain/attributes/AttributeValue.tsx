/*
 * Renders the value of one attribute for reading, taken from a prop or else from the form field
 * around it. Missing values are sent to a placeholder first, then a formatter is picked by type,
 * with plain text or JSON for types that have no case. Multiple choices and record ids pass
 * through readChoices, because a list may have been stored as one text. Names of records come from
 * the synced store and depend on whether the user is staff. When displayed as an input, the same
 * output stands in a locked box.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { nameChoice, nameChoices } from '@/core/enums/choices'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import type { SyncedResourceName } from '@/core/store/record'
import { getPublicTitle, getRecordTitle } from '@/core/titles/recordTitle'
import { PhoneLink } from '@/domain/display/values/PhoneLink'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { InputWrapperBox } from '@/ui/inputs/InputWrapper'
import { formatCurrency } from '@/ui/money'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Tags } from '@/ui/primitives/Tags'
import { TextLines } from '@/ui/primitives/text/TextLines'
import { TextLink } from '@/ui/primitives/text/TextLink'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'
import { colorAlpha, space } from '@/ui/theme/styles'
import { isValidUrl } from '@/ui/validators/url'
import { readChoices } from './definitions'
import { writeWithUnit } from './writeAttributeValue'

interface AttributeValueProps {
  attribute: Pick<AttributeDefinition, 'type' | 'resource' | 'options' | 'unit'>
  /** By default that of the field around it. */
  value?: unknown
  name?: string
  /** Stands among inputs, as one that is locked. */
  displayAsInput?: boolean
}

/** The value of an attribute, to read. */
export function AttributeValue({ attribute, value, name, displayAsInput }: AttributeValueProps) {
  const field = useFormControl<unknown>({ name })
  // Only null and undefined fall back to the field: a value of false, 0 or '' is used as given,
  // while an explicit null shows what the field holds.
  const shown = showValue(attribute, value ?? field.value, useLocale())
  if (!displayAsInput) return shown
  return (
    <LockedBox role="group" {...field.groupAttributes}>
      <LockedValue>{shown}</LockedValue>
      <LockMark />
    </LockedBox>
  )
}

/**
 * The one text is both the accessible name and the tooltip; the tests count locked fields by
 * buttons with that name.
 */
function LockMark() {
  const t = useBundleTranslator('components.attributes.display')
  return <IconWithTooltip icon="lock" color="muted" name={t('tooltip')} tooltip={{ label: t('tooltip') }} />
}

/**
 * 0 and false are values, not gaps, so a boolean that is false still reaches its label.
 */
const isMissing = (value: unknown) =>
  value === null || value === undefined || value === '' || (Array.isArray(value) && !value.length)

function showValue(
  { type, resource, options, unit }: AttributeValueProps['attribute'],
  value: unknown,
  { locale, formatDate }: Pick<ReturnType<typeof useLocale>, 'locale' | 'formatDate'>,
): ReactNode {
  if (isMissing(value)) return <EmptyValue />
  switch (type) {
    case 'boolean':
      return <YesNoLabel value={value} />
    case 'number':
      return writeWithUnit(value, unit)
    case 'currency':
      return Number(value) ? formatCurrency(Number(value)) : null
    case 'date':
      return formatDate(String(value))
    case 'phoneNumber':
      return <PhoneLink number={String(value)} />
    case 'url':
      return <HostLink url={String(value)} />
    case 'enumMultiple':
      return <Choices texts={nameChoices(options, readChoices(value), locale)} />
    case 'enum':
      return nameChoice(options, value, locale)
    case 'modelId':
    case 'modelIdMultiple':
      // Ids become numbers because RecordNames compares them to record.id with ===; a single id 4
      // becomes [4].
      return <RecordNames resource={resource ?? 'workers'} ids={readChoices(value).map(Number)} />
    case 'longText':
      return <TextLines>{String(value)}</TextLines>
    default:
      // String() would turn an object into '[object Object]', so what is left of an older type is
      // written as JSON.
      return typeof value === 'object' ? JSON.stringify(value) : String(value)
  }
}

function HostLink({ url }: { url: string }) {
  // new URL throws on a text it cannot parse, so this check has to come first.
  if (!isValidUrl(url)) return <EmptyValue />
  return (
    <TextLink href={url} target="_blank" rel="noreferrer">
      <IconGlyph icon="link" inline />
      <span>{new URL(url).host.replace(/^www\./, '')}</span>
    </TextLink>
  )
}

/**
 * The list may be empty although the value passed isMissing: the text '[]' is not blank, but
 * readChoices makes it a list without entries.
 */
const Choices = ({ texts }: { texts: readonly unknown[] }) =>
  texts.length ? (
    <Tags tags={texts.map((text) => ({ key: String(text), label: String(text) }))} />
  ) : (
    <EmptyValue />
  )

/** Not every user's store holds the records that are named. */
function RecordNames({ resource, ids }: { resource: SyncedResourceName; ids: readonly number[] }) {
  const { locale } = useLocale()
  const records = useSyncModels(resource, ids)
  const getTitle = isStaffUser(useAuthContext()?.user) ? getRecordTitle : getPublicTitle
  // Goes through the ids, not the records found, so the stored order is kept and an absent record
  // keeps its place: in [5, 4, 99] without a record 99, the last name is '#99'.
  const names = ids.map((id) =>
    getTitle(
      records.find((record) => record.id === id),
      locale,
      `#${id}`,
    ),
  )
  return names.length ? names.join(', ') : <EmptyValue />
}

const LockedBox = styled(InputWrapperBox)`
  background: ${colorAlpha('inputBackground', 0.7)};
`

/**
 * Without min-width 0 a flex item does not shrink below its content, and a long word would push
 * the lock mark aside.
 */
const LockedValue = styled.div`
  flex: 1 1 auto;
  min-width: 0;
  padding: ${space(2, 0)};
  line-height: 1.2;
  overflow-wrap: anywhere;
`
