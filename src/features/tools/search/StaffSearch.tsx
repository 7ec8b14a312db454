/*
 * Puts a search input above a scrolling list of hits. The search hook takes the function that
 * reads the items and returns the typed text together with the latest answer, which may belong to
 * an earlier text. Both go to the list, so that Enter can wait for the right hits. The loading
 * state shows in the input, and the earlier answer stays listed meanwhile.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { IllustrationName } from '@/ui/illustrations/Illustration'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Text } from '@/ui/primitives/text/Text'
import { WindowSection } from '@/ui/windows/WindowSection'
import { SearchResultList } from './SearchResultList'
import type { StaffSearchItem } from './searchItem'
import { useStaffSearch } from './useStaffSearch'

/** Finds any page or record of the agency; the content of a window. */
export function StaffSearch({ readItems }: { readItems: () => readonly StaffSearchItem[] }) {
  const word = useBundleTranslator('words')
  const t = useBundleTranslator('components.staff-search')
  const { text, changeText, answer, isSearching } = useStaffSearch(readItems)
  // The list uses noResults only when there are no items, so an error shows in place of an empty
  // answer and does not hide hits that did come in.
  return (
    <>
      <WindowSection padding={[0, 3, 3]}>
        <TextInput
          autoFocus
          autoComplete="off"
          icon="search"
          aria-label={word('search')}
          placeholder={word('search-placeholder')}
          isLoading={isSearching}
          value={text}
          onChange={(next) => changeText(next ?? '')}
        />
      </WindowSection>
      <WindowSection scroll padding={0}>
        <SearchResultList
          items={answer.results}
          query={answer.query}
          text={text}
          placeholder={<Notice image="Search" text={t('start')} />}
          noResults={
            answer.error ? (
              <Callout error={answer.error} margin={3} />
            ) : (
              <Notice image="NotFound" text={t('no-results')} />
            )
          }
        />
      </WindowSection>
    </>
  )
}

/**
 * Shared by the start and the empty answer, which differ only in picture and words.
 */
const Notice = ({ image, text }: { image: IllustrationName; text: string }) => (
  <IllustrationMessage image={image} padding={3}>
    <Text muted>{text}</Text>
  </IllustrationMessage>
)
