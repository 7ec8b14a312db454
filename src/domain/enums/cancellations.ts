/*
 * Registers who can cancel and for which reasons, with an icon and a colour for display. A reason
 * names in byUserTypes the user types it fits, using keys of the first enum. Code that offers
 * reasons to someone filters CancellationReason.keys on that list, as enums.test.ts does for
 * workers and clients.
 */
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import { cancellationByUserTypeKeys, cancellationReasonKeys } from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/** Who cancelled. */
export const CancellationByUserType = registerEnum('CancellationByUserType', cancellationByUserTypeKeys, {
  Worker: { icon: modelIcons.worker.icon, color: 'primary' },
  Client: { icon: modelIcons.client.icon, color: 'secondary' },
  Staff: { icon: modelIcons.planner.icon, color: 'tertiary' },
  Auto: { icon: 'robot', color: 'muted' },
})
/**
 * Shares its name with the constant above. TypeScript keeps types and values apart, so one import
 * brings both.
 */
export type CancellationByUserType = KeyOf<typeof CancellationByUserType>

interface CancellationReasonMeta extends EnumMeta {
  /** Who can have this reason. */
  byUserTypes: readonly CancellationByUserType[]
  /** Only staff may give it. */
  isRestricted?: boolean
}

/**
 * The annotation demands an entry for every key and lets isRestricted be read on any reason,
 * though DidNotShow alone sets it. Filtering for Worker finds Sick, DidNotShow, Cancelled and
 * Other; Unknown has an empty list, so no such filter finds it.
 */
const reasons: Record<(typeof cancellationReasonKeys)[number], CancellationReasonMeta> = {
  Sick: { icon: 'face-thermometer', color: 'warning', byUserTypes: ['Worker'] },
  DidNotShow: { icon: 'user-slash', color: 'danger', byUserTypes: ['Worker'], isRestricted: true },
  Cancelled: {
    icon: 'calendar-circle-exclamation',
    color: 'secondary',
    byUserTypes: ['Worker', 'Client'],
  },
  DateExpired: { icon: 'trash-clock', color: 'muted', byUserTypes: ['Auto'] },
  Mistake: { icon: 'face-hand-over-mouth', color: 'info', byUserTypes: ['Staff'] },
  NoSuitableCandidates: { icon: 'ghost', color: 'warning', byUserTypes: ['Staff'] },
  WentToCompetitor: { icon: 'person-to-door', color: 'info', byUserTypes: ['Client'] },
  Other: { icon: 'ellipsis-h', color: 'muted', byUserTypes: ['Staff', 'Worker', 'Client'] },
  Unknown: { icon: 'question-circle', color: 'muted', byUserTypes: [] },
}

/**
 * A change to the Worker or Client lists also needs a change in the Dutch titles, because a test
 * compares the two.
 */
export const CancellationReason = registerEnum('CancellationReason', cancellationReasonKeys, reasons)
export type CancellationReason = KeyOf<typeof CancellationReason>
