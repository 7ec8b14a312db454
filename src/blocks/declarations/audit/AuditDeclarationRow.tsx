/*
 * Shows one declared shift with the decision taken on it, and offers to correct, skip or inspect
 * it. The decision comes from `useAuditDecision`, bound to the row's place in the form; icon,
 * colours, hours and meta line follow from it, and the buttons call its functions. Whether the
 * correction form is open is the only state kept here. Changes made in the inspector go another
 * way: they are reported to the parent through `onChanged`.
 */
import { memo, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { dateFormats, formatHours } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { type ApprovableShift, getNewestDeclaration } from '@/domain/declarations/approvableShifts'
import { getWorkedHours } from '@/domain/declarations/corrections'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { useRoleDisplayTitle } from '@/domain/labels/roleTitle'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { UserQuote } from '@/ui/lists/UserQuote'
import { Text } from '@/ui/primitives/text/Text'
import { CorrectDeclarationForm } from './CorrectDeclarationForm'
import { useAuditDecision } from './useAuditDecision'
import { useDeclaredMeta } from './useDeclaredMeta'

interface AuditDeclarationRowProps {
  /** Where the shift stands in the form: "shifts.3". */
  name: string
  shift: ApprovableShift
  showWorker: boolean
  showLocation: boolean
  /** Something of a shift was changed in the inspector. */
  onChanged: () => void
}

/**
 * Looked up by the decision's `action`. The title has a colour of its own because an approved
 * shift colours its icon but leaves the title as it is.
 */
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
  const { isStaff } = useAuth()
  const inspector = useShiftInspectorDialog()
  const decision = useAuditDecision(name, shift)
  // `shown` is what the row displays. The correction form works with two other values of the
  // decision: it starts from `edited` and gets `declared` as the initial one.
  const { action, isSkipped, shown } = decision
  const look = looks[action]
  // Serves as the label of the row's icon, so that the decision isn't told by shape and colour
  // alone.
  const answers = { Approve: word('approve'), Reject: t('correct.title'), Ignore: word('skip') }
  const comments = getNewestDeclaration(shift)?.comments
  const [isOpen, setIsOpen] = useState(false)
  // Wraps each way out of the correction form: the decision is updated first, then the form
  // closes. That includes plain closing, which calls `dropEmptyCorrection`, so a new way out
  // should be wrapped as well.
  const closeAfter = (decide: () => void) => () => {
    decide()
    setIsOpen(false)
  }

  // `useWhereAndWho`, `useRemarks` and `useDeclaredMeta` are hooks called within the markup. They
  // have to run at every render in the same order, so none of them may move behind a condition or
  // below an early return. `compact` drops the entries whose condition is false.
  return (
    <>
      <CardListItem
        icon={<IconGlyph icon={look.icon} aria-label={answers[action]} />}
        color={look.color}
        labels={useWhereAndWho(shift, { showWorker, showLocation })}
        tags={useRemarks(shift, decision.holdsUnappliedCorrection)}
        title={
          <>
            <Text bold color={look.titleColor} lineThrough={shown.is_cancelled}>
              {formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)}
            </Text>
            {!isSkipped && (
              <Text muted> {word('x-hours', { hours: formatHours(getWorkedHours(shown)) })}</Text>
            )}
          </>
        }
        meta={useDeclaredMeta(shift, shown)}
        body={comments && <UserQuote label={attr('comment')}>{comments}</UserQuote>}
        buttonActions={compact([
          !isSkipped && {
            key: 'correct',
            icon: 'pencil',
            label: t('correct.title'),
            // Offered only while the shift isn't skipped: a skipped row has to be unskipped before
            // it can be corrected.
            onAction: () => setIsOpen(true),
          },
          {
            key: 'skip',
            icon: isSkipped ? 'undo' : 'forward',
            label: word(isSkipped ? 'unskip' : 'skip'),
            onAction: decision.toggleSkipped,
          },
          isStaff &&
            inspector && {
              key: 'inspect',
              icon: 'magnifying-glass',
              label: word('inspect'),
              onAction: async () => {
                // Waits until the inspector is done and reports only a truthy result, so just
                // looking at a shift doesn't trigger `onChanged`.
                if (await inspector.showInspector(shift.id)) onChanged()
              },
            },
        ])}
      />
      {isOpen && (
        <CorrectDeclarationForm
          shift={shift}
          name={`${name}.correction`}
          current={decision.edited}
          initial={decision.declared}
          onApply={closeAfter(decision.applyCorrection)}
          onReset={closeAfter(decision.resetCorrection)}
          onClose={closeAfter(decision.dropEmptyCorrection)}
        />
      )}
    </>
  )
})

/**
 * The role goes with the worker: with `showWorker` alone the labels are worker and role, and with
 * `showLocation` alone just the location. The hooks run whatever the flags say, as hooks must.
 */
function useWhereAndWho(
  { location, worker, role_id }: ApprovableShift,
  { showWorker, showLocation }: Pick<AuditDeclarationRowProps, 'showWorker' | 'showLocation'>,
) {
  const role = useRoleDisplayTitle({ role_id })
  const nameOfWorker = useNameOfWorker()
  return compact([
    showLocation && { key: 'location', icon: modelIcons.location.icon, label: getLocationTitle(location) },
    showWorker && { key: 'worker', icon: modelIcons.worker.icon, label: nameOfWorker(worker) },
    showWorker && { key: 'role', icon: modelIcons.role.icon, label: role },
  ])
}

/** What to know before approving. */
function useRemarks(shift: ApprovableShift, holdsUnappliedCorrection: boolean) {
  const { t, word, attr } = useI18n('modules.declarations.audit')
  const nameOnCallType = useEnumLabel(OnCallShiftType)
  const { isStaff } = useAuth()
  // The remarks don't exclude each other, and they appear in the order below. A dispute counts
  // only if it is on the newest declaration. More than one declaration means that the shift
  // contains a correction, which only staff are told: with one declaration there is no such
  // remark, with two there is.
  const { on_call_shift_type: onCallType, declarations } = shift
  return compact([
    holdsUnappliedCorrection && {
      key: 'unapplied',
      icon: 'exclamation-triangle' as const,
      color: 'attention' as const,
      label: t('correct.not-applied'),
    },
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
      // hours in a placement were never planned
      label: shift.booking_id ? t('modified-by-declaration') : attr('shift_was_modified_by_declaration'),
    },
    onCallType && {
      key: 'on-call',
      icon: toIconName(OnCallShiftType.enum[onCallType].icon),
      color: OnCallShiftType.enum[onCallType].color,
      label: nameOnCallType(onCallType),
    },
  ])
}
