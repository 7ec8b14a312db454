/*
 * Lists the candidate workers so that staff can tick who gets the alert, and lets them add someone
 * by hand. Ticks are stored in the wizard's selectedWorkerIds atom, with the ids of the listed
 * candidates as the allowed keys. The footer counts the selected workers for its button and holds
 * the field for adding one, together with the feedback on the last attempt.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import { leavesTo } from '@/ui/layout/leaveAnimation'
import { Callout } from '@/ui/primitives/notices/Callout'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { space } from '@/ui/theme/styles'
import type { PlannedWorker } from '../../candidates/planningCandidates'
import { AtomSelectionProvider } from './AtomSelectionProvider'
import { useShiftAlertCandidates } from './alertCandidates'
import { useCreateShiftAlert } from './alertWizard'
import { MissingRecipients } from './MissingRecipients'
import { ShiftAlertStepFooter } from './ShiftAlertStepFooter'
import { useAddWorkerToShiftAlert } from './useAddWorkerToShiftAlert'
import { useCandidateAttributes } from './useCandidateAttributes'

const namespace = 'modules.shift-alerts.create.worker-selection'

/** Who gets the alert. */
export function ShiftAlertWorkerSelectionStep() {
  const t = useBundleTranslator(namespace)
  const { workers } = useShiftAlertCandidates()
  const { atoms } = useCreateShiftAlert()
  const attributes = useCandidateAttributes()
  // Filters and sorting are disabled on the DataProvider, as narrowing down happens through the
  // candidates. The footer renders its children only for a step key that it knows, so the field
  // for adding a worker disappears along with it.
  return (
    <Column>
      <PlainHeading element="h4" padding={[3, 3, 0]}>
        {t('title')}
      </PlainHeading>
      <AtomSelectionProvider atom={atoms.selectedWorkerIds} allowedKeys={workers.map(({ id }) => id)}>
        <DataProvider records={workers} disableFilters disableSorting>
          <DataView<PlannedWorker>
            alwaysAs="List"
            attributes={attributes}
            emptyMessage={t('empty-message')}
          />
        </DataProvider>
      </AtomSelectionProvider>
      <ShiftAlertStepFooter>
        <AddRecipient />
        <MissingRecipients />
      </ShiftAlertStepFooter>
    </Column>
  )
}

function AddRecipient() {
  const t = useBundleTranslator(namespace)
  const { feedback, addWorkerToShiftAlert } = useAddWorkerToShiftAlert()
  // Only a result of exactly true counts as added; any other result is shown as a warning. The
  // result is also the last part of the text's key, so success reads 'add-worker-error.true'.
  const isAdded = feedback?.result === true
  // The select's value stays null, so it acts as a search field that is empty again after each
  // choice. Clearing it passes null, which onChange skips.
  return (
    <>
      {feedback && (
        <Feedback ref={leavesDown} role="status">
          <Callout
            variant={isAdded ? 'success' : 'warning'}
            icon={isAdded ? 'check' : 'exclamation-triangle'}
            message={t(`add-worker-error.${feedback.result}`)}
            padding={2}
          />
        </Feedback>
      )}
      <ResourceSelect<number | null, 'workers'>
        resource="workers"
        icon="user-plus"
        placeholder={t('find-worker-to-add-manually')}
        aria-label={t('find-worker-to-add-manually')}
        value={null}
        onChange={(workerId) => workerId && addWorkerToShiftAlert(workerId)}
      />
    </>
  )
}

/**
 * Made once, outside the component: React detaches and reattaches a ref callback whose identity
 * changes between renders.
 */
const leavesDown = leavesTo({ opacity: 0, transform: 'translateY(5px)' }, 200)

/**
 * Without a final keyframe, the animation ends at the element's own style. The message comes in
 * from 5px above and leaves 5px downwards, so it keeps moving in one direction.
 */
const enter = keyframes`
  from {
    opacity: 0;
    transform: translateY(-5px);
  }
`

const Feedback = styled.div`
  animation: ${enter} 200ms ease-out;
`

/**
 * min-height: 0 lifts the automatic minimum height of a flex item, so that the column can be
 * smaller than its content instead of growing along with a long list.
 */
const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-height: 0;
`
