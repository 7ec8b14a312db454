import type { PlatformRecord } from '@/core/store/record'
import { isObject } from '@/core/util/isObject'
import { compact } from '@/core/util/lists'
import type { CostComponentType } from '@/domain/records/enumKeys'
import { isSignupIncomplete } from '@/domain/store/userState'
import type { Database } from '../../database'
import { type TableName, tableModels } from '../../tables'
import { refuse } from '../http/refusal'
import { toSnakeCase } from './resourceNames'

/** Rules and catalogues on which other records go on relying, such as the price of a shift that was booked. */
const reliedOn: readonly TableName[] = [
  ...(['clientRateAgreements', 'contractTypes', 'costComponents', 'documentTypes'] as const),
  ...(['invoiceMethods', 'marginFormulas', 'payoutMethods', 'placementTypes', 'roles'] as const),
  ...(['salaryHouses', 'shiftTypeSets', 'signingMethods', 'signupFlows', 'workerRateAgreements'] as const),
]

/** Whose references count, the most telling first. Workers are given their roles by the roles themselves. */
const referringTables: readonly (readonly [table: TableName, one: string, many: string])[] = [
  ['shifts', 'dienst', 'diensten'],
  ['declarations', 'declaratie', 'declaraties'],
  ['placements', 'plaatsing', 'plaatsingen'],
  ['jobs', 'vacature', 'vacatures'],
  ['contracts', 'contract', 'contracten'],
  ['documents', 'document', 'documenten'],
  ['payouts', 'uitbetaling', 'uitbetalingen'],
  ['invoiceBatches', 'factuurbatch', 'factuurbatches'],
  ['fees', 'kostenpost', 'kostenposten'],
  ['workerRateAgreements', 'tariefafspraak met een kandidaat', 'tariefafspraken met kandidaten'],
  ['clientRateAgreements', 'tariefafspraak met een klant', 'tariefafspraken met klanten'],
  ['clientInvoicePreferences', 'factuurvoorkeur', 'factuurvoorkeuren'],
  ['salaryHouses', 'tariefhuis', 'tariefhuizen'],
  ['roles', 'rol', 'rollen'],
  ['marginFormulas', 'margeberekening', 'margeberekeningen'],
  ['payoutMethods', 'uitbetalingsmethode', 'uitbetalingsmethodes'],
  ['placementTypes', 'plaatsingstype', 'plaatsingstypes'],
  ['contractTypes', 'contracttype', 'contracttypes'],
  ['pools', 'pool', 'pools'],
  ['signupFlows', 'inschrijfformulier', 'inschrijfformulieren'],
  ['users', 'lopende inschrijving', 'lopende inschrijvingen'],
]

/** What to do instead, where there is something. */
const ways: { readonly [Name in TableName]?: string } = {
  clientRateAgreements: 'Je kunt deze afspraak wel een einddatum geven.',
  roles: 'Je kunt deze rol wel archiveren.',
  shiftTypeSets: 'Een nieuwe set die je erboven zet, gaat voor.',
  signupFlows: 'Je kunt dit formulier wel uitzetten.',
  workerRateAgreements: 'Je kunt deze afspraak wel een einddatum geven.',
}

const listFormat = new Intl.ListFormat('nl')

/** Whether a field of that name holds the id, at any depth: alone or in a list. */
const names = (value: unknown, field: RegExp, id: number): boolean =>
  typeof value === 'object' &&
  value !== null &&
  Object.entries(value).some(([name, inner]) =>
    field.test(name) ? [inner].flat().includes(id) : names(inner, field, id),
  )

/** Whether a condition asks for a document of the type: nobody could have one any more. */
const asksForDocument = (value: unknown, typeId: number): boolean =>
  typeof value === 'string'
    ? value.split('.').at(-1) === `documentType:${typeId}`
    : isObject(value) && Object.values(value).some((inner) => asksForDocument(inner, typeId))

/** Prices are made with the first component of each of these types. */
const neededTypes: readonly CostComponentType[] = ['SalaryBase', 'SalarySurcharge', 'MediationAmount']

function requireOtherOfType(database: Database, id: number): void {
  const components = database.all('costComponents')
  const type = components.find((one) => one.id === id)?.type
  const hasOther = components.some((one) => one.id !== id && one.type === type)
  if (type && neededTypes.includes(type) && !hasOther && database.all('marginFormulas').length) {
    throw refuse(409, 'Alle tarieven worden hiermee berekend. Je kunt wel de naam wijzigen.')
  }
}

/** Who has signed up needs the form of the signup no more. */
const listReferring = (database: Database, table: TableName): readonly PlatformRecord[] =>
  table === 'users' ? database.all(table).filter((user) => isSignupIncomplete(user)) : database.all(table)

/** Refuses to delete what others can't do without, and says which those are. */
export function requireUnused(database: Database, table: TableName, { id }: PlatformRecord): void {
  if (!reliedOn.includes(table)) return
  const model = toSnakeCase(tableModels[table])
  // also "client_salary_house_id"
  const field = new RegExp(`(^|_)${model}_ids?$`)
  const typeIds =
    table === 'shiftTypeSets'
      ? database.all('shiftTypes').flatMap((type) => (type.shift_type_set_id === id ? type.id : []))
      : []
  const isUser = (record: PlatformRecord) =>
    names(record, field, id) ||
    (table === 'documentTypes' && asksForDocument(record, id)) ||
    typeIds.some((typeId) => names(record, /^shift_type_id$/, typeId))
  const uses = referringTables.flatMap(([name, one, many]) => {
    const count = listReferring(database, name).filter(isUser).length
    return count ? `${count} ${count === 1 ? one : many}` : []
  })
  if (table === 'costComponents' && !uses.length) requireOtherOfType(database, id)
  if (!uses.length) return
  const reason = `Dit is nog in gebruik bij ${listFormat.format(uses.slice(0, 3))} en kan niet worden verwijderd.`
  throw refuse(409, compact([reason, ways[table]]).join(' '))
}
