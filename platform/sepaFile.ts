/*
 * Builds a SEPA credit transfer file as a tree of name and content pairs, which write turns into
 * indented XML. Totals, debtor and transactions are made first and then placed in the one document
 * tree. All transactions go into a single payment block, so the group header and that block share
 * the same totals.
 */
import { sumBy } from 'es-toolkit'
import type { SepaTransaction } from '@/domain/actions/bankTransactions'
import type { ApiDateTime, Money } from '@/domain/records/values'
import { toLatinLetters } from './latinLetters'

interface SepaFile {
  /** At most 35 characters; no two files have the same. */
  reference: string
  /**
   * Date and time with a space between them, such as '2030-01-02 09:30:00'; the code below relies
   * on the date being the first 10 characters.
   */
  createdAt: ApiDateTime
  debtor: { name: string; iban: string }
  transactions: readonly SepaTransaction[]
}

/** What banks take: no letters but Latin ones, no signs beyond these, no more than so many characters. */
export const toBankText = (text: string, length: number): string =>
  toLatinLetters(text)
    .replace(/[^A-Za-z0-9/\-?:().,'+ ]/g, ' ')
    .slice(0, length)
    .trim()

/**
 * Either the text of a leaf or a list of child elements, written in the order given.
 */
type Content = string | readonly Element[]
/**
 * The name may carry attributes after a space, as in 'InstdAmt Ccy="EUR"'; the closing tag takes
 * just the part before the first space.
 */
type Element = readonly [name: string, content: Content]

/**
 * Text is written exactly as given, without escaping. Names and descriptions come through
 * toBankText, which has already turned signs such as & and < into spaces.
 */
const write = ([name, content]: Element, indent: string): string =>
  typeof content === 'string'
    ? `${indent}<${name}>${content}</${name.split(' ')[0]}>`
    : [
        `${indent}<${name}>`,
        ...content.map((each) => write(each, `${indent}  `)),
        `${indent}</${name.split(' ')[0]}>`,
      ].join('\n')

/**
 * Two decimals with a point: 12.5 becomes '12.50'.
 */
const toAmount = (amount: Money) => amount.toFixed(2)

const account = (iban: string): Content => [['Id', [['IBAN', iban]]]]

/** A credit transfer for the bank, as the standard pain.001.001.09 has it; the order of elements is fixed. */
export function writeSepaFile({ reference, createdAt, debtor, transactions }: SepaFile): string {
  // Amounts are summed as whole cents, because adding fractions drifts: 0.1 + 0.2 is not exactly
  // 0.3, but 10 + 20 cents gives '0.30'.
  const totals: Element[] = [
    ['NbOfTxs', String(transactions.length)],
    ['CtrlSum', toAmount(sumBy(transactions, ({ amount }) => Math.round(amount * 100)) / 100)],
  ]
  const party: Content = [['Nm', toBankText(debtor.name, 70)]]
  // Numbering starts at 1, so the second transaction of reference 'ABC' gets 'ABC-2'. As
  // references differ between files, these ids do too.
  const transfers = transactions.map(
    ({ iban, iban_name, description, amount }, index): Element => [
      'CdtTrfTxInf',
      [
        ['PmtId', [['EndToEndId', `${reference}-${index + 1}`]]],
        ['Amt', [['InstdAmt Ccy="EUR"', toAmount(amount)]]],
        ['Cdtr', [['Nm', toBankText(iban_name, 70)]]],
        ['CdtrAcct', account(iban)],
        ['RmtInf', [['Ustrd', toBankText(description, 140)]]],
      ],
    ],
  )
  // With createdAt '2030-01-02 09:30:00' the creation time is written as '2030-01-02T09:30:00' and
  // the requested execution date as '2030-01-02', the same day.
  const document: Element = [
    'Document xmlns="urn:iso:std:iso:20022:tech:xsd:pain.001.001.09"',
    [
      [
        'CstmrCdtTrfInitn',
        [
          [
            'GrpHdr',
            [['MsgId', reference], ['CreDtTm', createdAt.replace(' ', 'T')], ...totals, ['InitgPty', party]],
          ],
          [
            'PmtInf',
            [
              ['PmtInfId', reference],
              ['PmtMtd', 'TRF'],
              ...totals,
              ['PmtTpInf', [['SvcLvl', [['Cd', 'SEPA']]]]],
              ['ReqdExctnDt', [['Dt', createdAt.slice(0, 10)]]],
              ['Dbtr', party],
              ['DbtrAcct', account(debtor.iban)],
              ['DbtrAgt', [['FinInstnId', [['Othr', [['Id', 'NOTPROVIDED']]]]]]],
              ['ChrgBr', 'SLEV'],
              ...transfers,
            ],
          ],
        ],
      ],
    ],
  ]
  return `<?xml version="1.0" encoding="UTF-8"?>\n${write(document, '')}\n`
}
