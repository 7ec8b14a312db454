/*
 * Shows the settings of one type as indented code below a notice, with no form and no way to save.
 * They go through the masking for secrets before they reach the screen.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { TenantSetting } from '@/domain/records/tenantSettings'
import { toMaskedJson } from '@/ui/forms/maskSecrets'
import { Flex } from '@/ui/primitives/layout/Flex'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Code } from '@/ui/primitives/text/Code'

/** Settings that only the platform's own people change. */
export function LockedTenantSettingView({ setting }: { setting: TenantSetting }) {
  // The pattern for masking has no anchors, so it also matches within a longer text such as
  // "api_key".
  const { t } = useI18n('settings.tenant-settings.locked')
  return (
    <Flex vertical gap={2}>
      <NoContent icon="lock-alt" message={t('message')} />
      <Code block maintainSpaces fontSize={1} padding={3}>
        {toMaskedJson(setting.settings, /key/)}
      </Code>
    </Flex>
  )
}
