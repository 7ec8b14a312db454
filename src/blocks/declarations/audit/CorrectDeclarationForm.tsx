/*
 * Edits the correction of one shift in a window, writing straight into the audit form around it
 * under the given name. The comparison of current with initial decides whether there is anything
 * to apply and whether a comment is asked for. Applying first checks the fields and then the
 * declared shift as a whole, and calls onApply only if neither has a complaint. Which expenses
 * have a field is local state, so it starts afresh whenever the window is mounted.
 */
import { memo, useMemo, useRef, useState } from 'react'
import { ShiftDeclarationsTable } from '@/blocks/declarations/table/ShiftDeclarationsTable'
import { useShiftInspector } from '@/blocks/shifts/inspector/useShiftInspector'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { CorrectionValues } from '@/domain/declarations/corrections'
import { findDeclaredShiftProblems } from '@/domain/declarations/declaredShiftProblems'
import { hasFixedValue } from '@/domain/declarations/expenses'
import type { RecordId } from '@/domain/records/values'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FoldingBody } from '@/ui/forms/FoldingBody'
import { FormField } from '@/ui/forms/FormField'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { focusInSight } from '@/ui/overlays/focusable'
import { Flex } from '@/ui/primitives/layout/Flex'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { DeclareShiftRow } from '../DeclareShiftRow'
import { withoutUnseenFields } from '../declareForm'
import { useDescribeProblem } from '../useDescribeProblem'
import { isCorrected } from './auditForm'

interface CorrectDeclarationFormProps {
  shift: ApprovableShift
  /** Where the correction stands in the form: "shifts.3.correction". */
  name: string
  /**
   * What the form holds now, against which initial is compared; it changes with each edit while
   * the window is open.
   */
  current: CorrectionValues
  /** As it was declared. */
  initial: CorrectionValues
  onApply: () => void
  onReset: () => void
  onClose: () => void
}

/** Changes what was declared of one shift, over the page. */
export function CorrectDeclarationForm(props: CorrectDeclarationFormProps) {
  const { shift, name, current, initial, onApply, onReset, onClose } = props
  const { t, word, attr } = useI18n('modules.declarations.audit.correct')
  const { isStaff } = useAuth()
  const costComponents = useMemo(
    () =>
      compact(shift.declaration_settings?.declarable_expenses.map((expense) => expense.cost_component) ?? []),
    [shift],
  )
  // Only expenses with a value start with a field: of the values 12.5 and 0, just the first. This
  // runs once at mounting, so a field that is emptied later doesn't vanish while someone is typing
  // in it.
  const [enabledIds, setEnabledIds] = useState<readonly RecordId[]>(() =>
    current.expenses.filter(({ value }) => value).map(({ cost_component_id }) => cost_component_id),
  )
  // The expense that was added last, which the row is told apart from those that were there
  // already.
  const [addedId, setAddedId] = useState<RecordId>()
  // Filtering the components by id, and not the other way round, keeps the order of the settings,
  // whatever the order in which expenses were added.
  const enabled = useMemo(
    () => costComponents.filter(({ id }) => enabledIds.includes(id)),
    [costComponents, enabledIds],
  )
  // Undefined for a shift without declaration settings, hence the optional call below.
  const fixedIds = shift.declaration_settings?.declarable_expenses
    .filter(hasFixedValue)
    .map(({ cost_component_id }) => cost_component_id)
  // What can still be added: nothing for a cancelled shift, and otherwise the components that
  // neither have a field yet nor have a fixed value.
  const others = current.is_cancelled
    ? []
    : costComponents.filter(({ id }) => !enabledIds.includes(id) && !fixedIds?.includes(id))
  const isChanged = isCorrected(current, initial)
  // A cancelled shift counts as changed if it differs from what was declared, but the comment
  // field stays folded for it.
  const asksComments = isChanged && !current.is_cancelled

  const feedback = useFeedback()
  const describeProblem = useDescribeProblem()
  const form = useEnclosingForm('CorrectDeclarationForm')
  const fields = useRef<HTMLDivElement>(null)
  // Applies the correction, or shows one message and moves the focus to the first invalid field.
  // Nothing is applied as long as there is a message, so the window stays open with what was
  // typed.
  async function handleApply() {
    // later on, among many other shifts, nobody would see which one it is about
    const [problem] = findDeclaredShiftProblems(withoutUnseenFields(current, initial), shift)
    // A mistake in a field goes before a problem of the shift as a whole, so only one of them is
    // told at a time.
    const message = form.findMistake(name)?.message ?? (problem && describeProblem(problem))
    if (!message) return onApply()
    // The focus moves only after the error has been dealt with; done earlier, the two would
    // compete for it.
    await feedback?.showError(message)
    focusInSight(fields.current?.querySelector<HTMLElement>('[aria-invalid="true"]'))
  }

  return (
    <Modal onClose={onClose}>
      <Window size="xl" icon="pencil" title={t('title')}>
        <WindowSection scroll>
          <Flex ref={fields} vertical gap={3}>
            {isStaff && <EarlierDeclarations shiftId={shift.id} />}
            <DeclareShiftRow
              editMode
              name={name}
              shift={shift}
              enabledExpenseCostComponents={enabled}
              addedExpenseId={addedId}
            />
            {others.length > 0 && (
              <Flex wrap gap={1}>
                {others.map(({ id, title }) => (
                  <Button
                    key={id}
                    size="small"
                    plain
                    icon="plus-circle"
                    label={title}
                    onClick={() => {
                      // Both are needed: the first gives the expense its field, and takes its
                      // button out of the others, while the second tells the row which one is new.
                      setEnabledIds([...enabledIds, id])
                      setAddedId(id)
                    }}
                  />
                ))}
              </Flex>
            )}
            <FoldingBody isFolded={!asksComments} onReveal={() => {}}>
              <FormField name={`${name}.comments`} label={attr('comment')} info={t('comments.info')}>
                <TextArea />
              </FormField>
            </FoldingBody>
          </Flex>
        </WindowSection>
        <WindowSection footer>
          <Flex wrap gap={2} justifyContent="flex-end">
            <Button plain icon="undo" label={word('reset')} onClick={onReset} />
            <Button icon="pencil" label={t('apply')} disabled={!isChanged} onClick={handleApply} />
          </Flex>
        </WindowSection>
      </Window>
    </Modal>
  )
}

/** A large table, which typing doesn't change. */
const EarlierDeclarations = memo(function EarlierDeclarations({ shiftId }: { shiftId: RecordId }) {
  const t = useBundleTranslator('modules.declarations.audit.correct')
  // The hook takes a list, so one id goes in and the first shift comes out. As this is a component
  // of its own, nothing is read for users who aren't staff, for whom it isn't rendered.
  const { shifts, isLoading, error, refetch } = useShiftInspector([shiftId])
  const shift = shifts?.[0]
  if (isLoading) return <BlockLoader message={t('loading-details')} />
  // An error replaces the table only if there is nothing to show; shifts that were read before
  // stay in sight when a later read fails.
  if (error && !shifts) return <ReadFailure error={error} onRetry={refetch} />
  return shift && <ShiftDeclarationsTable shift={shift} />
})
