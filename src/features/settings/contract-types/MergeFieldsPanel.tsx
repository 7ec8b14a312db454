/*
 * Compares the tags in a template's text with the merge fields that the contract type in the form
 * offers. The fields come from the form and the text from the file, so either can change the
 * outcome. Tags that match no field are listed first; the known fields follow as cards, grouped by
 * model and relation, with their number of uses. The search narrows the cards only, not the
 * unknown tags or the counts.
 */
import styled from '@emotion/styled'
import { countBy, groupBy, sortBy } from 'es-toolkit'
import Fuse from 'fuse.js'
import { Fragment, useMemo, useState } from 'react'
import { WrapRow } from '@/blocks/settings/WrapRow'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { FormSection } from '@/ui/forms/FormSection'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Code } from '@/ui/primitives/text/Code'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { space } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { MergeFieldCard } from './MergeFieldCard'
import { findTags, type MergeField } from './mergeFields'
import { useContractMergeFields } from './useContractMergeFields'
import { useTemplateText } from './useTemplateText'

/**
 * Shared with UnknownTags, which reads its texts from a deeper level of the same namespace.
 */
const namespace = 'modules.contracts.types.form.merge-fields'

/** The merge fields that a template may use, and which ones it does use. */
export function MergeFieldsPanel({ fileId }: { fileId: RecordId | null | undefined }) {
  const { t } = useI18n(namespace)
  const fields = useContractMergeFields()
  const { data: text, isLoading, error } = useTemplateText(fileId)
  const [search, setSearch] = useState('')
  const found = useMemo(() => searchFields(fields, search), [fields, search])
  // Without a text, because there is no file or it is not read yet, this is an empty list, so
  // nothing below counts as used or unknown.
  const tags = useMemo(() => findTags(text ?? ''), [text])
  // Duplicates are kept in tags for this count: a tag that stands twice in the text gets 2 on its
  // card.
  const counts = useMemo(() => countBy(tags, (tag) => tag), [tags])
  // Follows the form: when the worker is taken off the parties and no setting brings that model
  // back, the worker tags in an unchanged template turn up as unknown.
  const known = new Set(fields.map(({ tag }) => tag))
  // The comparison is exact, so a difference in capitals makes a tag unknown. An unknown tag that
  // stands in the text twice is also listed twice.
  const unknown = tags.filter((tag) => !known.has(tag))
  // The last part of a path is the field itself and is dropped from the group: Worker with the
  // path user, first_name falls under Worker.user, and Contract with only valid_from under
  // Contract. Grouping all fields rather than the found ones keeps the order of the groups the
  // same during a search.
  const groups = Object.entries(groupBy(fields, ({ model, path }) => [model, ...path.slice(0, -1)].join('.')))
  return (
    <FormSection sub title={t('title')} icon="tags">
      <Panel>
        {isLoading && <ProgressBar positionAbsolute />}
        {error && <ErrorMessage error={t('unreadable')} />}
        {!isLoading && !error && (tags.length > 0 || text === undefined) && (
          <InfoMessage icon="file-search" message={t('found-x-merge-fields', { count: tags.length })} />
        )}
        <TextInput
          nullable
          search
          aria-label={t('search.placeholder')}
          placeholder={t('search.placeholder')}
          value={search}
          onChange={(next) => setSearch(next ?? '')}
        />
        <WrapRow wrap gap={4}>
          {unknown.length > 0 && <UnknownTags tags={unknown} />}
          {groups.map(([path, members]) => {
            // Compares by object identity, which works because searchFields returns the very
            // objects from fields and no copies. A group without a match disappears together with
            // its heading.
            const shown = members.filter((field) => found.has(field))
            return (
              shown.length > 0 && (
                <Group key={path}>
                  <GroupHeading path={path} />
                  {sortBy(shown, [({ label }) => label.toLowerCase()]).map((field) => (
                    <MergeFieldCard key={field.tag} field={field} useCount={counts[field.tag] ?? 0} />
                  ))}
                </Group>
              )
            )
          })}
        </WrapRow>
      </Panel>
    </FormSection>
  )
}

/**
 * Returns a set, as the caller only asks whether a field matches. The ranking that Fuse gives is
 * lost by that; the cards are sorted by label instead.
 */
function searchFields(fields: readonly MergeField[], search: string): ReadonlySet<MergeField> {
  const text = search.trim()
  // An empty search or one of only spaces keeps all fields, where the index would have nothing to
  // look for.
  if (!text) return new Set(fields)
  // The low threshold forgives small typing errors but not much more. Ignoring the location lets a
  // match far into a long name count as much as one at its start.
  const index = new Fuse(fields, {
    keys: ['label', 'model', 'name'],
    threshold: 0.2,
    minMatchCharLength: 2,
    ignoreLocation: true,
  })
  return new Set(index.search(text).map(({ item }) => item))
}

/**
 * Turns a group's path back into words: Worker.user gives two translated names with an arrow
 * between them, and Contract a single name without an arrow.
 */
function GroupHeading({ path }: { path: string }) {
  const { attr } = useI18n()
  return (
    <Heading element="h4" icon="box">
      <Path>
        {path.split('.').map((segment, index) => (
          <Fragment key={segment}>
            {index > 0 && <IconGlyph icon="arrow-right" color="muted" />}
            {attr(`modelClass.${segment}`)}
          </Fragment>
        ))}
      </Path>
    </Heading>
  )
}

/**
 * Expects at least one tag, which the panel checks; with an empty list the warning would still
 * stand there, followed by nothing.
 */
function UnknownTags({ tags }: { tags: readonly string[] }) {
  const { t } = useI18n(`${namespace}.unrecognized-merge-fields`)
  return (
    <Group>
      <Heading element="h4" icon="exclamation-triangle" color="danger">
        {t('title')}
      </Heading>
      <Markdown source={t('description')} />
      <Tags>
        {tags.map((tag, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a tag may stand there more than once
          <li key={index}>
            <Code>{tag}</Code>
          </li>
        ))}
      </Tags>
    </Group>
  )
}

/**
 * The relative position makes this panel the frame for the absolutely positioned progress bar,
 * which then takes no room in the column.
 */
const Panel = styled.div`
  position: relative;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
`

/**
 * The fixed width lets groups stand side by side and wrap in the row around them; on mobile each
 * takes the full width.
 */
const Group = styled.section`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  width: 320px;
  min-width: 0;

  ${mobileMedia} {
    width: 100%;
  }
`

const Path = styled.span`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1)};
`

/**
 * Tags hold no spaces, so without this wrapping rule a long one would run out of the group.
 */
const Tags = styled.ul`
  margin: 0;
  padding: 0;
  list-style: none;
  overflow-wrap: anywhere;
`
