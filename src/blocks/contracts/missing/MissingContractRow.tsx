import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { type ComponentProps, useEffect, useRef, useState } from 'react'
import { postActionForRecords } from '@/core/actions/postAction'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useBundleTranslator } from '@/core/i18n/useI18n'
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
  const t = useBundleTranslator('modules.contracts.missing.form')
  const { atoms, registerAction, unregisterAction, executeSingleAction } = useActionQueue()
  const isRunning = useAtomValue(atoms.isExecuting)
  // a run makes what stood there when it began
  const initialData = useSteadyValue(proposal, () => isRunning)
  const [state, setState] = useActionQueueItemState(queueKey)
  const { waitForAnswer } = useActionSteps()
  const element = useRef<HTMLDivElement>(null)
  const [created, setCreated] = useState<Contract>()
  const { settings, parties } = contractType
  const hasSigningMethod = useHasSigningMethod(contractType)
  const [shown, setShown] = useState({
    location: Boolean(settings.is_location_specific),
    role: Boolean(settings.is_role_specific),
    file: !hasSigningMethod,
  })
  const form = useForm<ContractFormData>({
    initialData,
    validation: useContractFormSchema(contractType),
    throwSubmitErrors: true,
    async onSubmit(data) {
      const isUsualSigner =
        data.client_contract_signer_contact_id === initialData.client_contract_signer_contact_id
      const [contract] = await waitForAnswer(
        postActionForRecords('create_contract', {
          ...pickContractValues(data, contractType),
          // only asked when another one signs
          ...(isUsualSigner && { save_client_contract_signer_contact_id: false }),
        }),
      )
      setCreated(contract)
      if (contract) onMake(contract)
    },
  })

  // made by a colleague, or without us hearing of it: never twice
  const isGone = isCovered && !state.isCompleted && !state.isExecuting
  const { handleSubmit } = form
  useEffect(() => {
    if (isGone) return
    registerAction(queueKey, () => {
      // also when it isn't filled in well, which ends the run here
      element.current?.scrollIntoView({ block: 'center' })
      return handleSubmit()
    })
    return () => unregisterAction(queueKey)
  }, [isGone, queueKey, handleSubmit, registerAction, unregisterAction])
  if (isGone) return null

  const { isCompleted, skip } = state
  const show = (field: keyof typeof shown) => () => setShown({ ...shown, [field]: true })
  const actions = compact([
    parties.includes('Client') &&
      !shown.location && {
        key: 'showLocation',
        icon: modelIcons.location.icon,
        label: t('show-location'),
        onAction: show('location'),
      },
    !shown.role && {
      key: 'showRole',
      icon: modelIcons.role.icon,
      label: t('show-role'),
      onAction: show('role'),
    },
    !shown.file && {
      key: 'showFile',
      icon: 'file-upload' as const,
      label: t('show-file'),
      onAction: show('file'),
    },
    {
      key: 'skip-restore',
      icon: skip ? ('undo' as const) : ('trash' as const),
      label: t(skip ? 'undo' : 'skip'),
      onAction: () => setState({ ...state, skip: !skip }),
    },
    {
      key: 'execute-single-action',
      icon: 'play' as const,
      label: t('execute-single-action'),
      onAction: () => executeSingleAction(queueKey),
    },
  ])
  return (
    <Row ref={element}>
      <Status state={state} />
      <Body inert={Boolean(skip && !isCompleted)}>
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
      {!isCompleted && <MoreActionsButton actions={actions} />}
    </Row>
  )
}

function Status({ state }: { state: ActionQueueItemState }) {
  const t = useBundleTranslator('modules.contracts.missing.form.status')
  const status = findStatus(state)
  return (
    <StatusPlace role="img" aria-label={t(status)}>
      <IconBox {...statusLooks[status]} />
    </StatusPlace>
  )
}

const statusLooks = {
  completed: { icon: 'check-circle', color: 'success' },
  executing: { icon: 'circle-notch', color: 'primary', spin: true },
  skipped: { icon: 'trash', color: 'muted' },
  failed: { icon: 'exclamation-triangle', color: 'danger' },
  waiting: { icon: 'hourglass-clock', color: 'muted' },
} satisfies Record<string, ComponentProps<typeof IconBox>>

function findStatus({ isCompleted, isExecuting, skip, error }: ActionQueueItemState) {
  if (isCompleted) return 'completed'
  if (isExecuting) return 'executing'
  if (skip) return 'skipped'
  return error ? 'failed' : 'waiting'
}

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
