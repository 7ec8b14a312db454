import { useI18n } from '@/core/i18n/useI18n'
import type { TenantSetting } from '@/domain/records/tenantSettings'
import { toMaskedJson } from '@/ui/forms/maskSecrets'
import { Code } from '@/ui/primitives/Code'
import { Flex } from '@/ui/primitives/Flex'
import { NoContent } from '@/ui/primitives/NoContent'

/** Settings that only the platform's own people change. */
export function LockedTenantSettingView({ setting }: { setting: TenantSetting }) {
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
