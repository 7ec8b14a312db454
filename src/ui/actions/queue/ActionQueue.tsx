/*
 * Creates one queue for the component's lifetime and offers it through context to the children,
 * which register their actions, and to the footer, which starts and stops the run. The queue keeps
 * its state in the surrounding jotai store, so the footer's counts follow along as rows register,
 * finish or are skipped.
 */
import { useStore } from 'jotai'
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Panel } from '@/ui/primitives/layout/Panel'
import { Button } from '../../buttons/Button'
import { ActionButton } from '../ActionButton'
import { type ActionQueueOptions, createActionQueue } from './createActionQueue'
import { ActionQueueContext, useActionQueue, useActionQueueCounts } from './useActionQueue'

interface ActionQueueProps extends ActionQueueOptions {
  /** By default one that starts the queue, and one that stops it. */
  buttons?: ReactNode
  /** Register the actions. */
  children: ReactNode
}

/** Holds rows that each have something to do, and does it for all of them, one after another. */
export function ActionQueue({ buttons, children, ...options }: ActionQueueProps) {
  const store = useStore()
  const latest = useRef(options)
  // The state initializer runs once per mount, so registered actions survive rerenders. The queue
  // gets a function instead of the options, because it would otherwise keep those of the first
  // render.
  const [queue] = useState(() => createActionQueue(store, () => latest.current))
  // Without a dependency list this runs after every commit, so a run in progress calls the newest
  // onActionsCompleted.
  useLayoutEffect(() => {
    latest.current = options
  })
  return (
    <ActionQueueContext value={queue}>
      <Panel footer={buttons ?? <ActionQueueSubmitFooter />}>{children}</Panel>
    </ActionQueueContext>
  )
}

function ActionQueueSubmitFooter() {
  const t = useBundleTranslator('modules.action-queue.submit')
  const { startQueue, stopQueue } = useActionQueue()
  const { isExecuting, numberOfQueuedActions: count } = useActionQueueCounts()
  return (
    <Flex gap={2} padding={[2, 3]}>
      <ActionButton
        action={{ key: 'start', icon: 'play', label: t('start', { count }), onAction: startQueue }}
        variant="primary"
        disabled={!count && !isExecuting}
        isLoading={isExecuting}
      />
      {isExecuting && <Button plain icon="stop" label={t('stop')} onClick={stopQueue} />}
    </Flex>
  )
}
