/*
 * Wraps the form for an existing cost component in the settings edit page and supplies the notice
 * on what its use means. The same record goes to the page, the notice and the form.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { isExpenseComponent } from '@/domain/enums/costs'
import type { CostComponent } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { CostComponentForm } from './CostComponentForm'
import { PriceUsage } from './PriceUsage'

/**
 * The notice stands above the question that the edit page hands in. Expenses get theirs
 * unconditionally, while PriceUsage renders nothing for a component without alike types.
 */
export const CostComponentEditPage = ({ costComponent }: { costComponent: CostComponent }) => (
  <SettingsEditPage
    resource="cost_components"
    model={costComponent}
    i18nPrefix="settings.cost-components.edit"
    renderUsage={(question) => (
      <>
        {isExpenseComponent(costComponent) ? <ExpenseUsage /> : <PriceUsage costComponent={costComponent} />}
        {question}
      </>
    )}
  >
    <CostComponentForm costComponent={costComponent} />
  </SettingsEditPage>
)

/** Nobody sees a declared expense any more once its component is gone, so a correction leaves it out. */
function ExpenseUsage() {
  const t = useBundleTranslator('settings.cost-components')
  return <InfoMessage iconColor="warning" message={t('expense-usage')} margin={[0, 0, 3]} />
}
