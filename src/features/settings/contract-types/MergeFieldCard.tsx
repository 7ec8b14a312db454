/*
 * Shows one merge field as a button with its type's icon, its label and its tag, and copies the
 * tag when pressed. The number of uses in the template comes from the parent and is only shown
 * above zero. On hover the copy icon takes the place of that number.
 */
import styled from '@emotion/styled'
import { CountIndicator } from '@/blocks/contract-templates/CountIndicator'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { ReportColumnType } from '@/domain/enums/reports'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { fontSize, radius, readableColor, space, surfaceBackground } from '@/ui/theme/styles'
import type { MergeField } from './mergeFields'

interface MergeFieldCardProps {
  field: MergeField
  /** How often the template has it. */
  useCount: number
}

/** A merge field; a press puts its tag on the clipboard. */
export function MergeFieldCard({ field: { label, tag, type }, useCount }: MergeFieldCardProps) {
  const { t } = useI18n('modules.contracts.types.form.merge-fields')
  // Feedback is optional: without it the tag is still copied, but no message follows.
  const toast = useFeedback()?.toast

  async function handleCopy() {
    // Where the browser offers no clipboard, reading writeText from undefined throws inside this
    // try. That case therefore ends in the same message as a write that the browser refuses.
    try {
      // browsers only have it on a safe connection
      await navigator.clipboard.writeText(tag)
      toast?.success(t('copied'))
    } catch {
      toast?.error(t('no-clipboard'))
    }
  }

  // The explicit button type matters inside a form, where a plain button would submit it.
  return (
    <Card type="button" onClick={handleCopy}>
      <IconGlyph icon={ReportColumnType.enum[type].icon} color="muted" fixedWidth />
      <Names>
        {label}
        <Tag title={tag}>{tag}</Tag>
      </Names>
      <span className="copy">
        <IconGlyph icon="copy" />
      </span>
      {useCount > 0 && (
        <span className="count">
          <CountIndicator value={useCount} minValue={0} />
        </span>
      )}
    </Card>
  )
}

/**
 * The copy icon starts hidden and swaps with the count on hover. Both rules sit inside hoverMedia,
 * so outside that media query the count stays in view. The child selectors rely on the class names
 * copy and count being set on direct children of the card.
 */
const Card = styled.button`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  padding: ${space(2)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  text-align: left;
  cursor: pointer;

  > .copy {
    display: none;
  }

  ${hoverMedia} {
    &:hover > .copy {
      display: initial;
    }

    &:hover > .count {
      display: none;
    }
  }
`

/**
 * Without the zero minimum width this flex item would not shrink below its longest text, and a
 * long tag would push the icons out of the card instead of being cut off.
 */
const Names = styled.span`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
`

/**
 * The ellipsis needs the hidden overflow and the single line together. The full tag remains
 * readable through the title attribute.
 */
const Tag = styled.span`
  overflow: hidden;
  font-family: monospace;
  font-size: ${fontSize(0)};
  /* with room for underscores */
  line-height: 1.5;
  color: ${readableColor('muted')};
  white-space: nowrap;
  text-overflow: ellipsis;
`
