/*
 * Shows the progress of a declaration as a row of icons with tooltips. `useStatusIcons` lists them
 * in a fixed order, from made through approval to invoiced and paid out; a step that hasn't
 * happened leaves an empty entry, which `compact` removes. `useApprovalIcon` adds exactly one
 * icon, for the first state that applies, so the order of its checks matters.
 */
import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { compact } from '@/core/util/lists'
import { UserType } from '@/domain/enums/people'
import { useAuthorName } from '@/domain/labels/useAuthorName'
import type { Declaration } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconWithTooltip, type IconWithTooltipProps } from '@/ui/overlays/IconWithTooltip'
import { Flex } from '@/ui/primitives/layout/Flex'

interface StatusIcon extends Pick<IconWithTooltipProps, 'icon' | 'color'> {
  /**
   * Serves as the React key and as the name of the icon too, so the titles within one list have to
   * differ.
   */
  title: string
  label?: string
}

/** How far a declaration is: made, approved, invoiced and paid. */
export function DeclarationStatus({ declaration }: { declaration: Declaration }) {
  const icons = useStatusIcons(declaration)
  return (
    <Flex gap={1} justifyContent="center">
      {icons.map(({ title, label, ...icon }) => (
        <IconWithTooltip key={title} {...icon} name={title} tooltip={{ title, label }} />
      ))}
    </Flex>
  )
}

function useStatusIcons(declaration: Declaration): StatusIcon[] {
  const { t, word } = useI18n('modules.shift-inspector.declarations')
  const { formatDateTime } = useLocale()
  // Only the icon for the invoice to the worker depends on this: it is left out for a user of type
  // 'Client'.
  const userType = useAuthContext()?.user?.type
  const approval = useApprovalIcon(declaration)
  const { payout, ...given } = declaration
  const creatorName = useAuthorName()(given.created_by_user, given.created_by_user_id)
  // Stays empty without a name, so that the label of the first icon is just the moment. With both,
  // they are joined by a single space.
  const creator = creatorName && word('by-user', { name: creatorName })
  // The order of this list is the order on the screen. An automatic approval gives two icons, the
  // timer and the one from `useApprovalIcon`.
  return compact<StatusIcon>([
    {
      icon: given.is_correction ? 'pen-circle' : 'plus-circle',
      color: 'muted',
      title: t(given.is_correction ? 'corrected' : 'declared'),
      label: compact([given.created_at && formatDateTime(given.created_at), creator]).join(' '),
    },
    given.is_disputed && { ...modelIcons.dispute, title: word('dispute') },
    given.auto_approved_at && { icon: 'timer', color: 'muted', title: t('automatically-approved') },
    approval,
    given.invoiced_client_at && {
      icon: modelIcons.invoice.icon,
      color: 'secondary',
      title: t('invoiced-client'),
      label: formatDateTime(given.invoiced_client_at),
    },
    userType !== 'Client' &&
      given.invoiced_worker_at && {
        icon: modelIcons.invoice.icon,
        color: 'tertiary',
        title: t('invoiced-worker'),
        label: formatDateTime(given.invoiced_worker_at),
      },
    payout && {
      icon: modelIcons.payout.icon,
      color: 'tertiary',
      title: t('paid-out'),
      label: formatDateTime(payout.created_at),
    },
  ])
}

/** Who agreed with the declaration, or still has to. */
function useApprovalIcon(declaration: Declaration): StatusIcon {
  const { t, word } = useI18n('modules.shift-inspector.declarations')
  const { locale, formatDateTime } = useLocale()
  const nameUserType = useEnumLabel(UserType)
  const { approved_at, auto_approved_at, rejected_at } = declaration
  // Without a name the brackets are left out as well.
  const writeMoment = (at: string, by: string | undefined) =>
    by ? `${formatDateTime(at)} (${by})` : formatDateTime(at)
  const auditorName = useAuthorName()(declaration.audited_by_user, declaration.audited_by_user_id)

  // Goes first, so an approval wins if the declaration also has a moment of rejection. For an
  // automatic one the label says so in place of the auditor's name.
  if (approved_at) {
    const by = auto_approved_at ? word('automatic') : auditorName
    return { icon: 'thumbs-up', color: 'success', title: t('approved'), label: writeMoment(approved_at, by) }
  }
  // Both verdicts are handled before the approver is looked at, so they show even if no approval
  // was required.
  if (rejected_at) {
    const label = writeMoment(rejected_at, auditorName)
    return { icon: 'thumbs-down', color: 'danger', title: t('rejected'), label }
  }
  const { approval_required_from_user_type: approver, approval_resolved_at } = declaration
  if (!approver) return { icon: 'check-circle', color: 'muted', title: t('no-approval-required') }
  // Reached when there is an approver but no verdict. This has to come before the last case, which
  // would otherwise name someone who no longer has to decide.
  if (approval_resolved_at) {
    return { icon: 'arrow-down', color: 'muted', title: t('approval-delegated-to-correction') }
  }
  // German writes nouns with a capital
  const name = locale === 'de' ? nameUserType(approver) : nameUserType(approver).toLowerCase()
  // What is left is a declaration with an approver, no verdict and no other resolution. The label
  // names the type of user that is awaited, not a person.
  return {
    icon: 'hourglass',
    color: 'primary',
    title: t('pending-approval'),
    label: `${word('by').toLowerCase()} ${name}`,
  }
}
