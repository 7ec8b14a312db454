/*
 * Turns one proposed contract into a small form and hands its submit function to the surrounding
 * queue, under a key that also gives the row its state. When the queue comes to the row, it is
 * scrolled into view and submitted; the contract from the answer replaces the form and is passed
 * up through onMake. The row disappears, and leaves the queue, when its work is covered by
 * something other than itself. Its menu can add fields, skip the row or run it alone.
 */
import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { type ComponentProps, useEffect, useRef, useState } from 'react'
import { postActionForRecords } from '@/core/actions/postAction'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useIsStoreOutdated } from '@/core/store/context'
import { compact } from '@/core/util/lists'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { ContractFormData } from '@/domain/contracts/creation'
import type { Contract, ContractType } from '@/domain/records/contracts'
import type { ActionQueueItemState } from '@/ui/actions/queue/createActionQueue'
import { useActionQueue, useActionQueueItemState } from '@/ui/actions/queue/useActionQueue'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormFooter } from '@/ui/forms/FormFooter'
import { modelIcons } from '@/ui/icons/modelIcons'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { MoreActionsButton } from '@/ui/menus/MoreActionsButton'
import { IconBox } from '@/ui/primitives/IconBox'
import { fontSize, space } from '@/ui/theme/styles'
import { pickContractValues } from '../form/contractSchema'
import { useContractFormSchema, useHasSigningMethod } from '../form/useContractFormSchema'
import { CreatedContractCard } from './CreatedContractCard'
import { MissingContractFields } from './MissingContractFields'

interface MissingContractRowProps {
  queueKey: string
  proposal: ContractFormData
  contractType: ContractType
  /** The work of this period has a contract by now. */
  isCovered: boolean
  onMake: (contract: Contract) => void
}

/** One contract to make, from a small form that the queue around it submits. */
export function MissingContractRow({
  queueKey,
  proposal,
  contractType,
  isCovered,
  onMake,
}: MissingContractRowProps) {
  const [state] = useActionQueueItemState(queueKey)
  const hasSigningMethod = useHasSigningMethod(contractType)
  const { settings } = contractType
  // Decided at mount; from then on the menu changes it and a new proposal doesn't.
  const [shown, setShown] = useState(() => {
    // also of a type for any work, if another one that would do is for one place or role only
    const { location_ids, role_ids } = pickContractValues(proposal, contractType)
    // A proposal with location_ids [3] shows the location even if the settings are empty. A file
    // is asked for when there is no signing method, as the contract then has to be signed already.
    return {
      location: Boolean(settings.is_location_specific || location_ids),
      role: Boolean(settings.is_role_specific || role_ids),
      file: !hasSigningMethod,
    }
  })
  // Whether a file is asked for also goes into the validation, so the fields in sight and the
  // rules for them change together.
  const { form, initialData, created } = useContractCreation(proposal, contractType, shown.file, onMake)
  // made by a colleague, or without us hearing of it: never twice
  const isGone = isCovered && !state.isCompleted && !state.isExecuting
  // Has to come before the return below: a row that is gone stays mounted, so this hook is what
  // takes its action out of the queue. A row that made the contract itself is covered too, but
  // stays in sight to show the result.
  const row = useQueuedSubmit(queueKey, form.handleSubmit, isGone)
  if (isGone) return null

  // Clears the file before hiding its field, or a file chosen earlier would still be in the values
  // of the form.
  function drawUp() {
    form.setValue('signed_file_id', null)
    setShown({ ...shown, file: false })
  }

  // A skipped row has its body made inert, while the menu stays outside of it: that is where
  // skipping is undone. The menu goes once the contract is made.
  return (
    <Row ref={row}>
      <Status state={state} />
      <Body inert={Boolean(state.skip && !state.isCompleted)}>
        {created ? (
          <CreatedContractCard contract={created} hasSigningMethod={hasSigningMethod} />
        ) : (
          // only the queue sends the form
          <Form form={form} hideDebugSection onSubmit={(event) => event.preventDefault()}>
            <MissingContractFields
              contractType={contractType}
              initialData={initialData}
              hasSigningMethod={hasSigningMethod}
              shown={shown}
            />
            <FormFooter doNotShowErrorModal padding={0} />
          </Form>
        )}
      </Body>
      {!state.isCompleted && (
        <RowMenu
          queueKey={queueKey}
          parties={contractType.parties}
          shown={shown}
          onShow={(field) => setShown({ ...shown, [field]: true })}
          onDrawUp={hasSigningMethod && shown.file ? drawUp : undefined}
        />
      )}
    </Row>
  )
}

/** The form that makes the contract, and what it has made. */
function useContractCreation(
  proposal: ContractFormData,
  contractType: ContractType,
  isUploaded: boolean,
  onMake: (contract: Contract) => void,
) {
  const isRunning = useAtomValue(useActionQueue().atoms.isExecuting)
  // a run makes what stood there when it began
  const initialData = useSteadyValue(proposal, () => isRunning)
  const { waitForAnswer } = useActionSteps()
  const isStoreOutdated = useIsStoreOutdated()
  const [created, setCreated] = useState<Contract>()
  // A submit that fails has to reject, because the queue waits for that promise and would
  // otherwise take the row for done. The schema depends on isUploaded, so it changes when the file
  // field is shown or hidden.
  const form = useForm<ContractFormData>({
    initialData,
    validation: useContractFormSchema(contractType, 'create', isUploaded),
    throwSubmitErrors: true,
    // Sends the values that the type takes, out of all that the form holds, and keeps the contract
    // from the answer.
    async onSubmit(data) {
      // If the form began with signer 7 and ends with 7, the flag is sent as false, whatever the
      // toggle was set to in between. It is spread after the values of the form in order to win
      // from them.
      const isUsualSigner =
        data.client_contract_signer_contact_id === initialData.client_contract_signer_contact_id
      // The answer is a list, of which the first is the contract asked for here.
      const [contract] = await waitForAnswer(
        postActionForRecords('create_contract', {
          ...pickContractValues(data, contractType),
          // only asked when another one signs
          ...(isUsualSigner && { save_client_contract_signer_contact_id: false }),
        }),
        { makesRecords: true },
      )
      // Puts the card in place of the form; without a contract in the answer the form stays.
      setCreated(contract)
      // Tells the cards, so that other rows for the same work count as covered before the queue
      // reaches them.
      if (contract) onMake(contract)
    },
    // a store that is up to date would know the contract, and the row would be gone
    ...(!isStoreOutdated && { confirmRepeat: undefined }),
  })
  return { form, initialData, created }
}

/** Submits a form when the queue comes to it. Gives the reference for the row that is then brought into view. */
function useQueuedSubmit(queueKey: string, submit: () => Promise<void>, isGone: boolean) {
  const { registerAction, unregisterAction } = useActionQueue()
  const row = useRef<HTMLDivElement>(null)
  useEffect(() => {
    // The cleanup of the previous effect has already taken the action out, so returning is enough.
    if (isGone) return
    // Registered again whenever submit changes, so that the queue doesn't send with an outdated
    // one.
    registerAction(queueKey, () => {
      // also when it isn't filled in well, which ends the run here
      row.current?.scrollIntoView({ block: 'center' })
      // The promise is returned for the queue to wait on.
      return submit()
    })
    // Runs when the row is covered, and also when the page is left: what hasn't started by then
    // isn't made.
    return () => unregisterAction(queueKey)
  }, [isGone, queueKey, submit, registerAction, unregisterAction])
  return row
}

/**
 * Derived from the props of the fields, so that a field added there has to get an icon here too.
 */
type ShownFields = ComponentProps<typeof MissingContractFields>['shown']

interface RowMenuProps extends Pick<ContractType, 'parties'> {
  queueKey: string
  shown: ShownFields
  onShow: (field: keyof ShownFields) => void
  /** Present while a signed contract is asked for that can be drawn up instead. */
  onDrawUp?: () => void
}

const fieldIcons = {
  location: modelIcons.location.icon,
  role: modelIcons.role.icon,
  file: 'file-upload',
} as const

/**
 * Offers what can still be done with a row; compact drops the entries that don't apply. A location
 * is offered only if a client is a party, a role whatever the parties are, and each of the fields
 * just as long as it isn't shown.
 */
function RowMenu({ queueKey, parties, shown, onShow, onDrawUp }: RowMenuProps) {
  const t = useBundleTranslator('modules.contracts.missing.form')
  const ofForm = useBundleTranslator('components.contracts.contract-form')
  const { executeSingleAction } = useActionQueue()
  const [state, setState] = useActionQueueItemState(queueKey)
  // The name of the field gives the key, the icon and the text: 'role' reads 'show-role'.
  const offer = (field: keyof ShownFields) => ({
    key: field,
    icon: fieldIcons[field],
    label: t(`show-${field}`),
    onAction: () => onShow(field),
  })
  return (
    <MoreActionsButton
      actions={compact([
        parties.includes('Client') && !shown.location && offer('location'),
        !shown.role && offer('role'),
        !shown.file && offer('file'),
        onDrawUp && {
          key: 'draw-up',
          icon: 'file-signature',
          label: ofForm('creation-method.generate.title'),
          onAction: onDrawUp,
        },
        {
          key: 'skip-restore',
          icon: state.skip ? 'undo' : 'trash',
          label: t(state.skip ? 'undo' : 'skip'),
          // Spreads the rest of the state, so that an earlier error is still there when skipping
          // is undone.
          onAction: () => setState({ ...state, skip: !state.skip }),
        },
        {
          key: 'execute-single-action',
          icon: 'play',
          label: t('execute-single-action'),
          // Runs this row without the others.
          onAction: () => executeSingleAction(queueKey),
        },
      ])}
    />
  )
}

/**
 * The icon has no text beside it, so the status is given as its label.
 */
function Status({ state }: { state: ActionQueueItemState }) {
  const t = useBundleTranslator('modules.contracts.missing.form.status')
  const status = findStatus(state)
  return (
    <StatusPlace role="img" aria-label={t(status)}>
      <IconBox {...statusLooks[status]} />
    </StatusPlace>
  )
}

/**
 * The keys are the outcomes of findStatus, which Status uses to look up the icon.
 */
const statusLooks = {
  completed: { icon: 'check-circle', color: 'success' },
  executing: { icon: 'circle-notch', color: 'primary', spin: true },
  skipped: { icon: 'trash', color: 'muted' },
  failed: { icon: 'exclamation-triangle', color: 'danger' },
  waiting: { icon: 'hourglass-clock', color: 'muted' },
} satisfies Record<string, ComponentProps<typeof IconBox>>

/**
 * The first that holds wins, so the order matters. A row that is tried again after an error shows
 * as executing, and one that failed and was then skipped as skipped. Failed is left for a row with
 * an error that is neither.
 */
function findStatus({ isCompleted, isExecuting, skip, error }: ActionQueueItemState) {
  if (isCompleted) return 'completed'
  if (isExecuting) return 'executing'
  if (skip) return 'skipped'
  return error ? 'failed' : 'waiting'
}

/**
 * On a phone the status and the menu share the first line, at either end, with the body below.
 */
const Row = styled.div`
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};

  ${mobileMedia} {
    flex-wrap: wrap;
    justify-content: space-between;
  }
`

const StatusPlace = styled.span`
  flex: none;
  font-size: ${fontSize(4)};
`

/**
 * Without the minimum of 0 a flex item doesn't get narrower than its content, and wide fields
 * would push the menu out of the row. The faded look follows the inert attribute, so it can't
 * differ from what is really disabled.
 */
const Body = styled.div`
  flex: 1 1 auto;
  min-width: 0;

  &[inert] {
    opacity: 0.4;
  }

  /* below the status and the menu */
  ${mobileMedia} {
    order: 1;
    flex-basis: 100%;
  }
`
