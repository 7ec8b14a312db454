import styled from '@emotion/styled'
import { usePageContext } from '@/shell/page/context'
import type { IconName } from '@/ui/icons/iconNames'
import { Heading } from '@/ui/primitives/text/Heading'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { TruncatedText } from '@/ui/primitives/text/TruncatedText'

interface BoardSubjectProps {
  icon: IconName
  /** Above the title. */
  kind: string
  title: string
}

/** What a board is about, in a toolbar that is a container of its size. */
export function BoardSubject({ icon, kind, title }: BoardSubjectProps) {
  const page = usePageContext()
  // a page that is all board has this as its own title, for those who hear it
  const isHeard = page?.isNested === false && page.hideHeader
  return (
    <Subject aria-hidden={isHeard || undefined}>
      <Heading element="h3" icon={icon} breadcrumb={<SmallText muted>{kind}</SmallText>}>
        <TruncatedText text={title} maxLength={70} />
      </Heading>
    </Subject>
  )
}

const Subject = styled.div`
  /* gives way before the actions do, whose texts a hundredth of a pixel would cut */
  flex: 0 100000 auto;
  /* of its icon */
  min-width: 34px;
  overflow: hidden;
  white-space: nowrap;

  & :is(h1, h2) {
    display: block;
    overflow: hidden;
    text-overflow: ellipsis;
  }

  /* a phone has it above the page */
  @container (max-width: 500px) {
    display: none;
  }
`
