/*
 * Reads the answers from the data of the form around it, counts them for the given shifts, and
 * turns the counts into the label and colour of the submit button. It has to be rendered inside a
 * form, since the counts come from that form's atoms.
 */
import { countBy, isEqual } from 'es-toolkit'
import { useAtomValue } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { AuditAction } from '@/domain/actions/declarationAudit'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { listRows } from '@/ui/forms/recordRows'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import type { AuditFormData } from './auditForm'

interface AuditSubmitButtonProps {
  shifts: readonly ApprovableShift[]
}

/** How many of the shifts get each answer. */
function useActionCounts({ shifts }: AuditSubmitButtonProps): Partial<Record<AuditAction, number>> {
  const { formDataSelector } = useEnclosingForm('AuditSubmitButton').atoms
  // Typing a comment changes the form data but not the counts; isEqual then keeps the old object,
  // and the button isn't drawn again. The memo keeps the atom itself the same between renders, as
  // a new one each time would be subscribed to anew.
  const countsAtom = useMemo(
    () =>
      selectAtom(
        formDataSelector,
        (data) => countBy(listRows(shifts, (data as AuditFormData).shifts), ({ action }) => action),
        isEqual,
      ),
    [formDataSelector, shifts],
  )
  return useAtomValue(countsAtom)
}

/** Tells what it is about to send. */
export function AuditSubmitButton(props: AuditSubmitButtonProps) {
  const { t } = useI18n('modules.declarations.audit.submit')
  // countBy has no entry for an answer that nobody gave, hence the zeros.
  const { Reject: rejected = 0, Approve: approved = 0, Ignore: skipped = 0 } = useActionCounts(props)
  const label = compact([
    rejected > 0 && t('reject', { count: rejected }),
    approved > 0 && t('approve', { count: approved }),
    !rejected && !approved && t('skip', { count: skipped }),
  ]).join(', ')
  // With 2 rejected and 3 approved it is tertiary, with 3 approved only it is success. Danger is
  // for rejections alone, and also for when everything is skipped.
  const variant = rejected && approved ? 'tertiary' : approved ? 'success' : 'danger'
  return <SubmitButton icon="send" label={label} variant={variant} />
}
