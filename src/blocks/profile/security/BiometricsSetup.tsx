/*
 * Shows one button that turns biometric unlocking on or off, with an icon and an intro to match.
 * The method that useBiometrics reports picks the icon and the texts, and isEnabled picks the
 * deed; without a method only a notice is left.
 */
import { BiometricsMethod, useBiometrics } from '@/core/auth/biometrics'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionButton } from '@/ui/actions/ActionButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'

/** Switches unlocking with a face or a finger on or off, for this phone. */
export function BiometricsSetup() {
  const { t } = useI18n('auth.biometrics.setup')
  const { availableMethod: method, isEnabled, enable, disable } = useBiometrics()
  if (!method) return <Callout variant="danger" message={t('not-available')} />
  // Becomes part of the translation keys and of the action key: a method x that is enabled reads
  // x.disable.intro and x.disable.button.
  const deed = isEnabled ? 'disable' : 'enable'
  const { icon } = BiometricsMethod.enum[method]
  return (
    <Flex vertical alignItems="center" gap={3} padding={3}>
      <IconGlyph icon={icon} size="5x" color="muted" />
      <Markdown source={t(`${method}.${deed}.intro`)} />
      <ActionButton
        plain={isEnabled}
        action={{
          key: `${deed}-biometrics`,
          icon,
          label: t(`${method}.${deed}.button`),
          onAction: isEnabled ? disable : enable,
        }}
      />
    </Flex>
  )
}
