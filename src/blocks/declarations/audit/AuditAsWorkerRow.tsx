/*
 * Shows one corrected shift to its worker and takes the answer. The comparison of the shift's
 * declarations feeds both the title and the meta line. As long as the parent passes no `answer`,
 * two buttons are shown; pressing one sends the answer to the server and, once that has succeeded,
 * reports it to the parent. The parent then passes it back as `answer`, which replaces the buttons
 * by a label.
 */
import { useId, useMemo, useRef, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { dateFormats, formatHours } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import { type ApprovableShift, getNewestDeclaration } from '@/domain/declarations/approvableShifts'
import { compareForWorker, getWorkedHours } from '@/domain/declarations/corrections'
import { isExpenseComponent } from '@/domain/enums/costs'
import type { DeclarationSettings } from '@/domain/records/rates'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { ActionButton } from '@/ui/actions/ActionButton'
import { UserQuote } from '@/ui/lists/UserQuote'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import type { AuditAnswer } from './auditAnswer'
import { useCorrectionMeta } from './useCorrectionMeta'

interface AuditAsWorkerRowProps {
  shift: ApprovableShift
  /** Once there is one, it can't be given again. */
  answer?: AuditAnswer
  onSubmitted: (shift: ApprovableShift, answer: AuditAnswer) => void
  /** Somebody else has changed the hours or answered, or nobody knows whether the answer arrived. */
  onOutdated: () => void
}

/** What a client has corrected of one shift, and the worker's answer. */
export function AuditAsWorkerRow({ answer, ...props }: AuditAsWorkerRowProps) {
  const { shift } = props
  const { word, attr } = useI18n()
  const { formatDate } = useLocale()
  const expenses = useAllExpenses()
  // This memo only helps because `useAllExpenses` returns the same object until the cost
  // components change.
  const comparison = useMemo(
    () => compareForWorker(shift.declarations, expenses),
    [shift.declarations, expenses],
  )
  const { base, diff } = comparison
  const newest = getNewestDeclaration(shift)
  const titleId = useId()
  // The element has a `tabIndex` of -1, so it can be focused from code without becoming a stop for
  // the Tab key.
  const givenAnswer = useRef<HTMLDivElement>(null)
  // Focus falls back to the body when the focused element is removed. Only then is it moved, so
  // that somebody who has already gone on to another row isn't pulled back. If an answer is taken
  // away again there is no element to focus, and nothing happens.
  useChange(answer, () => {
    // the pressed button went: who works by key goes on here, and hears the answer
    if (document.activeElement === document.body) givenAnswer.current?.focus({ preventScroll: true })
  })
  // Used twice in the title: for the hours of the base, and with a sign for the difference. A base
  // of 8 hours with a difference of -0.5 shows both; a difference of 0 leaves the second part out.
  const writeHours = (hours: number | undefined, showSign = false) =>
    word('x-hours', { hours: formatHours(hours, { showSign }) })
  return (
    <CardListItem
      icon="marker"
      title={
        <Text bold id={titleId}>
          {formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)}{' '}
          {writeHours(getWorkedHours(base.shift_attributes))}
          {diff.number_of_hours !== 0 && (
            <Text color="primary"> {writeHours(diff.number_of_hours, true)}</Text>
          )}
        </Text>
      }
      meta={useCorrectionMeta(comparison, Boolean(shift.on_call_shift_type))}
      body={newest?.comments && <UserQuote label={attr('comment')}>{newest.comments}</UserQuote>}
    >
      {answer ? (
        <div ref={givenAnswer} tabIndex={-1} style={{ outline: 'none' }}>
          <GivenAnswer answer={answer} />
        </div>
      ) : (
        <AnswerButtons {...props} titleId={titleId} />
      )}
    </CardListItem>
  )
}

/** Also those that can't be declared any more: a correction may have taken them back. */
function useAllExpenses(): DeclarationSettings {
  // Presents each expense component as a declarable one with empty settings, which is the form in
  // which `compareForWorker` is given its expenses.
  const costComponents = useSyncResource('costComponents')
  return useMemo(
    () => ({
      declarable_expenses: costComponents
        .filter(isExpenseComponent)
        .map((cost_component) => ({ cost_component_id: cost_component.id, cost_component, settings: {} })),
    }),
    [costComponents],
  )
}

interface AnswerButtonsProps extends Omit<AuditAsWorkerRowProps, 'answer'> {
  /**
   * Points both buttons at the title of their row. Otherwise a screen reader would read out the
   * same two labels in each row, without telling which shift they belong to.
   */
  titleId: string
}

function AnswerButtons({ shift, titleId, onSubmitted, onOutdated }: AnswerButtonsProps) {
  const { word } = useI18n()
  // Neither a toast nor a redirect is wanted, since the row itself shows the given answer.
  const send = useServerAction({
    action: 'audit_declaration_as_worker',
    toastMessage: false,
    redirectTo: null,
    onOutdated,
  })
  // The answer being sent. It disables the other button, so that an approval and a rejection can't
  // be under way together.
  const [onItsWay, setOnItsWay] = useState<AuditAnswer>()
  const answerWith = (action: AuditAnswer) => async () => {
    setOnItsWay(action)
    try {
      // Tells the server which state of the correction this answer is about, by the update time of
      // the declaration on screen.
      const declaration_updated_at = getNewestDeclaration(shift)?.updated_at ?? ''
      await send({ action, declaration_updated_at, shift_id: shift.id })
      // Reached only if `send` didn't throw. After a failure nothing is reported, so the buttons
      // stay, and `finally` enables the other one again.
      onSubmitted(shift, action)
    } finally {
      setOnItsWay(undefined)
    }
  }
  return (
    <Flex wrap gap={2} margin={[1, 0, 0]}>
      <ActionButton
        size="small"
        aria-describedby={titleId}
        disabled={onItsWay === 'Reject'}
        action={{
          key: 'approve',
          icon: 'thumbs-up',
          variant: 'success',
          label: word('approve'),
          onAction: answerWith('Approve'),
        }}
      />
      <ActionButton
        size="small"
        aria-describedby={titleId}
        disabled={onItsWay === 'Approve'}
        plain
        action={{
          key: 'reject',
          icon: 'thumbs-down',
          variant: 'danger',
          label: word('reject'),
          onAction: answerWith('Reject'),
        }}
      />
    </Flex>
  )
}

function GivenAnswer({ answer }: { answer: AuditAnswer }) {
  const { t } = useI18n('modules.declarations.audit.as-worker')
  return answer === 'Approve' ? (
    <IconLabel icon="thumbs-up" color="success" label={t('approved')} />
  ) : (
    <IconLabel icon="thumbs-down" color="danger" label={t('rejected')} />
  )
}
