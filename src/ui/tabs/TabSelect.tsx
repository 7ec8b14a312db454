import { isValidElement } from 'react'
import { Select } from '../select/Select'
import type { TabChoiceProps } from './tabRules'

/** All tabs in one select, for screens on which they don't fit beside each other. */
export const TabSelect = ({ tabs, activeId, onSelect }: TabChoiceProps) => (
  <Select
    options={tabs.map(({ id, title, icon, iconColor }) => ({
      key: id,
      value: id,
      label: title,
      icon: isValidElement(icon) ? undefined : icon,
      color: iconColor,
    }))}
    value={activeId}
    onChange={onSelect}
    aria-label={tabs.find(({ id }) => id === activeId)?.title}
    disableSearch
  />
)
