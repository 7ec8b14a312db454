/*
 * Defines the custom attributes of each model and produces demo values for them. The definitions
 * are stored once per model, while the value builders return plain objects to be merged into a
 * record, as addWorker does. Both sides reach an attribute through the same word passed to custom,
 * and nothing checks that they agree, so change a word in both places.
 */
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import { type AttributeModel, attributeModelKeys } from '@/domain/records/enumKeys'
import type { CustomAttributes } from '@/domain/records/values'
import { type Demo, dutch } from '../demo'

/**
 * The word is filled up with zeros: talen becomes custom_talen00000000000. Padding never shortens,
 * so a word of more than 16 letters would break the fixed length.
 */
type CustomName = `custom_${string}`

/** The name of a custom attribute: it ends in 16 characters, which in the demo can be read. */
export const custom = (word: string): CustomName => `custom_${word.padEnd(16, '0')}`

/**
 * Attributes may be empty unless the options say otherwise, as these are spread last.
 */
const define = (
  word: string,
  type: AttributeDefinition['type'],
  label: string,
  options: Partial<AttributeDefinition> = {},
): AttributeDefinition => ({ type, name: custom(word), label: dutch(label), nullable: true, ...options })

/**
 * A function and not a constant, because the trades to choose from are known only when the demo is
 * built.
 */
const listWorkerAttributes = (trades: string[]): AttributeEntry[] => [
  define('beroepen', 'enumMultiple', 'Beroepen', { options: trades, policyClient: 'None' }),
  define('kledingmaat', 'enum', 'Kledingmaat', { options: ['S', 'M', 'L', 'XL'] }),
  define('talen', 'enumMultiple', 'Talen', { options: ['Nederlands', 'Engels', 'Duits', 'Arabisch'] }),
  define('rijbewijs', 'boolean', 'Rijbewijs B', { defaultValue: false }),
  {
    type: 'group',
    name: `group_${'achtergrond'.padEnd(16, '0')}`,
    label: dutch('Achtergrond'),
    attributes: [
      define('bignummer', 'text', 'BIG-nummer', { maxLength: 11, policyClient: 'ReadOnlyWithRelationship' }),
      define('ervaring', 'number', 'Jaren ervaring', {
        minValue: 0,
        maxValue: 50,
        decimals: 0,
        unit: 'jaar',
      }),
      define('intake', 'date', 'Datum intake', { policyWorker: 'None', policyClient: 'None' }),
      define('vroegstetijd', 'time', 'Vroegste begintijd'),
    ],
  },
  define('noodnummer', 'phoneNumber', 'Telefoonnummer bij nood', { policyClient: 'None' }),
  define('begeleider', 'modelId', 'Maatje', { resource: 'workers', policyClient: 'None' }),
  define('bijzonderheden', 'longText', 'Bijzonderheden', { policyClient: 'None', policyWorker: 'None' }),
]

/**
 * Leaving Worker out of the type makes the compiler ask for every other model here, so a new model
 * can't be forgotten.
 */
const attributesByModel: Record<Exclude<AttributeModel, 'Worker'>, AttributeEntry[]> = {
  Client: [
    define('website', 'url', 'Website'),
    define('algemenemail', 'email', 'Algemeen e-mailadres'),
    define('kredietlimiet', 'currency', 'Kredietlimiet', { policyClient: 'None', policyWorker: 'None' }),
    define('vasteploeg', 'modelIdMultiple', 'Vaste ploeg', { resource: 'workers', policyWorker: 'None' }),
  ],
  ClientContact: [define('functie', 'text', 'Functie')],
  Location: [
    define('route', 'longText', 'Route en aanmelden'),
    define('parkeren', 'boolean', 'Gratis parkeren'),
  ],
  Shift: [define('meenemen', 'text', 'Meenemen')],
  Job: [define('dienstverband', 'enum', 'Soort werk', { options: ['Structureel', 'Tijdelijk'] })],
}

export function addAttributeConfigurations({ database }: Demo, trades: string[]): void {
  // Worker joins the fixed lists here, which completes the record for the loop over all model
  // keys.
  const attributes = { ...attributesByModel, Worker: listWorkerAttributes(trades) }
  for (const model of attributeModelKeys) {
    database.insert('attributeConfigurations', { model, model_attributes: attributes[model] })
  }
}

/**
 * The trades should be among those given to addAttributeConfigurations, or the worker has a choice
 * that the definition doesn't offer. Attributes defined inside the group, such as ervaring and
 * intake, are stored at the top level like the rest. The bignummer and bijzonderheden get no
 * value.
 */
export const workerValues = (
  { random, today }: Demo,
  trades: string[],
  mentorId: number | null,
): CustomAttributes => ({
  [custom('beroepen')]: trades,
  [custom('kledingmaat')]: random.pick(['S', 'M', 'L', 'XL']),
  [custom('talen')]: random.chance(0.7) ? ['Nederlands', 'Engels'] : ['Nederlands'],
  [custom('rijbewijs')]: random.chance(0.6),
  [custom('ervaring')]: random.integer(0, 25),
  [custom('intake')]: today,
  [custom('vroegstetijd')]: random.pick(['06:30', '07:00', '08:00']),
  [custom('noodnummer')]: `+316${random.integer(10_000_000, 59_999_999)}`,
  [custom('begeleider')]: mentorId,
})

/**
 * The credit limit is a round amount from 5,000 to 50,000. The regular crew has three different
 * workers, or fewer when the list is shorter.
 */
export const clientValues = ({ random }: Demo, workerIds: number[]): CustomAttributes => ({
  [custom('website')]: 'https://www.klant.example',
  [custom('algemenemail')]: 'info@klant.example',
  [custom('kredietlimiet')]: random.integer(5, 50) * 1000,
  [custom('vasteploeg')]: random.sample(workerIds, 3),
})

export const contactValues = (position: string): CustomAttributes => ({ [custom('functie')]: position })

export const locationValues = ({ random }: Demo): CustomAttributes => ({
  [custom('route')]: 'Meld je bij de receptie; de teamleider haalt je op.',
  [custom('parkeren')]: random.chance(0.5),
})

/**
 * One object shared by all who import it, so copy it into a record and don't change it.
 */
export const shiftValues: CustomAttributes = { [custom('meenemen')]: 'Legitimatie en dichte schoenen' }

export const jobValues: CustomAttributes = { [custom('dienstverband')]: 'Structureel' }
