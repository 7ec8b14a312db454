/*
 * Looks the driver up among the known sign-on providers and draws that provider's glyph in its own
 * colours. A driver that isn't found still gets a mark: a question square without colours, with
 * the driver's name as title.
 */
import styled from '@emotion/styled'
import { findSocialSignOnProvider } from '@/domain/signOn/socialSignOnProvider'
import { IconGlyph, type IconGlyphProps } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'

/** The mark of an outside account that a person signs in with. */
export function SocialSignOnDriverIcon({ driver, ...icon }: IconGlyphProps & { driver: string }) {
  const provider = findSocialSignOnProvider(driver)
  return (
    <Mark style={{ background: provider?.backgroundColor, color: provider?.foregroundColor }}>
      <IconGlyph icon={provider ? toIconName(provider.icon) : 'question-square'} title={driver} {...icon} />
    </Mark>
  )
}

const Mark = styled.span`
  display: inline-block;
  padding: 0.3rem;
  border-radius: 0.25em;
  line-height: 1;
`
