import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { CostComponent } from '@/domain/records/rates'
import { CostComponentForm } from './CostComponentForm'

export const CostComponentEditPage = ({ costComponent }: { costComponent: CostComponent }) => (
  <SettingsEditPage
    resource="cost_components"
    model={costComponent}
    i18nPrefix="settings.cost-components.edit"
  >
    <CostComponentForm costComponent={costComponent} />
  </SettingsEditPage>
)
