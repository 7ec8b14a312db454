import type { ComponentType, ReactNode } from 'react'
import { isEnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { formatPersonName, getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact, toArray } from '@/core/util/lists'
import {
  DateCell,
  DateTimeCell,
  EmailCell,
  HoursCell,
  PercentageCell,
  PhoneCell,
} from '@/domain/cells/valueCells'
import { Distance } from '@/domain/display/values/Distance'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { getJobTitle } from '@/domain/labels/jobTitle'
import { useRoleTitle } from '@/domain/labels/roleTitle'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/Flex'
import { CellValue } from '../table/CellValue'
import type { AttributeDataType } from './attribute'

interface ValueProps {
  value: unknown
}

const isNumber = (value: unknown): value is number => typeof value === 'number'

/** One id or amount, or several. */
const readNumbers = (value: unknown): number[] => toArray(value).filter(isNumber)

const joinNames = (names: readonly string[]) => names.join(', ') || '-'

interface RecordNamesProps<Name extends SyncedResourceName> extends ValueProps {
  resource: Name
  getName: (record: SyncedRecords[Name]) => string
}

const RecordNames = <Name extends SyncedResourceName>({ resource, getName, value }: RecordNamesProps<Name>) =>
  joinNames(useSyncModels(resource, readNumbers(value)).map(getName))

function RoleNames({ value }: ValueProps) {
  const titleOf = useRoleTitle()
  return joinNames(compact(readNumbers(value).map((role_id) => titleOf({ role_id }))))
}

const longestJobTitle = 20

const shorten = (title: string) =>
  title.length > longestJobTitle ? `${title.slice(0, longestJobTitle - 3)}...` : title

function JobNames({ value }: ValueProps) {
  const { locale } = useLocale()
  const jobs = useSyncModels('jobs', readNumbers(value))
  if (!jobs.length) return '-'
  return jobs.map((job, index) => (
    <span key={job.id} title={translateValue(job.title, locale)}>
      {index > 0 && ', '}
      {shorten(getJobTitle(job, locale))}
    </span>
  ))
}

function YesOrNo({ value }: ValueProps) {
  const word = useBundleTranslator('words')
  return word(value ? 'yes' : 'no')
}

const orEmpty = (Cell: (props: ValueProps) => ReactNode): ComponentType<ValueProps> =>
  function ValueOrDash({ value }) {
    return value === undefined || value === null || value === '' ? <EmptyValue /> : <Cell value={value} />
  }

type NamedType = Extract<AttributeDataType, string>

const looks: { [type in NamedType]?: ComponentType<ValueProps> } = {
  boolean: YesOrNo,
  roleId: RoleNames,
  clientId: (props) => <RecordNames {...props} resource="clients" getName={({ name }) => name} />,
  locationId: (props) => <RecordNames {...props} resource="locations" getName={getLocationTitle} />,
  workerId: (props) => <RecordNames {...props} resource="workers" getName={getWorkerName} />,
  userId: (props) => <RecordNames {...props} resource="users" getName={formatPersonName} />,
  jobId: JobNames,
  currency: ({ value }) => formatCurrency(readNumbers(value)),
  date: orEmpty(DateCell),
  dateTime: orEmpty(DateTimeCell),
  email: orEmpty(EmailCell),
  phoneNumber: orEmpty(PhoneCell),
  distance: ({ value }) => <Distance km={value} />,
  percentage: PercentageCell,
  numberOfHours: HoursCell,
}

/** The value of an attribute as a card shows it. */
export function CardValue({ value, dataType }: ValueProps & { dataType: AttributeDataType | undefined }) {
  if (isEnumDefinition(dataType)) {
    return (
      <Flex wrap gap={[0, 2]}>
        {compact(toArray(value)).map((key) => (
          <EnumValueLabel key={String(key)} enumeration={dataType} value={String(key)} />
        ))}
      </Flex>
    )
  }
  const Look = dataType && looks[dataType]
  if (Look) return <Look value={value} />
  return <CellValue value={value} />
}
