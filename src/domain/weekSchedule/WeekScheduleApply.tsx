import { useStore } from 'jotai'
import { type RefObject, useEffect, useEffectEvent } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { WeekSchedule } from '@/domain/records/shifts'
import { Button } from '@/ui/buttons/Button'
import { FormFooter } from '@/ui/forms/FormFooter'
import { focusInSight } from '@/ui/overlays/focusable'
import type { WeekScheduleState } from './editorState'

interface WeekScheduleApplyProps extends Pick<WeekScheduleState, 'scheduleAtom'> {
  /** Hands on every change at once, without a button. */
  autoApply?: boolean
  /** One that is stored stays as it is until someone changes it. */
  hasSchedule: boolean
  /** What holds the inputs: none may be wrong when the button is pressed. */
  editor: RefObject<HTMLElement | null>
  onApply: (schedule: WeekSchedule) => void
}

/** Hands on the schedule that the rows make. */
export function WeekScheduleApply({
  scheduleAtom,
  autoApply = false,
  hasSchedule,
  editor,
  onApply,
}: WeekScheduleApplyProps) {
  const t = useBundleTranslator('components.week-schedule-editor')
  const store = useStore()
  const apply = () => onApply(store.get(scheduleAtom))
  const applyChange = useEffectEvent(apply)
  const applyFirst = useEffectEvent(() => hasSchedule || apply())
  useEffect(() => {
    if (!autoApply) return
    applyFirst()
    return store.sub(scheduleAtom, () => applyChange())
  }, [autoApply, store, scheduleAtom])

  if (autoApply) return null
  return (
    <FormFooter>
      <Button
        type="submit"
        variant="primary"
        icon="check"
        label={t('submit')}
        onClick={(event) => {
          // the form around it only lets the enter key press the button
          event.preventDefault()
          const mistake = editor.current?.querySelector<HTMLElement>('input[aria-invalid]')
          if (mistake) focusInSight(mistake)
          else apply()
        }}
      />
    </FormFooter>
  )
}
