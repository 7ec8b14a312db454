/*
 * Builds the clients of the demo, each with locations, two contacts, an invoice preference and
 * rate agreements. The index of a client settles its id, industry, region and name; chance fills
 * in much of the rest. Rows are inserted in the order in which they refer to each other: addresses
 * before locations, locations before the contacts whose roles list them, and the main contact
 * before the client that names it as signer. Locations and contacts mention the client before its
 * own row exists, which is why its id is fixed beforehand as index + 1.
 */
import type { User } from '@/core/auth/user'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { Address, Client, ClientContact, Location } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { type IndustryName, industries } from '../catalogue/industries'
import { cycle, type Demo, round } from '../demo'
import { type DemoCosts, type DemoMethods, groupedInvoices } from '../finance/costs'
import { clientValues, contactValues, locationValues } from '../settings/attributes'
import type { DemoRole, DemoShiftType } from '../settings/roles'
import type { Region } from '../towns'
import { addAddress, pickStreet } from './addresses'
import { addUser, inventName } from './users'
import type { DemoWorker } from './workers'

/**
 * All locations of one client share the same client object.
 */
export interface DemoLocation {
  id: RecordId
  record: Location
  address: Address
  client: DemoClient
}

/**
 * The contact and its user are the manager; the second contact of a client is found only in the
 * database.
 */
export interface DemoClient {
  id: RecordId
  record: Client
  region: Region
  industry: IndustryName
  contact: ClientContact
  contactUser: User
}

/**
 * What has to exist before the first client is added; the same setup serves them all.
 */
interface ClientSetup {
  roles: readonly DemoRole[]
  shiftTypes: readonly DemoShiftType[]
  methods: DemoMethods
  costs: DemoCosts
  workers: readonly DemoWorker[]
  createdBy: User
}

/** Names go round within an industry; from the second time on the city makes the difference. */
function nameClient(demo: Demo, index: number, city: string): string {
  const industry = cycle(demo.industries, index)
  const before = Array.from({ length: index }, (_, earlier) => cycle(demo.industries, earlier))
  const names = industries[industry].clients
  // Counts the earlier clients of the same industry. With two industries, index 4 falls in the
  // first one, after indexes 0 and 2, so its position is 2 and it takes the third name. If the
  // industry has only two names, it gets the first again with the city behind it.
  const position = before.filter((each) => each === industry).length
  return position < names.length ? cycle(names, position) : `${cycle(names, position)} ${city}`
}

/**
 * An email is passed for the first client only; it brings a fixed name with it, while other
 * managers get an invented one. The spread leaves the email key out altogether when there is none.
 */
function addContacts(demo: Demo, clientId: RecordId, locations: readonly Location[], email?: string) {
  const { database } = demo
  // Roles are kept per location, as an object from location id to the roles held there.
  const rolesAt = (places: readonly Location[], roles: ClientContactLocationRole[]) =>
    Object.fromEntries(places.map(({ id }) => [id, roles]))
  const contactUser = addUser(demo, {
    type: 'Client',
    name: email
      ? { first_name: 'Karin', last_name_prefix: null, last_name: 'Hofman' }
      : inventName(demo).name,
    ...(email && { email }),
  })
  const contact = database.insert('clientContacts', {
    client_id: clientId,
    user_id: contactUser.id,
    location_roles: rolesAt(locations, [
      ...(['View', 'Edit', 'PrimaryContact', 'FinancialContact', 'DeclarationApproval'] as const),
    ]),
    flags: { hide_rates: false, hide_contracts: false },
    ...contactValues('Manager'),
  })
  // The second contact shows the restricted side: viewing at the first location only, with rates
  // and contracts hidden.
  database.insert('clientContacts', {
    client_id: clientId,
    user_id: addUser(demo, { type: 'Client', name: inventName(demo).name }).id,
    location_roles: rolesAt(locations.slice(0, 1), ['View']),
    flags: { hide_rates: true, hide_contracts: true },
    ...contactValues('Teamleider'),
  })
  return { contact, contactUser }
}

function addRateAgreements(
  { database }: Demo,
  { roles, shiftTypes, costs, createdBy }: ClientSetup,
  clientId: RecordId,
  industry: IndustryName,
  paysByShiftType: boolean,
): void {
  const ownShiftTypes = shiftTypes.filter((type) => type.industry === industry)
  // Gives either one fixed rate per role or the same rate under each shift type's key, with one
  // and a half times as much at weekends: 40 becomes 60. The set is taken from the first shift
  // type of the industry, so all types of an industry are expected to belong to one set.
  const chooseRate = ({ id, template: { clientRate } }: DemoRole): RateAgreement => {
    const shared = { role_ids: [id], vat_is_included: false, apply_worker_rate_surcharges: 'All' as const }
    if (!paysByShiftType) return { ...shared, type: 'Fixed', fixed_rate: clientRate }
    const rate = { rate: clientRate, additional_rates: { weekend: round(clientRate * 1.5) } }
    return {
      ...shared,
      type: 'ShiftTypeSet',
      shift_type_set_id: ownShiftTypes[0]?.record.shift_type_set_id,
      shift_type_rates: Object.fromEntries(ownShiftTypes.map(({ record }) => [record.key, rate])),
    }
  }
  for (const role of roles.filter((each) => each.industry === industry)) {
    database.insert('clientRateAgreements', {
      client_id: clientId,
      title: `${role.template.title} ${paysByShiftType ? 'per diensttype' : 'per uur'}`,
      rate: chooseRate(role),
      declaration_settings: {
        declarable_expenses: [
          { cost_component_id: costs.travel.id, settings: { max_value: 120 } },
          { cost_component_id: costs.parking.id, settings: {} },
        ],
      },
      sort_order: 1,
      created_by_user_id: createdBy.id,
    })
  }
}

function addClient(demo: Demo, setup: ClientSetup, index: number): DemoLocation[] {
  const { database, random, regions, size, mailDomain } = demo
  const id = index + 1
  const industry = cycle(demo.industries, index)
  const region = cycle(regions, index)
  const street = pickStreet(demo, region)
  // The first client has exactly two locations, so what is shown for it doesn't hang on chance;
  // the others draw a number.
  const places = Array.from({ length: index === 0 ? 2 : random.integer(1, 3) }, (_, place) => {
    // The first location lies on the street picked above, whose city also serves in the client's
    // name. It has no name of its own, while later ones are called after a department. Cost
    // centres combine client and place: client 3 at place 1 gets KP-1031.
    const address = addAddress(demo, place === 0 ? street : pickStreet(demo, region))
    const record = database.insert('locations', {
      client_id: id,
      name: place === 0 ? null : cycle(industries[industry].departments, place),
      address_id: address.id,
      geo_location: address.geo_location,
      cost_center: `KP-${1000 + id * 10 + place}`,
      created_by_user_id: setup.createdBy.id,
      ...locationValues(demo),
    })
    return { address, record }
  })
  const locations = places.map(({ record }) => record)
  const { contact, contactUser } = addContacts(
    demo,
    id,
    locations,
    index === 0 ? `klant@${mailDomain}` : undefined,
  )
  const name = nameClient(demo, index, street.city)
  const office = places[0]?.address
  // The id must equal the one already written into the locations and contacts.
  const record = database.insert('clients', {
    id,
    name,
    billing_address:
      office && `${name}\n${office.street} ${office.house_number}\n${office.postal_code} ${office.city}`,
    billing_email: `facturen${id}@klant.example`,
    chamber_of_commerce_number: String(random.integer(10_000_000, 49_999_999)),
    office_address_id: office?.id,
    contract_signer_contact_id: contact.id,
    created_by_user_id: setup.createdBy.id,
    ...clientValues(
      demo,
      setup.workers.map((worker) => worker.id),
    ),
  })
  database.insert('clientInvoicePreferences', {
    client_id: id,
    invoice_method_id: setup.methods.invoices.id,
    sort_order: 1,
    preferences: { ...groupedInvoices, automatic_processing: random.pick(['Weekly', 'Monthly'] as const) },
  })
  // Only with more than three clients do some pay by shift type: those at index 2, 11, 20 and so
  // on.
  addRateAgreements(demo, setup, id, industry, size.clients > 3 && index % 9 === 2)
  const client: DemoClient = { id, record, region, industry, contact, contactUser }
  return places.map((place) => ({ id: place.record.id, ...place, client }))
}

/** The locations of all clients; "klant" signs in for the first client. */
export const addClients = (demo: Demo, setup: ClientSetup): DemoLocation[] =>
  Array.from({ length: demo.size.clients }, (_, index) => addClient(demo, setup, index)).flat()
