/*
 * Shows a card for each missing contract inside a queue, in which the rows of those cards register
 * how they are made. What a row makes comes back through onMake and is kept here for all cards,
 * since one contract can cover the work of several. During a run the list of cards is frozen;
 * after it the store is synced, the missing contracts are fetched again and the list follows them.
 * Contracts made in a run move from "made" to "known" once the store is up to date, and from then
 * on the store alone decides what is still needed.
 */
import { useAtomValue } from 'jotai'
import { useMemo, useState } from 'react'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useIsStoreOutdated } from '@/core/store/context'
import { useSyncModels } from '@/core/store/readers'
import { useIsShown } from '@/core/util/useIsShown'
import type { MissingContract } from '@/domain/contracts/missing'
import { usePageAction } from '@/shell/page/headerActions'
import { ActionQueue } from '@/ui/actions/queue/ActionQueue'
import type { ActionQueueRun } from '@/ui/actions/queue/createActionQueue'
import { useActionQueue } from '@/ui/actions/queue/useActionQueue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { MissingContractCard } from './MissingContractCard'
import { emptyOffer, followMissingContracts, listShiftIds, type MadeContract } from './missingContractGroups'
import { useContractCount } from './useMissingContracts'

interface BulkContractFormProps {
  /** All that are missing now, which may change while someone is busy. */
  contracts: readonly MissingContract[]
  /**
   * Awaited after the store has synced, as the last step of a run.
   */
  onRefresh: () => Promise<unknown>
  onBack: () => void
}

const namespace = 'modules.contracts.missing.form'

/** Makes missing contracts one after another, each from a row that can be changed first. */
export function BulkContractForm({ contracts, onRefresh, onBack }: BulkContractFormProps) {
  const { t, word } = useI18n(namespace)
  const { syncStore, showSuccess } = useActionSteps()
  const feedback = useFeedback()
  // A ref and not a value: the run can outlast the page, and this has to tell how things are when
  // it ends.
  const isShown = useIsShown()
  usePageAction({ key: 'back', icon: 'arrow-left', label: word('back'), onAction: onBack })

  // Reports first, then updates the data. A run that made 1 contract and lost 2 rows because the
  // page was left gives a success for 1 and a warning for 2. When it broke off, the warning about
  // that takes the place of the one about rows that are gone.
  async function handleCompleted({ completed, isBroken, gone }: ActionQueueRun) {
    if (completed) showSuccess(t('created-contracts', { count: completed }))
    if (isBroken) feedback?.toast.warn(t('stopped'))
    // a row also goes when a colleague has made its contract
    else if (gone && !isShown.current) feedback?.toast.warn(t('left', { count: gone }))
    // The order matters: the refresh should find a store that already has the new contracts.
    await syncStore()
    await onRefresh()
  }

  return (
    <ActionQueue actionDelayMs={350} onActionsCompleted={handleCompleted}>
      <MissingContractCards contracts={contracts} />
    </ActionQueue>
  )
}

/**
 * Counts cards, not contracts. Rows beyond it aren't rendered and so don't register an action: a
 * run leaves them out.
 */
const mostCards = 50

function MissingContractCards({ contracts }: Pick<BulkContractFormProps, 'contracts'>) {
  const t = useBundleTranslator(namespace)
  const isExecuting = useAtomValue(useActionQueue().atoms.isExecuting)
  // Only ever grows; numberKnown marks how far the store has caught up. With 5 made and 3 known,
  // the first three go to followMissingContracts and the last two to the cards, which must count
  // them as cover themselves.
  const [made, setMade] = useState<readonly MadeContract[]>([])
  // the store learns of them at the end of the run, and then also when one is withdrawn or deleted
  const [numberKnown, setNumberKnown] = useState(0)
  const isStoreOutdated = useIsStoreOutdated()
  // Set while rendering, so React renders again before anything is shown. The condition is false
  // by then, which ends it.
  if (numberKnown < made.length && !isExecuting && !isStoreOutdated) setNumberKnown(made.length)
  const [offer, setOffer] = useState(() => followMissingContracts(emptyOffer, contracts))
  // what a run makes stays in sight until its end
  const current = isExecuting ? offer : followMissingContracts(offer, contracts, made.slice(0, numberKnown))
  // This settles because followMissingContracts has to give back the same object when nothing
  // changed; a new one each time would render without end.
  if (current !== offer) setOffer(current)
  // Taken from the contracts of now and not from the frozen offer, so that a row in sight can turn
  // out to be covered.
  const neededShiftIds = useMemo(() => listShiftIds(contracts), [contracts])
  const countContracts = useContractCount()
  // One card can stand for several contracts, so those past the limit are counted as contracts: of
  // 60 cards, the contracts of the last 10.
  const leftOut = useMemo(
    () => countContracts(current.offered.slice(mostCards).map(({ missing }) => missing)),
    [countContracts, current],
  )
  // the same types would do for all of them
  const signingMethodIds = contracts[0]?.contractTypes.map((type) => type.signing_method_id)
  const isSentForSigning = useSyncModels('signingMethods', signingMethodIds).length > 0
  return (
    <Flex vertical gap={2} padding={3}>
      {isSentForSigning && <Callout icon="envelope" message={t('signers-are-mailed')} />}
      {current.offered.slice(0, mostCards).map(({ missing, position }) => (
        <MissingContractCard
          key={position}
          contract={missing}
          index={position}
          neededShiftIds={neededShiftIds}
          made={made.slice(numberKnown)}
          onMake={(one) => setMade((earlier) => [...earlier, one])}
        />
      ))}
      {leftOut > 0 && (
        <Callout
          variant="warning"
          icon="ellipsis-h"
          title={t('truncated.title', { count: leftOut })}
          message={t('truncated.message')}
        />
      )}
    </Flex>
  )
}
