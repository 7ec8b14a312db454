/*
 * Puts the form of an existing house in the shared edit page for settings. The same house goes to
 * both: to the page as its model and to the form as its starting point. Where the page asks its
 * question about usage, a warning about booked shifts comes first.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SalaryHouse } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { SalaryHouseForm } from './SalaryHouseForm'

export const SalaryHouseEditPage = ({ salaryHouse }: { salaryHouse: SalaryHouse }) => (
  <SettingsEditPage
    resource="salary_houses"
    model={salaryHouse}
    i18nPrefix="settings.salary-houses.edit"
    renderUsage={(question) => (
      <>
        <SalaryHouseUsage />
        {question}
      </>
    )}
  >
    <SalaryHouseForm salaryHouse={salaryHouse} />
  </SettingsEditPage>
)

/** The hours of booked shifts are priced by their house once they are declared. */
function SalaryHouseUsage() {
  const t = useBundleTranslator('settings.salary-houses')
  return <InfoMessage iconColor="warning" message={t('usage')} margin={[0, 0, 3]} />
}
