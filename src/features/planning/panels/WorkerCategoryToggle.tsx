/*
 * A toggle for one category of workers, which puts its key in, or takes it out of, the visible
 * categories of the planning context. It moves no workers itself: the board's list comes back
 * through that same context. A large addition has to be confirmed in a dialog first.
 */
import { differenceBy } from 'es-toolkit'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { indexColor } from '@/ui/theme/palettes'
import { usePlanning } from '../board/planningContext'
import type { WorkerCategoryEntry } from '../candidates/planningCandidates'

/** From how many on someone is asked whether they all should come. */
const manyWorkers = 50

/** Brings the workers of a category onto the board, or takes them off. */
export function WorkerCategoryToggle({ info }: { info: WorkerCategoryEntry }) {
  const { t } = useI18n('modules.planning.panels.workers')
  const title = useEnumLabel(PlanningWorkerCategory)(info.key)
  const { workers, visibleWorkerCategories: visible, setVisibleWorkerCategories } = usePlanning()
  const feedback = useFeedback()
  const { colorIndex } = info.category
  // A category without workers shows as off even when its key is in the list.
  const isOn = visible.includes(info.key) && info.workers.length > 0
  // When on, this is the size of the category; when off, how many workers it would add. Of 30
  // workers with 10 already on the board, it gives 30 when on and 20 when off.
  const count = (isOn ? info.workers : differenceBy(info.workers, workers, ({ id }) => id)).length

  async function handleChange(switchOn: boolean) {
    // Leaving the key out first means that switching on can't list it twice.
    const others = visible.filter((key) => key !== info.key)
    // Exactly 50 new workers pass without a question, 51 do not. Switching off never asks.
    if (switchOn && count > manyWorkers) {
      const message = t('confirm-large-category.message', { count, category: title })
      const isConfirmed = await feedback?.showDialog({ message, buttons: ['Yes', 'No'] })
      // Without a feedback context the answer is undefined, which counts as a no.
      if (!isConfirmed) return
    }
    setVisibleWorkerCategories(switchOn ? [...others, info.key] : others)
  }

  return (
    <Toggle
      color="secondary"
      isChecked={isOn}
      isDisabled={!info.workers.length}
      onChange={handleChange}
      count={count}
      label={
        <>
          {colorIndex !== null && (
            <>
              <IconGlyph icon="square" style={{ color: indexColor(colorIndex) }} />{' '}
            </>
          )}
          {title}
        </>
      }
    />
  )
}
