/*
 * Lists short facts about a worker: age, city and gender where the record has them, and for staff
 * also a disabled login and the state of shift alerts. The signed-in user, not the worker shown,
 * decides whether the facts for staff appear. The alerts are a component of their own, so the hook
 * that reads their settings runs only when staff are looking.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { InlineProperties, InlineProperty } from '@/domain/display/properties/InlineProperties'
import { CommunicationChannel } from '@/domain/enums/communication'
import { Gender } from '@/domain/enums/people'
import { useShiftAlertSettings } from '@/domain/messages/useShiftAlertSettings'
import type { Worker } from '@/domain/records/people'
import { isActiveUser } from '@/domain/store/userState'
import { ageInYears } from '@/domain/workers/age'
import { toIconName } from '@/ui/icons/toIconName'

/** Who the worker is, in a few words. */
export function WorkerProperties({ worker }: { worker: Worker }) {
  const { word, attr } = useI18n()
  const translateEnum = useTranslateEnum()
  const { date_of_birth, address, gender, user } = worker
  const isStaff = isStaffUser(useAuthContext()?.user)
  return (
    <InlineProperties>
      {date_of_birth && (
        <InlineProperty label={word('age')} value={word('x-years', { count: ageInYears(date_of_birth) })} />
      )}
      {address?.city && <InlineProperty icon="map-marker-alt" value={address.city} />}
      {gender && (
        <InlineProperty icon={toIconName(Gender.enum[gender].icon)} value={translateEnum(Gender, gender)} />
      )}
      {isStaff && user?.login_disabled && <InlineProperty icon="user-slash" value={attr('login_disabled')} />}
      {isStaff && <ShiftAlertProperty worker={worker} />}
    </InlineProperties>
  )
}

/** Whether the worker hears of new shifts, and how. */
function ShiftAlertProperty({ worker }: { worker: Worker }) {
  const { t } = useI18n('modules.workers.profile-card')
  const { locale } = useLocale()
  const translateEnum = useTranslateEnum()
  const { isEnabled, channels } = useShiftAlertSettings(worker)
  // who is blocked, or not accepted yet, gets none
  if (!isEnabled || !isActiveUser(worker)) {
    // Either condition is enough: someone who still waits for approval is shown as getting no
    // alerts, even with an e-mail address and the setting on.
    return <InlineProperty icon="bell-slash" value={t('shift-alert-disabled')} />
  }
  // whom no channel reaches still finds them in the app
  const used = channels.length ? channels : (['SiteNotification'] as const)
  // The short names fit into the sentence below, such as "e-mail" in "Urgente oproepen via
  // e-mail".
  const names = used.map((channel) => translateEnum(CommunicationChannel, channel, undefined, 'short'))
  // German nouns keep their capital within a sentence; in the other locales the names go to lower
  // case.
  const channel = locale === 'de' ? names.join(', ') : names.join(', ').toLowerCase()
  return <InlineProperty icon="bell" value={t('shift-alert-enabled', { channel })} />
}
