/*
 * Shows a comment icon for a shift that has comments, with the text quoted in a tooltip under its
 * author. The outer component decides whether there is anything to show, so the author is looked
 * up just for shifts with comments.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { UserQuote } from '@/ui/lists/UserQuote'
import { IconWithTooltip, type IconWithTooltipProps } from '@/ui/overlays/IconWithTooltip'

interface ShiftCommentsBadgeProps extends IconWithTooltipProps {
  shift: Pick<Shift, 'comments' | 'created_by_user_id'>
}

/** Marks a shift with comments, and tells them. */
export const ShiftCommentsBadge = ({ shift, ...icon }: ShiftCommentsBadgeProps) =>
  shift.comments ? <Comments {...icon} shift={shift} comments={shift.comments} /> : null

/**
 * `tooltip` is taken out of the rest to be merged with the default title; left in, the later
 * spread would replace the merged one.
 */
function Comments({ shift, comments, tooltip, ...icon }: ShiftCommentsBadgeProps & { comments: string }) {
  const word = useBundleTranslator('words')
  const author = useSyncModel('users', shift.created_by_user_id)
  return (
    <IconWithTooltip
      icon="comment"
      size="sm"
      color="primary"
      title={comments}
      name={word('comments')}
      tooltip={{ title: word('comments'), ...tooltip }}
      {...icon}
    >
      <UserQuote user={author}>{comments}</UserQuote>
    </IconWithTooltip>
  )
}
