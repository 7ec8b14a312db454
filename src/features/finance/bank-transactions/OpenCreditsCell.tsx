import { staffRoutes } from '@/core/routes/staffRoutes'
import { LabelLink } from '@/domain/labels/LabelLink'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import type { SepaTransactionProposal } from './sepaProposals'

/** What the worker has to pay back: a transfer doesn't settle it. */
export const OpenCreditsCell = ({ row: { open_credits } }: { row: SepaTransactionProposal }) => (
  <Flex vertical>
    {open_credits.map(({ id, invoice_number, total_amount_including_vat }) => (
      <LabelLink key={id} to={staffRoutes.administration.workerInvoices.show(id)}>
        <IconLabel
          icon={modelIcons.workerInvoice.icon}
          color="warning"
          label={`${formatCurrency(-total_amount_including_vat)} (${invoice_number})`}
        />
      </LabelLink>
    ))}
  </Flex>
)
