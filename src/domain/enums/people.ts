/*
 * Describes people and their ties to an agency: user types, signup, gender, labour relation, roles
 * at a location, pools and places. The keys of users and signup come from the authentication code,
 * the others from the domain records. Several enums carry more than an icon and a colour, such as
 * pronouns or flags, and other code can read these from the entry of a key. Flags are written
 * where they are true and left out elsewhere, so an absent one means no.
 */
import { userSignupStateKeys, userTypeKeys } from '@/core/auth/user'
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import {
  clientContactLocationRoleKeys,
  countryKeys,
  genderKeys,
  laborRelationKeys,
  optationCancelReasonKeys,
  poolTypeKeys,
  provinceKeys,
  relationshipStatusKeys,
} from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

export const UserType = registerEnum('UserType', userTypeKeys, {
  Worker: { icon: modelIcons.worker.icon, color: 'primary' },
  Client: { icon: modelIcons.client.icon, color: 'secondary' },
  Staff: { icon: 'user', color: 'tertiary' },
})
export type UserType = KeyOf<typeof UserType>

/**
 * Each step that the user goes through has the secondary colour; PendingStaffValidation differs
 * because it waits for staff, and Complete is the one state without "Pending" in its key.
 */
export const UserSignupState = registerEnum('UserSignupState', userSignupStateKeys, {
  PendingEmailVerification: { icon: 'envelope', color: 'secondary' },
  PendingBasicInformation: { icon: 'text', color: 'secondary' },
  PendingDocuments: { icon: 'file', color: 'secondary' },
  PendingLocation: { icon: 'building', color: 'secondary' },
  PendingWelcomeConfirmation: { icon: 'door-open', color: 'secondary' },
  PendingStaffValidation: { icon: 'check-to-slot', color: 'primary' },
  Complete: { icon: 'check-circle', color: 'success' },
})
export type UserSignupState = KeyOf<typeof UserSignupState>

/** With the pronoun by which texts speak of the person, in each language. */
export const Gender = registerEnum('Gender', genderKeys, {
  Male: { icon: 'mars', nouns: { nl: 'hij', en: 'he', de: 'er', fr: 'il' } },
  Female: { icon: 'venus', nouns: { nl: 'zij', en: 'she', de: 'sie', fr: 'elle' } },
  Other: { icon: 'transgender', nouns: { nl: 'hij/zij', en: 'they', de: 'er/sie', fr: 'il/elle' } },
  Unknown: { icon: 'genderless', nouns: { nl: 'hij/zij', en: 'they', de: 'er/sie', fr: 'il/elle' } },
})
/**
 * Other and Unknown are separate keys with the same pronouns, so the text alone doesn't show which
 * of the two was recorded.
 */
export type Gender = KeyOf<typeof Gender>

/**
 * Only SelfEmployed sets showVatForWorkerRate. For Salaried it is absent, not false, so test
 * whether it is truthy.
 */
export const LaborRelation = registerEnum('LaborRelation', laborRelationKeys, {
  Salaried: { icon: modelIcons.salariedEmployment.icon, color: 'tertiary' },
  SelfEmployed: { icon: modelIcons.selfEmployed.icon, color: 'secondary', showVatForWorkerRate: true },
})
export type LaborRelation = KeyOf<typeof LaborRelation>

export const RelationshipStatus = registerEnum('RelationshipStatus', relationshipStatusKeys, {
  Introduced: { icon: 'hand', color: 'secondary' },
  Booked: { icon: modelIcons.booking.icon, color: 'success' },
  Active: { icon: 'star', color: 'primary' },
  Stale: { icon: 'history', color: 'muted' },
})
export type RelationshipStatus = KeyOf<typeof RelationshipStatus>

/** What a client contact may do at a location. */
export const ClientContactLocationRole = registerEnum(
  'ClientContactLocationRole',
  clientContactLocationRoleKeys,
  {
    View: { icon: 'eye', color: 'info' },
    Edit: { icon: 'user', color: 'secondary' },
    PrimaryContact: { icon: 'comment-check', color: 'success' },
    FinancialContact: { icon: 'file-invoice', color: 'tertiary' },
    DeclarationApproval: { icon: 'check-to-slot', color: 'tertiary' },
  },
)
export type ClientContactLocationRole = KeyOf<typeof ClientContactLocationRole>

/**
 * By priority the types run Blacklist (10), Favorites (20), Planning (30), Workers (40), which is
 * not the order in which they are written. The flags split them in two: Planning and Workers need
 * a title and have shifts, while Favorites and Blacklist must belong to a single location or
 * client. Workers is the one type that can't have a filter. A new type needs a choice on each of
 * these points.
 */
export const PoolType = registerEnum('PoolType', poolTypeKeys, {
  Planning: {
    icon: 'calendar-circle-user',
    color: 'primary',
    priority: 30,
    requiresTitle: true,
    canHaveFilter: true,
    hasShifts: true,
  },
  Workers: {
    icon: modelIcons.worker.icon,
    color: 'success',
    priority: 40,
    requiresTitle: true,
    hasShifts: true,
  },
  Favorites: {
    icon: 'heart',
    color: 'success',
    priority: 20,
    canHaveFilter: true,
    requiresSingleLocationOrClient: true,
  },
  Blacklist: {
    icon: 'ban',
    color: 'danger',
    priority: 10,
    canHaveFilter: true,
    requiresSingleLocationOrClient: true,
  },
})
export type PoolType = KeyOf<typeof PoolType>

/**
 * Registered with keys alone, as are Country and OptationCancelReason below, so no icon or colour
 * is given here. The keys are what records hold, such as "UT", and not the names that people read.
 */
export const Province = registerEnum('Province', provinceKeys)
export type Province = KeyOf<typeof Province>

export const Country = registerEnum('Country', countryKeys)
export type Country = KeyOf<typeof Country>

/** Why a worker's response to a shift counts no longer. */
export const OptationCancelReason = registerEnum('OptationCancelReason', optationCancelReasonKeys)
/**
 * Without metadata, the title is all there is to show for a reason.
 */
export type OptationCancelReason = KeyOf<typeof OptationCancelReason>
