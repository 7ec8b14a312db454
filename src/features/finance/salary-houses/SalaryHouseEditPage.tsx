import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { SalaryHouse } from '@/domain/records/rates'
import { SalaryHouseForm } from './SalaryHouseForm'

export const SalaryHouseEditPage = ({ salaryHouse }: { salaryHouse: SalaryHouse }) => (
  <SettingsEditPage resource="salary_houses" model={salaryHouse} i18nPrefix="settings.salary-houses.edit">
    <SalaryHouseForm salaryHouse={salaryHouse} />
  </SettingsEditPage>
)
