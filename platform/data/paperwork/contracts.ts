/*
 * Draws up contracts for clients and placements, with their PDFs, invitations and signatures.
 * addContracts decides who gets one and in which status, and addContract turns each agreement into
 * records. Two tables keyed by status then decide how many versions of the text exist and how many
 * parties have signed. Most choices depend on the position in the list and not on chance, so
 * reordering clients or placements changes who has which contract.
 */
import type { User } from '@/core/auth/user'
import { formatDate } from '@/core/dates/format'
import { formatPersonName } from '@/core/titles/personName'
import type { Contract, ContractType } from '@/domain/records/contracts'
import type { ContractParty, ContractSigningStatus, ContractVersionType } from '@/domain/records/enumKeys'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { addDays, atTime, earliest } from '../calendar'
import { type Demo, mostPaperwork } from '../demo'
import { addPdf } from '../files'
import type { DemoClient } from '../people/clients'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import { custom } from '../settings/attributes'
import type { DemoContractTypes } from '../settings/contractTypes'

interface ContractSetup {
  types: DemoContractTypes
  staff: DemoStaff
}

/**
 * Cooperation contracts name a client, employment contracts a worker, and assignments both of them
 * plus the placement. What is absent is stored as null.
 */
interface Agreement {
  type: ContractType
  status: ContractSigningStatus
  validFrom: ApiDate
  validThrough: ApiDate | null
  client?: DemoClient
  worker?: DemoWorker
  placementId?: RecordId
}

/** What stands below the title of a contract. */
const writeContractLines = (
  partyNames: readonly string[],
  { valid_from, valid_through }: Pick<Contract, 'valid_from' | 'valid_through'>,
): string[] => [
  `Tussen ${partyNames.join(' en ')}`,
  `Geldig vanaf ${formatDate(valid_from, 'nl')}${valid_through ? ` tot en met ${formatDate(valid_through, 'nl')}` : ''}`,
]

/** Of the parties, how many have signed. */
const signaturesOf: Record<ContractSigningStatus, number> = {
  Pending: 0,
  Unsigned: 0,
  PartiallySigned: 1,
  FullySigned: 3,
  Expired: 1,
  Cancelled: 0,
  Failed: 0,
}

/**
 * One PDF for each entry, in this order. Pending and Failed have no text yet, so addContract also
 * skips their invitations. The last entry must fit the number of signatures in the table above.
 */
const versionsOf: Record<ContractSigningStatus, ContractVersionType[]> = {
  Pending: [],
  Unsigned: ['Unsigned'],
  PartiallySigned: ['Unsigned', 'PartiallySigned'],
  FullySigned: ['Unsigned', 'FullySigned'],
  Expired: ['Unsigned', 'PartiallySigned'],
  Cancelled: ['Unsigned'],
  Failed: [],
}

function addContract(demo: Demo, { types, staff }: ContractSetup, agreement: Agreement): void {
  const { database, random, now } = demo
  const { type, status, worker, client, validFrom } = agreement
  // Created two days before the contract starts and changed one day before. For a start in the
  // future these moments would lie ahead of the demo's clock, so they are capped at now.
  const at = {
    created_at: earliest(atTime(addDays(validFrom, -2), '13:10'), now),
    updated_at: earliest(atTime(addDays(validFrom, -1), '19:45'), now),
  }
  // Inserted before its files, because their names and the versions use its id.
  const contract = database.insert('contracts', {
    ...at,
    contract_type_id: type.id,
    signing_method_id: types.signingMethod.id,
    client_id: client?.id ?? null,
    worker_id: worker?.id ?? null,
    placement_id: agreement.placementId ?? null,
    location_ids: null,
    role_ids: null,
    valid_from: validFrom,
    valid_through: agreement.validThrough,
    signing_status: status,
    client_contract_signer_contact_id: client?.contact.id ?? null,
    signing_adapter_log: status === 'Failed' ? 'De sjabloon kon niet worden geopend.' : null,
    [custom('kenmerk')]: `VL-${random.integer(1000, 9999)}`,
  })
  // The planner signs for the agency. A client or worker that the agreement lacks has no signer,
  // and the text then shows the name of the party instead of a person.
  const signers = { Tenant: staff.planner, Client: client?.contactUser, Worker: worker?.user }
  const names = type.parties.map((party) => {
    const user = signers[party]
    return user ? formatPersonName(user) : party
  })
  // Versions count from 1 in both the file name and the order: contract 7 gets contract-7-1 and
  // then contract-7-2.
  for (const [index, version] of versionsOf[status].entries()) {
    const file = addPdf(demo, `contract-${contract.id}-${index + 1}`, type.title, [
      ...writeContractLines(names, contract),
      // the others are still to be signed, on this very text
      ...(version === 'FullySigned' ? ['Ondertekend via het platform'] : []),
    ])
    database.insert('contractVersions', {
      ...at,
      contract_id: contract.id,
      type: version,
      file_id: file.id,
      order: index + 1,
    })
  }
  if (versionsOf[status].length) addSignatures(demo, contract.id, agreement, signers, at.updated_at)
}

/**
 * Parties sign in the order in which the contract type lists them. With 1 signature the first has
 * signed and the rest have an open invitation. The 3 of a fully signed contract covers all
 * parties, as there are three kinds.
 */
function addSignatures(
  { database, random }: Demo,
  contractId: RecordId,
  { type, status }: Agreement,
  signers: Record<ContractParty, Pick<User, 'email' | 'id'> | undefined>,
  signedAt: string,
): void {
  for (const [index, party] of type.parties.entries()) {
    const hasSigned = index < signaturesOf[status]
    const shared = { created_at: signedAt, updated_at: signedAt, contract_id: contractId, party }
    // Each party is invited, signed or not, and receives just the template fields that are its
    // own. Without a signer the email is an empty text.
    database.insert('contractInvitations', {
      ...shared,
      email: signers[party]?.email ?? '',
      user_id: signers[party]?.id,
      signed_at: hasSigned ? signedAt : null,
      fields: type.template_fields.filter((field) => field.party === party),
      secret: random.key(32),
    })
    // The log of actions holds signatures only, so a party that has yet to sign stops here.
    if (!hasSigned) continue
    database.insert('contractActions', {
      ...shared,
      action: 'Signed',
      description: 'Heeft het contract ondertekend',
      ip_address: '192.0.2.14',
      user_agent: 'Mozilla/5.0 (Windows NT 10.0; Win64; x64)',
    })
  }
}

const unfinished: readonly ContractSigningStatus[] = [
  'Pending',
  'Unsigned',
  'PartiallySigned',
  'Expired',
  'Cancelled',
  'Failed',
]

/** For so many days after their first shift new employees wait for a contract. */
const daysOfDelay = 35

/** Contracts with the clients and for the placements; some work has none yet. */
export function addContracts(
  demo: Demo,
  setup: ContractSetup,
  clients: readonly DemoClient[],
  workers: readonly DemoWorker[],
): void {
  const { database, random, today } = demo
  const clientsById = new Map(clients.map((client) => [client.id, client]))
  const workersById = new Map(workers.map((worker) => [worker.id, worker]))
  // One in nine is unfinished, and these go through the list in turn: index 4 is Pending, 13
  // Unsigned, 22 PartiallySigned, until 58 starts again at Pending.
  const chooseStatus = (index: number): ContractSigningStatus =>
    index % 9 === 4 ? (unfinished[Math.floor(index / 9) % unfinished.length] ?? 'Unsigned') : 'FullySigned'

  for (const [index, client] of clients.entries()) {
    // Every sixth client has a partly signed contract. Positions 1, 5, 9 and so on have an end
    // date, twice the position in days from today: 2, 10, 18.
    addContract(demo, setup, {
      type: setup.types.cooperation,
      status: index % 6 === 5 ? 'PartiallySigned' : 'FullySigned',
      validFrom: addDays(today, -random.integer(60, 400)),
      // some are for a year, which is nearly over
      validThrough: index % 4 === 1 ? addDays(today, index * 2) : null,
      client,
    })
  }

  // Employees have one contract for all their placements, so this remembers whose turn has been.
  // The self-employed get one for each placement.
  const employed = new Set<RecordId>()
  for (const [index, placement] of database.all('placements').slice(0, mostPaperwork).entries()) {
    const worker = workersById.get(placement.worker_id)
    // The first payout method in the table is taken to be the one for employees, so this depends
    // on the order in which the methods were inserted.
    const isSalaried = placement.payout_method_id === database.all('payoutMethods')[0]?.id
    // Positions 12, 37, 62 and so on go without a contract. An employee skipped that way is not
    // remembered and can still get one through a later placement.
    if (!worker || (isSalaried && employed.has(worker.id)) || index % 25 === 12) continue
    if (isSalaried) employed.add(worker.id)
    // Comes after the worker is remembered. The other way round, a later placement of the same new
    // employee would be considered again. A start exactly 35 days ago does get a contract.
    if (isSalaried && placement.valid_from > addDays(today, -daysOfDelay)) continue
    addContract(demo, setup, {
      type: isSalaried ? setup.types.employment : setup.types.assignment,
      status: chooseStatus(index),
      validFrom: placement.valid_from,
      validThrough: addDays(placement.valid_from, isSalaried ? 365 : 180),
      client: isSalaried ? undefined : clientsById.get(placement.client_id),
      worker,
      placementId: isSalaried ? undefined : placement.id,
    })
  }
}
