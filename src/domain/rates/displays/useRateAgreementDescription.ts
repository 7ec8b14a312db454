/*
 * Describes a rate agreement of a worker or client as a list row: a title and icon for whom it
 * counts, and small entries for its type, validity and id. The subject is looked up in the synced
 * clients, locations and roles, the dates are put into words, and the last hook joins both. A
 * missing agreement is allowed throughout and gives null.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModels } from '@/core/store/readers'
import { RateAgreementType } from '@/domain/finance/enums'
import { getLocationName } from '@/domain/labels/locationName'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { ClientRateAgreement, WorkerRateAgreement } from '@/domain/records/people'
import type { ApiDate } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { ListRow } from '@/ui/lists/List'

type Agreement = WorkerRateAgreement | ClientRateAgreement

/**
 * An agreement with a client names that one client itself; a worker's agreement can be limited to
 * several through its rate.
 */
const clientIdsOf = (agreement: Agreement) =>
  'client_id' in agreement ? [agreement.client_id] : agreement.rate.client_ids

/** For whom or what an agreement counts. */
function useAgreementSubject(agreement: Agreement | null | undefined): Pick<ListRow, 'title' | 'icon'> {
  const { word } = useI18n()
  const titleOf = useTitleOfRole()
  const clients = useSyncModels('clients', agreement && clientIdsOf(agreement))
  const locations = useSyncModels('locations', agreement?.rate.location_ids)
  const roles = useSyncModels('roles', agreement?.rate.role_ids)
  // Locations go before clients, as they are the narrower limit. A client is named only when it is
  // the sole one.
  const place = locations.length
    ? { icon: modelIcons.location.icon, title: locations.map(getLocationName).join(', ') }
    : clients.length === 1 && { icon: modelIcons.client.icon, title: clients[0]?.name }
  // The icon is that of the first role, while the title lists them all.
  const [firstRole] = roles
  const role = firstRole && {
    icon: toIconName(firstRole.icon || modelIcons.role.icon),
    title: roles.map((each) => titleOf(each)).join(', '),
  }
  // With both, the role goes in brackets behind the place and the icon of the place stays, as in
  // "North (Cook, Waiter)".
  if (place) return role ? { ...place, title: `${place.title} (${role.title})` } : place
  // With several clients and no location, a role alone would hide that the agreement is limited to
  // clients, so the general title is used.
  if (role && !clients.length) return role
  return { icon: modelIcons.workerRateAgreement.icon, title: word('general') }
}

/** Gives a text for from when until when something holds; empty when that is always. */
export function useValidityText(): (
  from: ApiDate | null | undefined,
  through: ApiDate | null | undefined,
) => string {
  const { word } = useI18n()
  const { formatDate } = useLocale()
  return (from, through) => {
    if (from && through) return word('from-through', { from: formatDate(from), through: formatDate(through) })
    if (from) return word('from-date', { date: formatDate(from) })
    return through ? word('through-date', { date: formatDate(through) }) : ''
  }
}

/** A rate agreement as a row of a list. */
export function useRateAgreementDescription(agreement: Agreement | null | undefined): ListRow | null {
  const translateEnum = useTranslateEnum()
  const subject = useAgreementSubject(agreement)
  const validityText = useValidityText()
  // Has to come after the hooks above, since React needs them to run in the same order on every
  // render.
  if (!agreement) return null
  const { id, rate, valid_from, valid_through } = agreement
  const { icon, color } = RateAgreementType.enum[rate.type]
  // With neither date this is an empty text, and then no calendar entry is made.
  const validity = validityText(valid_from, valid_through)
  return {
    ...subject,
    key: `agreement-${id}`,
    meta: [
      { key: 'type', icon: toIconName(icon), color, label: translateEnum(RateAgreementType, rate.type) },
      validity && { key: 'validity', icon: 'calendar', label: validity },
      { key: 'id', icon: 'hashtag', label: String(id) },
    ],
  }
}
