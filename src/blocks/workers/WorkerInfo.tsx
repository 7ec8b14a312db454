/*
 * Gathers what is known of a worker into groups of properties: the person, ways to reach them,
 * their company and how they are paid out. A hook builds each group, and `WorkerInfo` then picks
 * the groups that suit the user and the worker. `useAttributeProperties` adds the tenant's own
 * attributes to those, and the result is drawn as sections.
 */
import { sortBy, uniqBy } from 'es-toolkit'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { AddressDisplay } from '@/domain/address/AddressDisplay'
import { PropertySections } from '@/domain/display/properties/PropertySections'
import { EmailLink } from '@/domain/display/values/EmailLink'
import { PhoneLink } from '@/domain/display/values/PhoneLink'
import { LaborRelation } from '@/domain/enums/people'
import { useIsSelfBilled } from '@/domain/finance/useSelfBillingSettings'
import { RoleTags } from '@/domain/labels/RoleTags'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Worker } from '@/domain/records/people'
import { useKnowsWorker } from '@/domain/relationships/useKnowsWorker'
import { useIsSelfEmployed } from '@/domain/workers/selfEmployed'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { toIconName } from '@/ui/icons/toIconName'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'
import { IbanDisplay } from './IbanDisplay'
import { SocialSignOnDriverIcon } from './SocialSignOnDriverIcon'
import { type PropertySectionGroup, useAttributeProperties } from './useAttributeProperties'

interface WorkerInfoProps {
  worker: Worker
}

const namespace = 'components.workers.info'

/** What is known of a worker, as far as the signed-in user may know it. */
export function WorkerInfo({ worker }: WorkerInfoProps) {
  const isStaff = isStaffUser(useAuthContext()?.user)
  // The hooks for the groups run on each render, also for a group that is dropped below, since
  // React needs the same hooks in the same order. Whether a group shows is decided only in
  // `compact`.
  const person = usePersonGroup(worker, isStaff)
  const communication = useCommunicationGroup(worker)
  const isSelfEmployed = useIsSelfEmployed(worker)
  const company = useCompanyGroup(worker, isStaff)
  const payout = usePayoutGroup(worker)
  const isKnown = useKnowsWorker()(worker.id)
  // Groups that don't apply are false here and fall out. A client who looks at a salaried worker
  // without rate agreements keeps just the person group; staff would also get the communication
  // group. Attributes that ask for a relationship are left out unless the user knows this worker.
  const groups = useAttributeProperties({
    modelType: 'Worker',
    model: worker,
    base: compact([
      person,
      isStaff && communication,
      isSelfEmployed && company,
      Boolean(worker.rateAgreements?.length) && payout,
    ]),
    hideAttributesOnlyWithRelationship: !isKnown,
  })
  return <PropertySections groups={groups} />
}

/** The same as a card of a dashboard. */
export function WorkerInfoCard({ worker }: WorkerInfoProps) {
  const { t } = useI18n(namespace)
  return (
    <DashboardGridItem title={t('title')} icon="table" unpadded>
      <WorkerInfo worker={worker} />
    </DashboardGridItem>
  )
}

/**
 * The key "default" has a meaning: `useAttributeProperties` puts the attributes that stand in no
 * group under it. With another key they would land in whichever group comes first.
 */
function usePersonGroup(worker: Worker, isStaff: boolean): PropertySectionGroup {
  const { t } = useI18n(namespace)
  // Roles are sorted by the title that the user reads. The sorting gives a new array, so the
  // worker's own list keeps its order.
  const titleOf = useTitleOfRole()
  const { formatDate } = useLocale()
  const { roles = [], user, date_of_birth, address } = worker
  return {
    key: 'default',
    items: [
      {
        key: 'roles',
        title: roles.length ? (
          <RoleTags outline wraps roles={sortBy(roles, [(role) => titleOf(role)])} />
        ) : (
          <EmptyValue />
        ),
      },
      { key: 'name', title: formatPersonName(user) },
      isStaff && { key: 'date_of_birth', title: date_of_birth ? formatDate(date_of_birth) : '-' },
      isStaff && {
        key: 'address',
        title: address ? (
          <AddressDisplay address={address} />
        ) : (
          <IconLabel icon="exclamation-triangle" color="warning" label={t('no-address')} />
        ),
      },
    ],
  }
}

/**
 * Has no check on the user itself: `WorkerInfo` shows this group to staff only.
 */
function useCommunicationGroup({ user }: Worker): PropertySectionGroup {
  const { t } = useI18n(namespace)
  // Just the keys count, as they name the drivers. Without profiles the list is empty and the row
  // is left out, rather than shown without icons.
  const accounts = Object.keys(user?.social_media_profiles ?? {})
  return {
    key: 'communication',
    title: t('communication'),
    icon: 'comments',
    items: [
      { key: 'email', title: <EmailLink address={user?.email} /> },
      { key: 'phone_number', title: <PhoneLink number={user?.phone_number} /> },
      accounts.length > 0 && {
        key: 'social_media_profiles',
        title: (
          <Flex gap={1}>
            {accounts.map((driver) => (
              <SocialSignOnDriverIcon key={driver} driver={driver} />
            ))}
          </Flex>
        ),
      },
    ],
  }
}

function useCompanyGroup(worker: Worker, isStaff: boolean): PropertySectionGroup {
  const { t } = useI18n(namespace)
  // With `||` an empty text counts as missing too; `??` would leave the row blank.
  const texts = (['chamber_of_commerce_number', 'vat_registration_number'] as const).map((key) => ({
    key,
    title: worker[key] || <EmptyValue />,
  }))
  return {
    key: 'company',
    title: t('company'),
    icon: 'building',
    items: [
      { key: 'company_name', title: worker.company_name || <EmptyValue /> },
      {
        key: 'iban',
        title: <IbanDisplay value={worker.iban} accountHolder={worker.iban_account_holder} />,
      },
      ...texts,
      isStaff && {
        key: 'self_billing_is_enabled',
        title: <SelfBillingLabel worker={worker} />,
      },
    ],
  }
}

/**
 * A component of its own, so that the hook runs only when the row is drawn, which is for staff.
 * `useCompanyGroup` itself runs for everybody.
 */
const SelfBillingLabel = ({ worker }: WorkerInfoProps) => <YesNoLabel value={useIsSelfBilled(worker)} />

function usePayoutGroup({ rateAgreements = [] }: Worker): PropertySectionGroup {
  const { t } = useI18n(namespace)
  const payoutMethods = useOptionalSyncResource('payoutMethods')
  // Several agreements may share a payout method, which is to show once: agreements with methods
  // 3, 3 and 8 give 3 and 8. A method that isn't in the store is dropped, so the list can be empty
  // although there are agreements.
  const methods = compact(
    uniqBy(rateAgreements, ({ payout_method_id }) => payout_method_id).map(({ payout_method_id }) =>
      payoutMethods.find(({ id }) => id === payout_method_id),
    ),
  )
  return {
    key: 'rate-agreements',
    title: t('rate-agreements'),
    icon: 'coins',
    items: [
      {
        key: 'payout_method_id',
        title: methods.length ? (
          <Flex wrap gap={[1, 3]}>
            {methods.map(({ id, title, labor_relation }) => {
              // The labour relation must be a key of the enum, as its icon and colour are read
              // without a fallback. The text is the method's own title.
              const { icon, color } = LaborRelation.enum[labor_relation]
              return <IconLabel key={id} icon={toIconName(icon)} color={color} label={title} />
            })}
          </Flex>
        ) : (
          <EmptyValue />
        ),
      },
    ],
  }
}
