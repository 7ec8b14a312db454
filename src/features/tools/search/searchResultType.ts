/*
 * Registers the types of things that staff can find, each with its colour, its icon and a function
 * that makes the path it opens. Where an id is enough, toRecordPage wraps the route's function;
 * pages and client contacts bring their own uri, a contact's path needing the id of its client
 * too. Both ways end at '/' when the id or uri is absent.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'

interface SearchTarget {
  /** Of a record. */
  id?: RecordId
  /** Of what has no path by its id alone. */
  uri?: string
}

const getOwnUri = ({ uri }: SearchTarget) => uri ?? '/'

/**
 * Compares with undefined, so an id of 0 would still get its own page.
 */
const toRecordPage =
  (getPath: (id: RecordId) => string) =>
  ({ id }: SearchTarget) =>
    id === undefined ? '/' : getPath(id)

const { clients, jobs, shifts, workers } = staffRoutes

/** What staff can find, with the page that each opens. */
export const SearchResultType = registerEnum(
  'SearchResultType',
  ['Page', 'Worker', 'Location', 'Client', 'ClientContact', 'Job', 'Shift'],
  {
    Page: { color: 'primary', icon: 'file', getStaffUri: getOwnUri },
    Worker: {
      color: 'secondary',
      icon: 'address-card',
      getStaffUri: toRecordPage((id) => workers.show(id).$),
    },
    Location: {
      color: 'tertiary',
      icon: 'building',
      getStaffUri: toRecordPage((id) => clients.locations.show(id).$),
    },
    Client: {
      color: 'primary',
      icon: modelIcons.client.icon,
      getStaffUri: toRecordPage((id) => clients.show(id).$),
    },
    ClientContact: { color: 'primary', icon: modelIcons.clientContact.icon, getStaffUri: getOwnUri },
    Job: { color: 'tertiary', icon: modelIcons.job.icon, getStaffUri: toRecordPage((id) => jobs.show(id).$) },
    Shift: { color: 'primary', icon: modelIcons.shift.icon, getStaffUri: toRecordPage(shifts.inspect) },
  },
)
/**
 * Shares its name with the constant, so one import gives both the value and the type.
 */
export type SearchResultType = KeyOf<typeof SearchResultType>
