/*
 * Shows a shift's comments as an icon with a tooltip that quotes them under their author, or
 * nothing where there are none.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { UserQuote } from '@/ui/lists/UserQuote'
import { IconWithTooltip, type IconWithTooltipProps } from '@/ui/overlays/IconWithTooltip'

interface ShiftCommentsBadgeProps extends Omit<IconWithTooltipProps, 'icon' | 'children'> {
  shift: Pick<Shift, 'comments' | 'created_by_user_id'>
}

/** Tells what was remarked about a shift. */
export function ShiftCommentsBadge({ shift, tooltip, ...icon }: ShiftCommentsBadgeProps) {
  const word = useBundleTranslator('words')
  // Hooks must run in the same order on every render, so this comes before the early return;
  // `null` takes the place of the resource when there is no comment to name an author for.
  const author = useSyncModel(shift.comments ? 'users' : null, shift.created_by_user_id)
  if (!shift.comments) return null
  return (
    <IconWithTooltip
      icon="comment"
      color="primary"
      size="sm"
      title={shift.comments}
      {...icon}
      tooltip={{ title: word('comments'), ...tooltip }}
    >
      <UserQuote user={author}>{shift.comments}</UserQuote>
    </IconWithTooltip>
  )
}
