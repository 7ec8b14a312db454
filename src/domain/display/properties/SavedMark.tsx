/*
 * Shows a save icon and a muted text in an element with the `status` role, which lets screen
 * readers announce it when it changes.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import type { SpaceProps } from '@/ui/theme/styles'

interface SavedMarkProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  /**
   * Replaces the translated word; an empty string counts as a message too.
   */
  message?: string
}

/** Says that what stands here has been saved. */
export function SavedMark({ message, ...space }: SavedMarkProps) {
  const word = useBundleTranslator('words')
  return (
    <Flex gap={1} role="status" {...space}>
      <IconGlyph icon="save" color="muted" />
      <Text muted fontSize={1}>
        {message ?? word('saved')}
      </Text>
    </Flex>
  )
}
