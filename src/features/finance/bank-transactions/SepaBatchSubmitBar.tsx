/*
 * Checks the selected transfers and sends them as one batch. A selected transfer without an
 * account disables the button, whereas open credits only give a warning. On submit the invoices
 * are read again first, and any change among them stops the whole batch before anything is sent.
 * The selection is kept in a ref as well, because the user can still change it during that check.
 */
import { uniq } from 'es-toolkit'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { useServerAction } from '@/core/actions/useServerAction'
import { writeTimeLimits } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import { useIsShown } from '@/core/util/useIsShown'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { useSelection } from '@/shell/dataviews/table/useSelection'
import { ActionButton } from '@/ui/actions/ActionButton'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { FormDebugSection } from '@/ui/forms/FormDebugSection'
import { tellRefusedRow } from '@/ui/forms/recordRows'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { listChangedMeanwhile } from './changedMeanwhile'
import {
  hasOpenCredits,
  type SepaTransactionProposal,
  sumOpenCredits,
  sumTransfers,
  toSepaTransaction,
} from './sepaProposals'

/**
 * OpenCreditsNotice borrows the `proposals` type from here, but gets only the selected ones with
 * open credits.
 */
interface SepaBatchSubmitBarProps {
  /**
   * The whole list, selected or not: the selection holds just keys, which are looked up in it.
   */
  proposals: readonly SepaTransactionProposal[]
  /**
   * Called when the check before sending finds a change, and also handed to the server action.
   */
  onOutdated?: () => unknown
}

/** In a message: a colleague may have paid all of them. */
const mostNumbers = 10

/** Sends the selected transfers, once each has an account to go to. */
export function SepaBatchSubmitBar({ proposals, onOutdated }: SepaBatchSubmitBarProps) {
  const { t, word } = useI18n('modules.bank-transactions.create-sepa-batch')
  const { selection } = useSelection()
  const keys = new Set(selection)
  const latestKeys = useRef(keys)
  // Without dependencies this runs after every render, before the browser paints. A submit that is
  // under way holds the `keys` of the render it was started in, and can see later ones only
  // through the ref.
  useLayoutEffect(() => {
    latestKeys.current = keys
  })
  // Keys that no longer belong to a proposal drop out here, for instance after toggling
  // discounting has rebuilt the list.
  const selected = proposals.filter(({ key }) => keys.has(key))
  const withoutIban = selected.filter(({ iban }) => !iban)
  // The button in the notice leads to one worker at a time. Once that account is filled in, the
  // next one without an account becomes the first.
  const payee = withoutIban[0]?.payable_to
  // Just for the debug section. What is sent is built in `pay`, from a list that may be shorter.
  const request = { transactions: selected.map(toSepaTransaction) }
  const isShown = useIsShown()
  const createBatch = useServerAction({
    action: 'create_sepa_batch',
    timeLimit: writeTimeLimits.batch,
    deserialize: true,
    onOutdated,
    // whoever left while the invoices were read again stays where they are
    redirectTo: ({ records: [batch] }) =>
      batch && isShown.current ? staffRoutes.administration.bankTransactionBatches.show(batch.id) : undefined,
  })

  // Takes the list as an argument, since by then it may differ from `selected`.
  async function pay(wanted: typeof selected) {
    try {
      // The `await` is needed: without it a refusal would pass by the catch below.
      return await createBatch({ transactions: wanted.map(toSepaTransaction) })
    } catch (error) {
      // The place counts within the list that was sent. If A is taken out of A, B and C during the
      // check, place 0 is B, where `selected` would name A.
      throw tellRefusedRow(error, 'transactions', (place) => wanted[place]?.payable_to_name)
    }
  }

  async function handleSubmit() {
    // the list may have been open for long, and the bank pays whatever the file says
    const { closed, moved } = await listChangedMeanwhile(selected)
    // It is all or nothing: one changed invoice holds back the other transfers too, so that the
    // user can look at the list again.
    if (!closed.length && !moved.length) {
      // nor is anything paid that was taken out during this look
      const wanted = selected.filter(({ key }) => latestKeys.current.has(key))
      // If all were taken out during the check, no request is made.
      return wanted.length ? pay(wanted) : undefined
    }
    // Not waited for, so the message below appears at once.
    void onOutdated?.()
    throw new UnsentWrite(
      compact([
        closed.length > 0 && t('error.closed-meanwhile', nameInvoices(closed)),
        moved.length > 0 && t('error.account-changed', nameInvoices(moved)),
      ]).join('\n\n'),
    )
  }

  function nameInvoices(numbers: readonly string[]) {
    // Negative for a short list, hence the test for more than zero. With 12 numbers, ten are named
    // and the rest is told as 2 more.
    const others = numbers.length - mostNumbers
    const named = [
      ...numbers.slice(0, mostNumbers),
      ...(others > 0 ? [word('x-more', { count: others })] : []),
    ]
    // The count covers all numbers, including those that aren't named.
    return { count: numbers.length, invoices: named.join(', ') }
  }

  return (
    <Flex vertical fill gap={2}>
      {withoutIban.length > 0 && (
        <Callout
          error
          title={t('error.missing-iban.title')}
          message={
            <span>
              {t(
                'error.missing-iban.message',
                { count: withoutIban.length, name: withoutIban[0]?.payable_to_name },
                { tags: [DeselectLink] },
              )}
            </span>
          }
          actions={
            payee && [
              {
                key: 'fill-in-iban',
                icon: modelIcons.worker.icon,
                label: t('error.set-iban.button'),
                uri: staffRoutes.workers.show(payee.id).editCompanyDetails,
                openLinkInNewTab: true,
              },
            ]
          }
        />
      )}
      <OpenCreditsNotice proposals={selected.filter(hasOpenCredits)} />
      <ActionButton
        action={{
          key: 'submit',
          icon: 'inbox-out',
          label: selected.length
            ? t('submit', { transactions: selected.length, amount: formatCurrency(sumTransfers(selected)) })
            : t('select-at-least-one'),
          isDisabled: !selected.length || withoutIban.length > 0,
          onAction: handleSubmit,
        }}
      />
      <FormDebugSection data={request} maxHeight={240} />
    </Flex>
  )
}

/** Says how to settle what workers who are about to be paid have to pay back. */
function OpenCreditsNotice({ proposals }: Pick<SepaBatchSubmitBarProps, 'proposals'>) {
  const { t } = useI18n('modules.bank-transactions.create-sepa-batch.open-credits')
  const [first] = proposals
  // Has to stay below the hook above. From here on there is a first proposal to take the name
  // from.
  if (!first) return null
  // Counts workers rather than transfers: two transfers to the same worker make one.
  const count = uniq(proposals.map(({ payable_to }) => payable_to?.id)).length
  // A credit is listed with each transfer to its worker, yet counted once in this sum.
  const amount = formatCurrency(sumOpenCredits(proposals))
  return (
    <Callout
      icon="scale-balanced"
      variant="warning"
      title={t('title', { count, name: first.payable_to_name, amount })}
      message={t('message')}
    />
  )
}

/** Takes those without an account out of the selection. */
function DeselectLink({ children }: { children?: ReactNode }) {
  const { selection, setSelection } = useSelection()
  const proposals = useDataContext<SepaTransactionProposal>()?.records ?? []
  // Uses the same test as the submit bar, so that clicking the link clears the notice and leaves
  // the other transfers selected.
  const withoutIban = new Set(proposals.filter(({ iban }) => !iban).map(({ key }) => key))
  return (
    <LinkButton inline onClick={() => setSelection(selection.filter((key) => !withoutIban.has(String(key))))}>
      {children}
    </LinkButton>
  )
}
