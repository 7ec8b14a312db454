import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useDebouncedCallback } from '@/core/util/useDebouncedCallback'
import { TextInput } from '@/ui/inputs/text/TextInput'

interface ShiftSearchProps {
  /** What was searched for already. */
  search: string
  /** Gets what is typed, once it comes to rest. */
  onSearch: (text: string) => void
  isSearching: boolean
}

/** Finds shifts by any of their texts, also those on other pages of the table. */
export function ShiftSearch({ search: initialText, onSearch, isSearching }: ShiftSearchProps) {
  const { t } = useI18n('components.data.search.quick-search')
  const [text, setText] = useState(initialText)
  const search = useDebouncedCallback(onSearch, { delay: 150 })

  function handleChange(next: string | null) {
    setText(next ?? '')
    void search((next ?? '').trim())
  }

  return (
    <TextInput
      search
      nullable
      type="text"
      enterKeyHint="search"
      aria-label={t('placeholder')}
      placeholder={t('placeholder')}
      value={text}
      onChange={handleChange}
      isLoading={isSearching}
    />
  )
}
