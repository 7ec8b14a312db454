/*
 * Turns records of the store into select options, with a rule per kind of record for the label,
 * icon, colour and small facts. buildResourceOptions picks the rule, puts the records in order,
 * builds the options and lets tellApart compare them as a whole list. What depends on the user or
 * tenant, such as translations, staff status and names, comes in through the context, so the rules
 * call no hooks and keep no state.
 */
import { sortBy } from 'es-toolkit/array'
import { dateFormats, formatDate, formatShiftTimes } from '@/core/dates/format'
import type { EnumDefinition } from '@/core/enums/registry'
import type { Locale } from '@/core/i18n/translationValue'
import type { I18nApi } from '@/core/i18n/useI18n'
import type { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import type { PlatformRecord, SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { getWorkerName } from '@/core/titles/personName'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { uniqueId } from '@/core/util/uniqueId'
import { InvoiceAdapter, PayoutAdapter, SigningAdapter } from '@/domain/enums/adapters'
import { DocumentCategory } from '@/domain/enums/documents'
import { LaborRelation, PoolType } from '@/domain/enums/people'
import { ShiftStatus } from '@/domain/enums/shifts'
import { getJobTitle } from '@/domain/labels/jobTitle'
import type { useNameOfClient, useNameOfWorker } from '@/domain/labels/namesakes'
import type { Client, Location } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'
import { type SelectOption, sortByLabel } from '@/ui/select/option'
import { buildLocationOption } from './locationOption'
import { getPoolTitle } from './poolTitle'
import { type NamedOption, tellApart } from './tellApart'

export interface OptionContext extends Pick<I18nApi, 'tt' | 'word'> {
  /**
   * Translates a key of an enumeration; describeEnum and the pool titles rely on it.
   */
  translateEnum: ReturnType<typeof useTranslateEnum>
  locale: Locale
  /**
   * Decides whether internal titles may be shown; a rule that skips this check would show them to
   * clients.
   */
  isStaff: boolean
  /** The tenant works with more than one labour relation, so that it matters which one a worker has. */
  showsLaborRelations: boolean
  /**
   * Workers hold just role ids, so their role titles are looked up in this list.
   */
  roles: readonly Role[]
  nameOfClient: ReturnType<typeof useNameOfClient>
  nameOfWorker: ReturnType<typeof useNameOfWorker>
}

/**
 * The value is missing on purpose: buildResourceOptions adds the record's id itself.
 */
type Build<RecordType> = (record: RecordType, context: OptionContext) => Omit<NamedOption, 'value'>

interface OptionRule<RecordType> {
  /** As the list of records is offered; by label when absent. */
  arrange?: 'asStored' | ((records: readonly RecordType[]) => RecordType[])
  build: Build<RecordType>
}

/**
 * Sorts ascending into a new array, so the stored records stay as they are. Records with an equal
 * key keep their order.
 */
const arrangeBy =
  <RecordType extends object>(readKey: (record: RecordType) => string | number) =>
  (records: readonly RecordType[]) =>
    sortBy(records, [readKey])

const describeEnum = <Key extends string>(
  enumeration: EnumDefinition<Key>,
  key: Key | null | undefined,
  { translateEnum }: OptionContext,
): MetaItem | undefined => {
  // Without a key there is nothing to show; the undefined goes into `meta` as an empty place, like
  // the false of a condition.
  if (!key) return
  // A key that the enumeration lacks gives no icon or colour instead of an error.
  const { icon, color } = enumeration.enum[key] ?? {}
  return { key, label: translateEnum(enumeration, key), icon: toIconName(icon), color }
}

/**
 * The question mark covers both an adapter without an entry and an entry without a usable icon.
 */
const adapterIcon = <Key extends string>(enumeration: EnumDefinition<Key>, adapter: Key) =>
  toIconName(enumeration.enum[adapter]?.icon) ?? 'question'

/** A location without a name of its own goes by its client's. */
const getLocationName = (location: Location, client: Client | undefined = location.client) =>
  location.name || client?.name || `#${location.id}`

const poolOrder: readonly string[] = ['Planning', 'Workers']
/**
 * Planning gives 0 + 1 = 1 and Workers 2. Another type gives -1 + 1 = 0, which is falsy, so it
 * gets 2 + 1 = 3 and comes last.
 */
const rankPool = (type: string) => poolOrder.indexOf(type) + 1 || poolOrder.length + 1

/**
 * Each rule is typed by its own kind of record. A resource may be left out and then gets
 * otherRule.
 */
type Rules = { [Name in SyncedResourceName]?: OptionRule<SyncedRecords[Name]> }

const rules: Rules = {
  shifts: {
    arrange: arrangeBy(({ starts_at }) => starts_at),
    // The shift's own client is passed along for a location without a name; without a location the
    // label is the date alone.
    build(shift, context) {
      const place = shift.location && getLocationName(shift.location, shift.client)
      // Its key is the status itself, so it is replaced by 'status' below to name the kind of
      // fact, like the others in the list.
      const status = describeEnum(ShiftStatus, shift.status, context)
      const { role } = shift
      return {
        label: formatDate(shift.date, context.locale) + (place ? ` (${place})` : ''),
        meta: [
          { key: 'id', icon: 'hashtag', label: String(shift.id) },
          status && { ...status, key: 'status' },
          role && {
            key: 'role',
            icon: modelIcons.role.icon,
            label: (context.isStaff && role.internal_title) || context.tt(role.title),
          },
          { key: 'times', icon: 'clock', label: formatShiftTimes(shift) },
        ],
      }
    },
  },
  roles: {
    build({ title, internal_title, icon, is_archived }, { isStaff, tt, word }) {
      // Needs both a staff user and a filled-in internal title. When it holds, the public title
      // moves to the facts; otherwise it is the label and is not repeated.
      const hasInternalTitle = isStaff && internal_title
      return {
        label: hasInternalTitle ? internal_title : tt(title),
        icon: toIconName(icon ?? undefined),
        meta: [
          hasInternalTitle && { key: 'full-title', label: tt(title) },
          is_archived && { key: 'archived', label: word('archived') },
        ],
      }
    },
  },
  clients: { build: (client, { nameOfClient }) => ({ label: nameOfClient(client) }) },
  jobs: {
    // The internal title is for staff alone. Missing open_shifts count as 0.
    build: (job, { isStaff, locale, word, tt }) => ({
      ...modelIcons.job,
      label: isStaff ? getJobTitle(job, locale) : tt(job.title),
      meta: [
        {
          key: 'x-shifts',
          icon: 'calendar',
          label: word('x-open-shifts', { count: job.open_shifts?.length ?? 0 }),
        },
      ],
    }),
  },
  workers: {
    build(worker, context) {
      // With one labour relation in use this fact would be the same for everyone, so it is left
      // out.
      const relations = context.showsLaborRelations ? worker.labor_relations : []
      // Filtering the list of roles, not mapping role_ids, gives each worker the same role order
      // and drops ids that are not in the list.
      const titles = context.roles
        .filter(({ id }) => worker.role_ids.includes(id))
        .map(({ title }) => context.tt(title))
      return {
        label: context.nameOfWorker(worker),
        meta: [
          ...relations.map((relation) => describeEnum(LaborRelation, relation, context)),
          titles.length > 0 && {
            key: 'roles',
            icon: modelIcons.worker.icon,
            label: compact(titles).join(', '),
          },
        ],
      }
    },
  },
  locations: { build: (location) => buildLocationOption(location) },
  documentTypes: {
    build: ({ title, category }, context) => ({
      label: context.tt(title),
      meta: [describeEnum(DocumentCategory, category, context)],
    }),
  },
  payoutMethods: {
    arrange: 'asStored',
    build: ({ title, adapter, labor_relation }, context) => ({
      label: title,
      icon: adapterIcon(PayoutAdapter, adapter),
      meta: [describeEnum(LaborRelation, labor_relation, context)],
    }),
  },
  invoiceMethods: {
    arrange: 'asStored',
    build: ({ title, adapter }) => ({ label: title, icon: adapterIcon(InvoiceAdapter, adapter) }),
  },
  signingMethods: {
    arrange: 'asStored',
    build: ({ title, adapter }) => ({ label: title, icon: adapterIcon(SigningAdapter, adapter) }),
  },
  placementTypes: {
    arrange: 'asStored',
    // The fixed key 'labor' replaces the enum key, but just when there is a relation: spreading
    // undefined would leave an item with nothing but a key.
    build(type, context) {
      const relation = describeEnum(LaborRelation, type.labor_relation, context)
      return { label: type.title, meta: [relation && { ...relation, key: 'labor' }] }
    },
  },
  placements: {
    arrange: arrangeBy(({ worker }) => getWorkerName(worker).toLowerCase()),
    build({ worker, locations = [], client, ...period }, { isStaff, locale, nameOfWorker }) {
      // without locations it is for the client as a whole
      const places = locations.map((location) => getLocationName(location, client)).join(', ') || client?.name
      // A missing worker name or place drops out together with the arrow. With both it reads 'Anna
      // de Vries -> Hal 10, Bakkerij Bos'.
      const label = compact([nameOfWorker(worker), places]).join(' -> ')
      // Either end of the period may be absent; one date is then shown without a dash.
      const days = compact([period.valid_from, period.valid_through]).map((day) =>
        formatDate(day, locale, dateFormats.short),
      )
      // The period is in the full label and not in the plain one, so placements that differ in
      // dates alone have equal plain labels.
      return {
        ...modelIcons.placement,
        label,
        inFull: { label: days.length ? `${label} (${days.join(' - ')})` : label },
        meta: [isStaff && client && { key: 'client', icon: modelIcons.client.icon, label: client.name }],
      }
    },
  },
  pools: {
    arrange: arrangeBy(({ pool_type }) => rankPool(pool_type)),
    // The staff status goes on to getPoolTitle, which picks internal or public titles for the
    // records in a composed label.
    build(pool, { translateEnum, locale, isStaff }) {
      const { icon, color } = PoolType.enum[pool.pool_type] ?? {}
      const { clients = [], locations = [] } = pool
      // The prefixes keep keys unique, as a client and a location can have the same id.
      return {
        label: getPoolTitle({ pool, enumsTitle: translateEnum, locale, isStaff }).full,
        icon: toIconName(icon),
        color,
        meta: [
          ...clients.map(({ id, name }) => ({
            key: `client-${id}`,
            icon: modelIcons.client.icon,
            label: name,
          })),
          ...locations.map((location) => ({
            key: `location-${location.id}`,
            icon: modelIcons.location.icon,
            label: getLocationName(location),
          })),
        ],
      }
    },
  },
  shiftTypeSets: {
    build: ({ title, shift_types = [] }) => ({
      icon: modelIcons.shiftTypeSet.icon,
      color: 'primary',
      label: title,
      meta: shift_types.map(({ id, code }) => ({ key: id, icon: modelIcons.shiftType.icon, label: code })),
    }),
  },
  workerRateAgreements: {
    arrange: 'asStored',
    build: ({ id }, { word }) => ({ label: `${word('rate-agreement')} #${id}` }),
  },
}

/**
 * For resources without a rule. A record without a title shows its JSON, so that the option is not
 * blank.
 */
const otherRule: { build: Build<PlatformRecord> } = {
  build: (record, { locale }) => ({
    label: getRecordTitle(record, locale, '') || JSON.stringify(record),
  }),
}

/** What records of a resource look like in a select; alone, without others to compare with, in full. */
export function buildResourceOptions<Name extends SyncedResourceName>(
  resource: Name,
  records: readonly SyncedRecords[Name][],
  context: OptionContext,
  isAlone = false,
): SelectOption[] {
  // The annotation brings the chosen rule and otherRule under one type; otherRule has no
  // `arrange`, so its options go by label.
  const { arrange, build }: OptionRule<SyncedRecords[Name]> = rules[resource] ?? otherRule
  // Both 'asStored' and an absent `arrange` leave the records as they are here; the difference
  // comes at the return.
  const arranged = typeof arrange === 'function' ? arrange(records) : records
  // Runs on all options at once, since whether a label needs more detail depends on the others. A
  // record without an id gets a unique value, so options do not share an undefined one.
  const options = tellApart(
    arranged.map((record) => ({ ...build(record, context), value: record.id ?? uniqueId() })),
    isAlone,
  )
  // Any `arrange`, 'asStored' included, has already settled the order, and sorting by label would
  // undo it.
  return arrange ? options : sortByLabel(options)
}
