/*
 * Lays out the sign-on buttons that the tenant offers under one label for the action. The tenant's
 * keys pass through a filter first, since a button looks up its driver, title and colours by key
 * and can't do without them; the other props go to each button unchanged.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { space } from '@/ui/theme/styles'
import { SocialSignOnButton, type SocialSignOnProps } from './SocialSignOnButton'
import { SocialSignOnProvider } from './socialSignOnProvider'

/** A button for each of the tenant's providers, in the tenant's order. */
export function SocialSignOnButtons(props: SocialSignOnProps) {
  const { t } = useI18n('components.social-sign-on')
  const { tenant } = useTenant()
  // the platform may know providers that this version doesn't
  const providers = tenant.social_sign_on_providers.filter((key) => SocialSignOnProvider.keys.includes(key))
  return (
    <Column>
      <SmallText color="muted">{t(`label.${props.action}`)}</SmallText>
      <Buttons>
        {providers.map((provider) => (
          <SocialSignOnButton key={provider} provider={provider} {...props} />
        ))}
      </Buttons>
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
`

/**
 * A button starts at 12rem and grows with its row; one that finds no room moves to the next row
 * and shares the width there.
 */
const Buttons = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(2)};
  width: 100%;

  > * {
    flex: 1 1 12rem;
  }
`
