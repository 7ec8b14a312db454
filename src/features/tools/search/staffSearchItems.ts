/*
 * Turns the app's pages and the synced records into one flat list of search items. Each kind has
 * its own describing function, shifts being left to describeShifts, and describeAll joins them in
 * a fixed order that decides between equal hits. The hook puts this work in a derived atom and
 * returns a function that reads it, so the cost falls on the first search and not on rendering.
 */
import { countBy, sortBy } from 'es-toolkit/array'
import { atom, useStore } from 'jotai'
import { useMemo } from 'react'
import type { Translator } from '@/core/i18n/translator'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { PageDefinition } from '@/core/routes/definition'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncContext } from '@/core/store/context'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { formatPersonName, getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { formatPhoneNumber } from '@/domain/display/values/phoneNumber'
import { getJobTitle } from '@/domain/labels/jobTitle'
import { useNameOfClient } from '@/domain/labels/namesakes'
import type { Client, ClientContact, Location, Worker } from '@/domain/records/people'
import type { Job, Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { toPageTitleKey } from '@/shell/routes/usePageTitle'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { SearchItemMeta, StaffSearchItem } from './searchItem'
import { describeShifts, type ShiftRelations, type ShiftTexts, useShiftTexts } from './shiftSearchItems'

/**
 * Adds what is searched besides the locations, workers and roles, which serve twice here: the
 * first two are found themselves, and all three are looked up for the shifts.
 */
interface SearchedRecords extends ShiftRelations {
  shifts: readonly Shift[]
  jobs: readonly Job[]
  clients: readonly Client[]
  clientContacts: readonly ClientContact[]
}

interface SearchTexts extends ShiftTexts {
  word: Translator
  /** Of the bundle "staff". */
  translate: Translator
  nameOfClient: ReturnType<typeof useNameOfClient>
}

/** Pages that open by themselves; those of a record need its id. */
const opensAlone = ({ path, titleParams }: PageDefinition) =>
  typeof titleParams !== 'function' && !/[:{}]/.test(path)

const describePages = (pages: readonly PageDefinition[], translate: Translator): StaffSearchItem[] =>
  pages.filter(opensAlone).flatMap(({ key, path, icon }) => {
    // The empty default marks a page without a title. It gives no item, as it would have no text
    // to be found by.
    const label = translate(toPageTitleKey(key), { defaultValue: '' })
    return label
      ? { key: `page-${key}`, type: 'Page', uri: path, label, icon: toIconName(icon) ?? 'file' }
      : []
  })

function describeJobs({ jobs, shifts }: SearchedRecords, { word, locale }: SearchTexts): StaffSearchItem[] {
  // Counts in one pass over the shifts instead of one per job. Shifts without a job are counted
  // under 0: open shifts of job 6, job 6 and no job give { 0: 1, 6: 2 }. A job that has none is
  // absent from the result, hence the fallback to 0 below.
  const openShiftCounts = countBy(shifts.filter(isOpenShift), ({ job_id }) => job_id ?? 0)
  return jobs.map((job) => ({
    key: `job-${job.id}`,
    type: 'Job',
    id: job.id,
    label: getJobTitle(job, locale),
    meta: [
      job.can_have_shifts
        ? {
            key: 'shifts',
            icon: 'calendar',
            label: word('x-open-shifts', { count: openShiftCounts[job.id] ?? 0 }),
          }
        : { key: 'shifts', icon: 'calendar-times', label: word('no-shifts') },
    ],
  }))
}

function describeLocation(location: Location): StaffSearchItem {
  const { id, name, client } = location
  // The client is a fact of its own only where the location is called something else: "Keuken" of
  // "De Linde" gets it, a location named "De Linde" too doesn't. The check also tells TypeScript
  // that the client exists where its name is read.
  const hasOwnName = name && client && client.name !== name
  return {
    key: `location-${id}`,
    type: 'Location',
    id,
    label: getLocationTitle(location),
    icon: modelIcons.location.icon,
    meta: hasOwnName ? [{ key: 'client', icon: modelIcons.client.icon, label: client.name }] : [],
  }
}

function describeClient(client: Client, { nameOfClient }: SearchTexts): StaffSearchItem {
  const { id, name } = client
  // Equal to the name when there is nothing to add. With "De Linde (Ede)" the label stays "De
  // Linde", so a search for exactly that still matches it in full.
  const ownName = nameOfClient(client)
  return {
    key: `client-${id}`,
    type: 'Client',
    id,
    label: name,
    icon: modelIcons.client.icon,
    // beside the name itself, which is the better find
    meta: ownName === name ? [] : [{ key: 'own-name', icon: modelIcons.client.icon, label: ownName }],
  }
}

/** A number is found as people in the country type it, with a leading zero. */
const describeReach = (user: Worker['user']): SearchItemMeta[] =>
  compact([
    user && { key: 'email', icon: 'at', label: user.email },
    user?.phone_number && {
      key: 'phone',
      icon: 'phone-square',
      label: user.phone_number.replace(/^\+31/, '0'),
      displayLabel: formatPhoneNumber(user.phone_number),
    },
  ])

/**
 * The user may be absent. The label then falls back to the word for a contact with the client's
 * name, as in "client-contact De Linde", and describeReach returns an empty list. The path takes
 * the client's id before the contact's own.
 */
const describeContact = (
  { id, client_id, client, user }: ClientContact,
  word: Translator,
): StaffSearchItem => ({
  key: `client-contact-${id}`,
  type: 'ClientContact',
  id,
  uri: staffRoutes.clients.contacts.show(client_id, id),
  label: user
    ? formatPersonName(user)
    : `${word('client-contact')} ${client?.name ?? word('missing-client')}`,
  icon: modelIcons.clientContact.icon,
  meta: describeReach(user),
})

/**
 * Handed to map as it is, which also passes the index: a second parameter added here would receive
 * that.
 */
const describeWorker = (worker: Worker): StaffSearchItem => ({
  key: `worker-${worker.id}`,
  type: 'Worker',
  id: worker.id,
  label: getWorkerName(worker),
  icon: modelIcons.worker.icon,
  meta: describeReach(worker.user),
})

/** The days around now first: a search shows some of its hits only. */
function sortByNearness(shifts: readonly Shift[]): Shift[] {
  // Read once, so that all shifts are measured from the same moment. A date without a time is
  // parsed as midnight UTC: at noon UTC on 9 March, the 9th and the 10th are both 12 hours away
  // and the 8th is 36. Ties keep the order they had, and sortBy returns a new array, which leaves
  // the one in the store as it was.
  const today = Date.now()
  return sortBy(shifts, [({ date }) => Math.abs(Date.parse(date) - today)])
}

/**
 * Everything that staff can find. Of equal hits the first show: locations and shifts are called after their
 * client, and so many would keep it out of sight.
 */
export const describeAll = (
  pages: readonly PageDefinition[],
  records: SearchedRecords,
  texts: SearchTexts,
): StaffSearchItem[] => [
  ...describePages(pages, texts.translate),
  ...describeJobs(records, texts),
  ...records.clients.map((client) => describeClient(client, texts)),
  ...records.clientContacts.map((contact) => describeContact(contact, texts.word)),
  ...records.workers.map(describeWorker),
  ...records.locations.map(describeLocation),
  ...describeShifts(sortByNearness(records.shifts), records, texts),
]

/**
 * Reads all that staff can find in the store as it is now. Nothing is described before the first call, and
 * nothing twice while the store stays as it was.
 */
export function useStaffSearchItems(): () => StaffSearchItem[] {
  // Undefined outside of a sync context; the records are then read as empty lists and only pages
  // can be found.
  const resources = useSyncContext()?.resources
  const { flatRoutes } = useRoutesContext()
  const shiftTexts = useShiftTexts()
  const word = useBundleTranslator('words')
  const translate = useBundleTranslator('staff')
  const nameOfClient = useNameOfClient()
  const store = useStore()
  // A change of any dependency, such as another language, makes a new atom without a cached value
  // and a new function, so the next call describes everything again.
  return useMemo(() => {
    // Each get makes what it reads a dependency of this atom. Jotai keeps the result until one of
    // those changes, which is why repeated calls return the same array.
    const itemsAtom = atom((get) => {
      // A resource that isn't there gives an empty list, so the other kinds can still be found.
      const read = <Name extends SyncedResourceName>(name: Name): readonly SyncedRecords[Name][] => {
        const resource = resources?.[name]
        return resource ? get(resource.state.enriched) : []
      }
      const records = {
        // without their related records, which take long to find for all shifts
        shifts: resources?.shifts ? get(resources.shifts.state.all) : [],
        jobs: read('jobs'),
        locations: read('locations'),
        clients: read('clients'),
        clientContacts: read('clientContacts'),
        workers: read('workers'),
        roles: read('roles'),
      }
      // The shifts are sorted by nearness to the moment at which this runs, and keep that order
      // for as long as the result is cached.
      return describeAll(flatRoutes, records, { ...shiftTexts, word, translate, nameOfClient })
    })
    // Reads without subscribing: a changed record doesn't render the component again, but the next
    // call sees it. Callers should therefore call this when they search, and not hold on to an
    // earlier list.
    return () => store.get(itemsAtom)
  }, [resources, flatRoutes, shiftTexts, word, translate, nameOfClient, store])
}
