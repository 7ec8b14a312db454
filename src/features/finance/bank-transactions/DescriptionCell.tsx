/*
 * Shows the description of a transfer shortened to the width of the column, with the full text and
 * the amounts behind it in a tooltip. The worker invoices count as they are and the other invoices
 * with their sign turned, so the rows add up to what is transferred.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Tag } from '@/ui/primitives/Tag'
import { space } from '@/ui/theme/styles'
import type { SepaTransactionProposal } from './sepaProposals'

/** So much of it fits the column. */
const shownLength = 45

/** What the worker reads with the transfer; what it is made up of shows under the pointer. */
export function DescriptionCell({ row: proposal }: { row: SepaTransactionProposal }) {
  const { word, attr } = useI18n()
  const { description, payable_to_name, worker_invoices, invoices } = proposal
  // A text of 45 characters stays whole; one of 46 is cut to 42 plus three dots, which is 45
  // again.
  const isLong = description.length > shownLength
  // A worker invoice of 100 and an invoice of 30 show as 100 and -30, a transfer of 70.
  return (
    <Tooltip
      wide
      icon="file"
      title={payable_to_name}
      trigger={
        <span title={description}>
          <IconLabel
            icon="info-circle"
            color="muted"
            label={isLong ? `${description.slice(0, shownLength - 3)}...` : description}
          />
        </span>
      }
    >
      <Quote>{description}</Quote>
      <Amounts>
        <thead>
          <tr>
            <th>{word('invoice')}</th>
            <th>{attr('amount')}</th>
          </tr>
        </thead>
        <tbody>
          {worker_invoices.map((invoice) => (
            <tr key={`worker-${invoice.id}`}>
              <td>
                <Tag {...modelIcons.workerInvoice} label={invoice.invoice_number} />
              </td>
              <td>{formatCurrency(invoice.total_amount_including_vat)}</td>
            </tr>
          ))}
          {invoices.map((invoice) => (
            <tr key={invoice.id}>
              <td>
                <Tag {...modelIcons.invoice} label={invoice.invoice_number} />
              </td>
              <td>{formatCurrency(-invoice.total_amount_including_vat)}</td>
            </tr>
          ))}
        </tbody>
      </Amounts>
    </Tooltip>
  )
}

/**
 * Wraps, since the full description can be much longer than what the column shows.
 */
const Quote = styled.blockquote`
  margin: ${space(1, 0)};
  font-style: italic;
  white-space: normal;
`

/**
 * Digits of equal width keep the amounts lined up on the right.
 */
const Amounts = styled.table`
  th,
  td {
    padding: ${space(1, 2, 1, 0)};
    text-align: left;
  }

  th:last-child,
  td:last-child {
    padding-right: 0;
    text-align: right;
    font-variant-numeric: tabular-nums;
  }
`
