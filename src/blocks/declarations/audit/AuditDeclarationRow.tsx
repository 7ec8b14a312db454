import { memo, useMemo, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { dateFormats, formatHours } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import type { AuditAction } from '@/domain/actions/declarationAudit'
import { type ApprovableShift, getNewestDeclaration } from '@/domain/declarations/approvableShifts'
import {
  buildCorrectionValues,
  type CorrectionValues,
  getWorkedHours,
} from '@/domain/declarations/corrections'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { useRoleDisplayTitle } from '@/domain/labels/roleTitle'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { UserQuote } from '@/ui/lists/UserQuote'
import { Text } from '@/ui/primitives/text/Text'
import { isCorrected } from './auditForm'
import { CorrectDeclarationForm } from './CorrectDeclarationForm'
import { useDeclaredMeta } from './useDeclaredMeta'
import { useResetCorrection } from './useResetCorrection'

interface AuditDeclarationRowProps {
  /** Where the shift stands in the form: "shifts.3". */
  name: string
  shift: ApprovableShift
  showWorker: boolean
  showLocation: boolean
  /** Something of a shift was changed in the inspector. */
  onChanged: () => void
}

const looks = {
  Approve: { icon: 'check-circle', color: 'success', titleColor: undefined },
  Reject: { icon: 'pencil', color: 'primary', titleColor: 'primary' },
  Ignore: { icon: 'forward', color: 'muted', titleColor: 'muted' },
} as const

/** One declared shift to approve, correct or skip. */
export const AuditDeclarationRow = memo(function AuditDeclarationRow({
  name,
  shift,
  showWorker,
  showLocation,
  onChanged,
}: AuditDeclarationRowProps) {
  const { t, word, attr } = useI18n('modules.declarations.audit')
  const { formatDate } = useLocale()
  // a shift that has joined the group shows before the form holds its row
  const [action = 'Approve', setAction] = useFieldValue<AuditAction | undefined>(`${name}.action`)
  const [skippedAction, setSkippedAction] = useFieldValue<AuditAction | undefined>(
    `${name}.action_before_skipping`,
  )
  const initial = useMemo(
    () => buildCorrectionValues(shift.declarations, shift.declaration_settings),
    [shift],
  )
  const edited = useFormData<CorrectionValues>(`${name}.correction`)
  // what was edited but not applied isn't sent
  const isApplied = action === 'Reject' || (action === 'Ignore' && skippedAction === 'Reject')
  const shown = isApplied ? edited : initial
  const isSkipped = action === 'Ignore'
  const look = looks[action]
  const answers = { Approve: word('approve'), Reject: t('correct.title'), Ignore: word('skip') }
  const comments = getNewestDeclaration(shift)?.comments
  const meta = useDeclaredMeta(shift, shown)
  const day = formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)
  const labels = useWhereAndWho(shift, { showWorker, showLocation })

  const [isOpen, setIsOpen] = useState(false)
  const resetCorrection = useResetCorrection(`${name}.correction`)
  const inspector = useShiftInspectorDialog()
  const { isStaff } = useAuth()

  function toggleSkipped() {
    setSkippedAction(isSkipped ? undefined : action)
    setAction(isSkipped ? (skippedAction ?? 'Approve') : 'Ignore')
  }

  function handleClose() {
    // the worker would be asked to agree with what they declared
    if (isApplied && !isCorrected(edited, initial)) setAction('Approve')
    setIsOpen(false)
  }

  function handleReset() {
    resetCorrection(edited, initial)
    setAction('Approve')
    setIsOpen(false)
  }

  return (
    <>
      <CardListItem
        icon={<IconGlyph icon={look.icon} aria-label={answers[action]} />}
        color={look.color}
        labels={labels}
        tags={useRemarks(shift)}
        title={
          <>
            <Text bold color={look.titleColor} lineThrough={shown.is_cancelled}>
              {day}
            </Text>
            {!isSkipped && (
              <Text muted> {word('x-hours', { hours: formatHours(getWorkedHours(shown)) })}</Text>
            )}
          </>
        }
        meta={meta}
        body={comments && <UserQuote label={attr('comment')}>{comments}</UserQuote>}
        buttonActions={compact([
          !isSkipped && {
            key: 'correct',
            icon: 'pencil',
            label: t('correct.title'),
            onAction: () => setIsOpen(true),
          },
          {
            key: 'skip',
            icon: isSkipped ? 'undo' : 'forward',
            label: word(isSkipped ? 'unskip' : 'skip'),
            onAction: toggleSkipped,
          },
          isStaff &&
            inspector && {
              key: 'inspect',
              icon: 'magnifying-glass',
              label: word('inspect'),
              onAction: async () => {
                if (await inspector.showInspector(shift.id)) onChanged()
              },
            },
        ])}
      />
      {isOpen && (
        <CorrectDeclarationForm
          shift={shift}
          name={`${name}.correction`}
          current={edited}
          initial={initial}
          onApply={() => {
            setAction('Reject')
            setIsOpen(false)
          }}
          onReset={handleReset}
          onClose={handleClose}
        />
      )}
    </>
  )
})

function useWhereAndWho(
  { location, worker, role_id }: ApprovableShift,
  { showWorker, showLocation }: Pick<AuditDeclarationRowProps, 'showWorker' | 'showLocation'>,
) {
  const role = useRoleDisplayTitle({ role_id })
  return compact([
    showLocation && { key: 'location', icon: modelIcons.location.icon, label: getLocationTitle(location) },
    showWorker && { key: 'worker', icon: modelIcons.worker.icon, label: getWorkerName(worker) },
    showWorker && { key: 'role', icon: modelIcons.role.icon, label: role },
  ])
}

/** What to know before approving. */
function useRemarks(shift: ApprovableShift) {
  const { t, word } = useI18n('modules.declarations.audit')
  const nameOnCallType = useEnumLabel(OnCallShiftType)
  const { isStaff } = useAuth()
  const { on_call_shift_type: onCallType, declarations } = shift
  return compact([
    getNewestDeclaration(shift)?.is_disputed && {
      key: 'dispute',
      ...modelIcons.dispute,
      label: word('dispute'),
    },
    isStaff &&
      declarations.length > 1 && {
        key: 'correction',
        icon: 'pencil' as const,
        color: 'attention' as const,
        label: t('contains-correction'),
      },
    shift.shift_was_modified_by_declaration && {
      key: 'modified',
      icon: 'square-pen' as const,
      label: t('modified-by-declaration'),
    },
    onCallType && {
      key: 'on-call',
      icon: toIconName(OnCallShiftType.enum[onCallType].icon),
      color: OnCallShiftType.enum[onCallType].color,
      label: nameOnCallType(onCallType),
    },
  ])
}
