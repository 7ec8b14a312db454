/*
 * Offers filter cards for the workers found for a shift alert. The switches read their state from
 * useShiftAlertCandidates and write it back there, so nothing is stored in this component and the
 * choice outlives it. The counts are taken from the unfiltered workers, which means that turning
 * one filter on doesn't change the number on another card. The last card has no checkbox and no
 * click handler: it only informs.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Panel } from '@/ui/primitives/layout/Panel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { getsPushNotifications, hasRecentShiftAlert, isUnavailableForAll } from './alertCandidateRules'
import { useShiftAlertCandidates } from './alertCandidates'
import { ShiftAlertStepFooter } from './ShiftAlertStepFooter'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'

/** Narrows the workers down, or brings in those who are left out at first. */
export function ShiftAlertFilterStep() {
  const t = useBundleTranslator('modules.shift-alerts.create.filter-workers')
  const candidates = useShiftAlertCandidates()
  const { unfilteredWorkers: workers, showOnlyAvailableWorkers } = candidates
  // Serves as the count in the body texts and as the number of shifts that isUnavailableForAll
  // compares a worker with.
  const numberOfShifts = useSelectedAlertShifts().shifts.length
  const isSmall = useIsTouchOrSmallScreen()
  // Taken once per render, so that all workers are measured against the same moment. It doesn't
  // move on until something else causes a render.
  const current = new Date()

  // The key identifies the card in the list and is also the prefix of its texts:
  // 'only-push-notifications' reads 'only-push-notifications.title' and
  // 'only-push-notifications.body'. Renaming a key therefore means renaming its translations.
  const describe = (key: string) => ({
    key,
    title: t(`${key}.title`),
    body: t(`${key}.body`, { count: numberOfShifts }),
  })
  const describeSwitch = (
    key: string,
    count: number,
    isChecked: boolean,
    setChecked: (isOn: boolean) => void,
  ) => ({
    ...describe(key),
    count,
    // one that is on can always be switched off again
    isDisabled: count === 0 && !isChecked,
    withCheckbox: true,
    isChecked,
    // The setter receives the opposite of the state that was rendered, as a plain boolean.
    onClick: () => setChecked(!isChecked),
  })

  // With showOnlyAvailableWorkers on, the entry for unavailable workers is false and compact drops
  // it, so four cards remain instead of five.
  return (
    <Panel padding={3} gap={3} footer={isSmall && <ShiftAlertStepFooter />}>
      <PlainHeading element="h4">{t('filter')}</PlainHeading>
      <CardList
        margin={0}
        items={compact([
          {
            ...describeSwitch(
              'show-workers-with-recent-shift-alert',
              workers.filter((worker) => hasRecentShiftAlert(worker, current)).length,
              candidates.showWorkersWithRecentShiftAlert,
              candidates.setShowWorkersWithRecentShiftAlert,
            ),
            icon: modelIcons.shiftAlert.icon,
            color: 'info',
          },
          {
            ...describeSwitch(
              'only-push-notifications',
              workers.filter(getsPushNotifications).length,
              candidates.showOnlyPushNotifications,
              candidates.setShowOnlyPushNotifications,
            ),
            icon: 'mobile-signal',
            color: 'info',
          },
          {
            ...describeSwitch(
              'only-available-workers',
              workers.filter(({ available_shift_ids }) => available_shift_ids.length > 0).length,
              showOnlyAvailableWorkers,
              candidates.setShowOnlyAvailableWorkers,
            ),
            icon: 'thumbs-up',
            color: 'success',
          },
          !showOnlyAvailableWorkers && {
            ...describeSwitch(
              'show-unavailable-workers',
              workers.filter((worker) => isUnavailableForAll(worker, numberOfShifts)).length,
              candidates.showUnavailableWorkers,
              candidates.setShowUnavailableWorkers,
            ),
            icon: 'thumbs-down',
            color: 'danger',
            warning: candidates.showUnavailableWorkers && t('show-unavailable-workers.warning'),
          },
          { ...describe('show-workers-with-bookings-elsewhere'), icon: 'calendar-times', color: 'muted' },
        ])}
      />
    </Panel>
  )
}
