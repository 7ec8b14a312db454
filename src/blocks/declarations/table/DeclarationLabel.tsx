/*
 * Labels a row of the declaration table as a declaration or a correction, with the name of its
 * maker below. On the other side stand an icon for the comments and, for staff users, the id and
 * the breakdown of the rates. `DeclarationLabel` decides which of these apply to the user, while
 * `EffectiveRates` leaves itself out when the declaration has no rates.
 */
import styled from '@emotion/styled'
import { appConfig } from '@/core/api/config'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useAuthorName } from '@/domain/labels/useAuthorName'
import type { Declaration } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { Tag } from '@/ui/primitives/Tag'
import { Code } from '@/ui/primitives/text/Code'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { space } from '@/ui/theme/styles'

/** What kind of declaration a row is, who made it, and what there is to say about it. */
export function DeclarationLabel({ declaration }: { declaration: Declaration }) {
  const { word, attr } = useI18n()
  // Both the id and the rates depend on this, and the id needs the debug setting as well. The
  // comments don't depend on the kind of user.
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { id, is_correction, comments, created_by_user: creator, created_by_user_id } = declaration
  // `useAuthorName` is a hook that returns the function that finds the name, so it has to run on
  // each render and can't move into a condition. If no name is found, the line with the maker is
  // left out.
  const creatorName = useAuthorName()(creator, created_by_user_id)
  return (
    <Line>
      <div>
        <IconLabel
          icon={is_correction ? 'pencil' : modelIcons.declaration.icon}
          color="primary"
          labelColor="primary"
          label={word(is_correction ? 'correction' : 'declaration')}
        />
        {creatorName && (
          <SmallText muted>
            {word('by').toLowerCase()} {creatorName}
          </SmallText>
        )}
      </div>
      <Flex gap={2}>
        {comments && (
          <IconWithTooltip
            icon="comments"
            color="primary"
            name={attr('comments')}
            tooltip={{ title: attr('comments'), label: comments, avatar: creator ?? undefined }}
          />
        )}
        {isStaff && appConfig.debug && <Tag outline color="muted" label={`#${id}`} />}
        {isStaff && <EffectiveRates declaration={declaration} />}
      </Flex>
    </Line>
  )
}

/** The server's own breakdown of the rates. */
function EffectiveRates({ declaration }: { declaration: Declaration }) {
  const { word } = useI18n()
  const { effective_worker_rates: workerRates, effective_client_rates: clientRates } = declaration
  // Rates on one side are enough to show the icon. The other side then keeps its title, with
  // `null` below it if the rates are null and nothing if they are undefined.
  if (!workerRates && !clientRates) return null
  // The rates are typed as unknown because they are only printed as JSON, so no field of theirs is
  // relied on here. The code block has to keep its spaces for the indentation of 2 to show.
  const showRates = (title: string, rates: unknown) => (
    <div>
      {title}
      <ScrollBox height={400}>
        <Code block maintainSpaces>
          {JSON.stringify(rates, null, 2)}
        </Code>
      </ScrollBox>
    </div>
  )
  // Opens on a click, since the content is two scrolling blocks that the user has to move into.
  return (
    <IconWithTooltip
      icon="calculator"
      color="muted"
      name={word('effective-rates')}
      tooltip={{ title: word('effective-rates'), wide: true, triggerType: 'click' }}
    >
      <Grid columns={2}>
        {showRates(word('worker'), workerRates)}
        {showRates(word('client'), clientRates)}
      </Grid>
    </IconWithTooltip>
  )
}

const Line = styled.div`
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(3)};
`
