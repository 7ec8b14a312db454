/*
 * Turns a record's value into something readable, first by its runtime type and then by the name
 * of its attribute. `ReadableValue` settles what the type alone can tell, and passes text to
 * `TextValue` and numbers to `NumberValue`, where the name picks an enum, a record, money or
 * hours. Lists come back to `ReadableValue` item by item under the same name. Ids are looked up in
 * the store and read as `#id` as long as their record isn't found.
 */
import styled from '@emotion/styled'
import { isValidElement, type ReactNode } from 'react'
import { formatHours, formatShiftTimes, formatTime } from '@/core/dates/format'
import type { EnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { useSyncModel } from '@/core/store/readers'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { isObject } from '@/core/util/isObject'
import { FileGenerationStatus } from '@/domain/enums/documents'
import { LaborRelation, Province } from '@/domain/enums/people'
import { OnCallShiftType, ShiftAudience, ShiftFlowPreset, ShiftStatus } from '@/domain/enums/shifts'
import { VatRate } from '@/domain/finance/enums'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { AdditionalRates } from '@/domain/records/rates'
import { toIconName } from '@/ui/icons/toIconName'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Code } from '@/ui/primitives/text/Code'
import { Text } from '@/ui/primitives/text/Text'
import { TextLines } from '@/ui/primitives/text/TextLines'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'
import { space } from '@/ui/theme/styles'
import { isValidUrl } from '@/ui/validators/url'
import { AdditionalRatesDisplay } from './AdditionalRatesDisplay'
import { EmailLink } from './EmailLink'
import { EnumValueLabel } from './EnumValueLabel'
import { PhoneLink } from './PhoneLink'
import { WebsiteLink } from './WebsiteLink'

interface ValueDisplayProps {
  /** The attribute that the value is of; tells what a number or text means. */
  name?: string
  value: unknown
  /**
   * Of the text; a role's icon takes it too, except that `body` becomes `muted` there.
   */
  color?: ThemeColorName
}

/** Any value of a record in a readable form. */
export const ValueDisplay = ({ color = 'body', ...props }: ValueDisplayProps) => (
  <Text as="div" color={color}>
    <ReadableValue {...props} color={color} />
  </Text>
)

/**
 * The order of the checks matters: React elements, shift times and rates are objects as well, and
 * would be written as JSON if they got past their own check.
 */
function ReadableValue({ name = '', value, color }: ValueDisplayProps): ReactNode {
  if (value === null || value === undefined) return <EmptyValue />
  if (isValidElement(value)) return value
  if (typeof value === 'boolean') return <YesNoLabel value={value} />
  if (hasTimes(value)) return formatShiftTimes(value)
  // The name has to decide here, because a record of amounts looks like any other object.
  if (name.endsWith('_additional_rates') && isAmounts(value)) return <AdditionalRatesDisplay value={value} />
  if (typeof value === 'string') return <TextValue name={name} text={value} />
  if (typeof value === 'number') return <NumberValue name={name} number={value} color={color} />
  if (!Array.isArray(value)) return <Code inline>{JSON.stringify(value)}</Code>
  // Items keep the name of the list, so `worker_ids_in_concept` with `[4]` looks up worker 4.
  return value.length ? (
    <Bullets>
      {value.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the items have nothing but their order
        <li key={index}>
          <ReadableValue name={name} value={item} color={color} />
        </li>
      ))}
    </Bullets>
  ) : (
    <EmptyValue />
  )
}

/**
 * Looks at the presence of both keys and not at their contents. An object with more fields is
 * written as its times as well.
 */
const hasTimes = (value: unknown): value is { starts_at: string; ends_at: string } =>
  isObject(value) && 'starts_at' in value && 'ends_at' in value

/**
 * Tells an object from a list but doesn't check that the values are amounts; the caller relies on
 * the attribute's name for that.
 */
const isAmounts = (value: unknown): value is AdditionalRates => isObject(value) && !Array.isArray(value)

/**
 * By the exact attribute name. The same name may hold other values elsewhere, so `TextValue` also
 * checks that the text is a key of the enum: `status` with "Signed" stays plain text.
 */
const enumsByName: { [name: string]: EnumDefinition | undefined } = {
  status: ShiftStatus,
  file_status: FileGenerationStatus,
  flow_preset: ShiftFlowPreset,
  audience: ShiftAudience,
  labor_relation: LaborRelation,
  location_province: Province,
  on_call_shift_type: OnCallShiftType,
  worker_vat_rate: VatRate,
}

/**
 * Covers years from 2000 on; "1984-03-04" doesn't match and stays as written.
 */
const date = /^2\d{3}-\d\d-\d\d$/
/**
 * Expects a space between date and time; the seconds may be left out.
 */
const dateTime = /^2\d{3}-\d\d-\d\d [0-2]\d:\d\d(:\d\d)?$/
const emailAddress = /^[\w.%+-]+@[a-z\d.-]+\.[a-z]{2,}$/i
/**
 * Needs the plus and country code: a text of bare digits may be any kind of number and doesn't
 * become a phone link.
 */
const phoneNumber = /^\+\d{6,15}$/
const timeName = /^starts_at|ends_at$/

/**
 * Enum keys go first, as the name makes them certain; the patterns after that judge by the text
 * alone. They match whole texts, so an email address or phone number within a sentence doesn't
 * turn it into a link.
 */
function TextValue({ name, text }: { name: string; text: string }): ReactNode {
  const { formatDate, formatDateTime } = useLocale()
  const enumeration = enumsByName[name]
  if (enumeration?.keys.includes(text)) return <EnumValueLabel enumeration={enumeration} value={text} />
  if (date.test(text)) return formatDate(text)
  // "2026-03-04 08:30:00" reads "08:30" as `starts_at`, but keeps its date as `created_at`.
  if (dateTime.test(text)) return timeName.test(name) ? formatTime(text) : formatDateTime(text)
  if (emailAddress.test(text)) return <EmailLink address={text} />
  if (isValidUrl(text)) return <WebsiteLink url={text} target="_blank" />
  if (phoneNumber.test(text)) return <PhoneLink number={text} />
  return text.includes('\n') ? <TextLines>{text}</TextLines> : text
}

type NamedResource =
  | ('clients' | 'jobs' | 'locations' | 'pools' | 'shiftTypes' | 'workers')
  | ('flowConfigurations' | 'invoiceMethods' | 'marginFormulas' | 'payoutMethods' | 'salaryHouses')

/** What people know by its name, by the attribute that holds its id. */
const resourcesByName: { [name: string]: NamedResource | undefined } = {
  audience_pool_id: 'pools',
  client_id: 'clients',
  client_salary_house_id: 'salaryHouses',
  flow_configuration_id: 'flowConfigurations',
  invoice_method_id: 'invoiceMethods',
  job_id: 'jobs',
  location_id: 'locations',
  margin_formula_id: 'marginFormulas',
  payout_method_id: 'payoutMethods',
  salary_house_id: 'salaryHouses',
  shift_type_id: 'shiftTypes',
  worker_id: 'workers',
  worker_ids_in_concept: 'workers',
}

interface NumberValueProps {
  name: string
  number: number
  color?: ThemeColorName
}

/**
 * Goes from exact names to general endings: `client_id` must find its resource before the `_id`
 * rule would write it as a bare number. The lookups are components of their own, so that their
 * hooks don't run conditionally in here.
 */
function NumberValue({ name, number, color }: NumberValueProps): ReactNode {
  if (name === 'role_id') return <RoleValue id={number} color={color} />
  const resource = resourcesByName[name]
  if (resource) return <RecordValue resource={resource} id={number} />
  if (name.endsWith('_id')) return `#${number}`
  // `_rate` must end the name, while `_amount` may be followed by another part: both `hourly_rate`
  // and `total_amount_including_vat` are money.
  if (/_rate$|_amount(_|$)/.test(name)) return formatCurrency(number)
  // Decimal hours: 0.5 for `hours_breaktime` reads "0:30".
  if (name.startsWith('hours_')) return formatHours(number)
  return <Code inline>{number}</Code>
}

/**
 * The last argument is the title for a record that isn't in the store: location 12 then reads
 * "#12".
 */
function RecordValue({ resource, id }: { resource: NamedResource; id: number }) {
  const { locale } = useLocale()
  return getRecordTitle(useSyncModel(resource, id), locale, `#${id}`)
}

function RoleValue({ id, color }: { id: number; color?: ThemeColorName }) {
  const role = useSyncModel('roles', id)
  const titleOf = useTitleOfRole()
  if (!role) return `#${id}`
  // `ValueDisplay` passes `body` unless told otherwise, so a role's icon is normally muted; a role
  // without an icon gets a tag.
  return (
    <IconLabel
      icon={toIconName(role.icon || 'tag')}
      color={color === 'body' ? 'muted' : color}
      label={titleOf(role)}
    />
  )
}

const Bullets = styled.ul`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  margin: 0;
  padding-left: 1.2em;
`
