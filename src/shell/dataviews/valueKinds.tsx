import type { ReactNode } from 'react'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import type { ThemeColorName } from '@/core/theme/themeInput'
import {
  ClientsCell,
  JobsCell,
  LocationsCell,
  RolesCell,
  UsersCell,
  WorkersCell,
} from '@/domain/cells/recordCells'
import {
  BooleanCell,
  type CellProps,
  CurrencyCell,
  DateCell,
  DateTimeCell,
  DistanceCell,
  EmailCell,
  HoursCell,
  PercentageCell,
  PhoneCell,
} from '@/domain/cells/valueCells'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { TableColumn } from './columns'
import { excelNumberFormats } from './export/exportColumn'
import type { AttributeDataType } from './list/attribute'
import {
  Amounts,
  ClientNames,
  JobNames,
  LocationNames,
  orEmpty,
  RoleNames,
  UserNames,
  WorkerNames,
  YesOrNo,
} from './list/cardTexts'

type Look = (props: CellProps) => ReactNode

interface ValueKind {
  /** In a table. */
  cell: Look
  /** On a card; by default as in a table. */
  card?: Look
  /** Before it on a card. */
  icon?: IconName
  color?: ThemeColorName
  /** Of its column: as narrow as lets most values, and every word, stay whole. */
  column?: Pick<TableColumn<object>, 'minWidth' | 'fixedWidth' | 'isNumber' | 'excelNumberFormat'>
}

/** What each kind of value looks like, unless the page says otherwise. */
export const valueKinds: Record<Extract<AttributeDataType, string>, ValueKind> = {
  boolean: { cell: BooleanCell, card: YesOrNo, column: { minWidth: 90 } },
  currency: { cell: CurrencyCell, card: Amounts, icon: 'coins', column: { minWidth: 110, isNumber: true } },
  percentage: { cell: PercentageCell, column: { minWidth: 90, isNumber: true } },
  numberOfHours: { cell: HoursCell, column: { minWidth: 90 } },
  distance: { cell: DistanceCell, column: { minWidth: 90 } },
  date: {
    cell: ShortDateCell,
    card: orEmpty(DateCell),
    column: { fixedWidth: 100, excelNumberFormat: excelNumberFormats.Date },
  },
  dateTime: { cell: DateTimeCell, card: orEmpty(DateTimeCell), column: { minWidth: 215 } },
  email: { cell: EmailCell, card: orEmpty(EmailCell), column: { minWidth: 180 } },
  phoneNumber: { cell: PhoneCell, card: orEmpty(PhoneCell), column: { minWidth: 160 } },
  // a card shows the first role's own icon in place of this one
  roleId: { cell: RolesCell, card: RoleNames, icon: 'tag', column: { minWidth: 175 } },
  clientId: { cell: ClientsCell, card: ClientNames, icon: modelIcons.client.icon, column: { minWidth: 170 } },
  locationId: {
    cell: LocationsCell,
    card: LocationNames,
    icon: modelIcons.location.icon,
    column: { minWidth: 170 },
  },
  workerId: { cell: WorkersCell, card: WorkerNames, icon: modelIcons.worker.icon, column: { minWidth: 170 } },
  userId: { cell: UsersCell, card: UserNames, icon: 'user', column: { minWidth: 170 } },
  jobId: { cell: JobsCell, card: JobNames, ...modelIcons.job, column: { minWidth: 170 } },
}

const isDateText = (value: unknown): value is string => typeof value === 'string' && value !== ''

/** The name of a month needs more room than a column of dates has. */
function ShortDateCell({ value }: CellProps) {
  const { formatDate } = useLocale()
  if (!isDateText(value)) return null
  return <span title={formatDate(value)}>{formatDate(value, dateFormats.shortFriendly)}</span>
}
