import { useStore } from 'jotai'
import type { UserType } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { AuditShiftGroup } from '@/domain/declarations/groupApprovableShifts'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { ActionButton } from '@/ui/actions/ActionButton'
import { useFormContext } from '@/ui/forms/engine/context'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { AuditAsWorkerList } from './AuditAsWorkerList'
import { AuditDeclarationsGroupForm } from './AuditDeclarationsGroupForm'
import { type AuditFormData, buildAuditData, hasCorrections } from './auditForm'
import type { AuditFormOptions } from './useAuditForm'

interface AuditGroupProps extends Pick<AuditFormOptions, 'onDropped'> {
  group: AuditShiftGroup<ApprovableShift>
  userType: UserType
  showWorker: boolean
  showLocation: boolean
  /** Something of a shift was changed outside of the form, or may have been. */
  onChanged: () => void
  /** Sending failed, and somebody else may be first with one of the shifts; tells which were corrected. */
  onRefused: (corrected: ApprovableShift[]) => void
  onClose: () => void
}

type Grouping = AuditShiftGroup['groupedBy']

const isOfOneWorker = (groupedBy: Grouping) => groupedBy === 'Worker' || groupedBy === 'WorkerAndLocation'
const isAtOneLocation = (groupedBy: Grouping) => groupedBy === 'Location' || groupedBy === 'WorkerAndLocation'

/** The shifts of one group, to approve or correct; a worker answers corrections. */
export function AuditGroup({
  group,
  userType,
  showWorker,
  showLocation,
  onChanged,
  onRefused,
  onDropped,
  onClose,
}: AuditGroupProps) {
  const { groupedBy, shifts } = group
  const header = <GroupHeader group={group} isForWorker={userType === 'Worker'} onGoBack={onClose} />
  if (userType === 'Worker') {
    return (
      <AuditAsWorkerList shifts={shifts} onChanged={onChanged}>
        {header}
      </AuditAsWorkerList>
    )
  }
  return (
    <AuditDeclarationsGroupForm
      shifts={shifts}
      showWorker={showWorker && !isOfOneWorker(groupedBy)}
      showLocation={showLocation && !isAtOneLocation(groupedBy)}
      onChanged={onChanged}
      onRefused={onRefused}
      onDropped={onDropped}
      onComplete={onClose}
    >
      {header}
    </AuditDeclarationsGroupForm>
  )
}

interface GroupHeaderProps {
  group: AuditShiftGroup<ApprovableShift>
  isForWorker: boolean
  onGoBack: () => void
}

function GroupHeader({ group, isForWorker, onGoBack }: GroupHeaderProps) {
  const { t, word } = useI18n('modules.declarations.audit')
  const form = useFormContext()
  const { groupedBy, shifts, roles } = group
  const holdsCorrections = useHoldsCorrections(shifts)
  const [first] = shifts
  const names = { worker: getWorkerName(first?.worker), location: getLocationTitle(first?.location) }
  return (
    <Flex vertical gap={2} alignItems="flex-start" padding={[0, 0, 2]}>
      <ActionButton
        plain
        size="small"
        action={{
          key: 'go-back',
          icon: 'arrow-left',
          label: word('go-back'),
          confirmMessage: () => holdsCorrections() && t('drop-corrections'),
          onAction() {
            // else they would be kept, as what is only skipped is
            if (holdsCorrections()) form?.resetForm()
            onGoBack()
          },
        }}
      />
      {isOfOneWorker(groupedBy) && <WorkerLabel worker={first?.worker} roles={roles} />}
      {isAtOneLocation(groupedBy) && <LocationLabel location={first?.location} />}
      <Markdown source={t(isForWorker ? 'group-intro.as.Worker' : `group-intro.${groupedBy}`, names)} />
    </Flex>
  )
}

/** Tells at any moment whether the form around it, if any, holds corrections that aren't sent. */
function useHoldsCorrections(shifts: readonly ApprovableShift[]) {
  const form = useFormContext()
  const store = useStore()
  return () =>
    form !== null &&
    // those that are on their way can't be dropped any more
    !store.get(form.atoms.isSubmittingAtom) &&
    hasCorrections(store.get(form.atoms.formDataSelector) as AuditFormData, buildAuditData(shifts))
}
