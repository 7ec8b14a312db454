/*
 * Lays out the basic building blocks in their variants: headings, text, layout, loading states,
 * marks, avatars and callouts. Two things happen on import, before anything renders: the icons are
 * loaded and the sample enum Weather is registered. After that the components are static, without
 * state or data fetching, and share the sample user, the edit and remove actions and the cell
 * helper.
 */
import { registerEnum } from '@/core/enums/registry'
import { Box } from '@/ui/primitives/layout/Box'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { ContentSectionStack } from '@/ui/primitives/layout/ContentSectionStack'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid, GridCell } from '@/ui/primitives/layout/Grid'
import { Row } from '@/ui/primitives/layout/Row'
import { SectionDivider } from '@/ui/primitives/layout/SectionDivider'
import { SplitPanel } from '@/ui/primitives/layout/SplitPanel'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { Callout } from '@/ui/primitives/notices/Callout'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Code } from '@/ui/primitives/text/Code'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { SmallNote } from '@/ui/primitives/text/SmallNote'
import { Paragraph, Text } from '@/ui/primitives/text/Text'
import { TextLink } from '@/ui/primitives/text/TextLink'
import { TruncatedText } from '@/ui/primitives/text/TruncatedText'
import { loadIcons } from '../../icons/drawings'
import { KeyboardShortcutHint } from '../../keyboard/KeyboardShortcutHint'
import { CustomScrollbars } from '../../layout/CustomScrollbars'
import { Avatar, type AvatarSize } from '../../primitives/Avatar'
import { Badge } from '../../primitives/Badge'
import { EmptyValue } from '../../primitives/EmptyValue'
import { EnumValueIcon } from '../../primitives/EnumValueIcon'
import { IconBox } from '../../primitives/IconBox'
import { IconLabel } from '../../primitives/IconLabel'
import { Tag } from '../../primitives/Tag'
import { Tags } from '../../primitives/Tags'
import { YesNoLabel } from '../../primitives/YesNoLabel'
import type { Exhibit } from '../exhibit'

// the app does this once it has started
loadIcons()

/**
 * The prefix is a separate field, so this name shows how an avatar deals with a surname like "van
 * der Meer".
 */
const user = { first_name: 'Anna', last_name_prefix: 'van der', last_name: 'Meer' }

/**
 * Used by both Headings and Callouts, in the same order, to show that the two accept the same
 * action objects. The const assertion keeps the icon name a literal type, which a plain string
 * would lose.
 */
const edit = { key: 'edit', icon: 'pencil', label: 'Bewerken', onAction: () => {} } as const
const remove = { key: 'remove', icon: 'trash', label: 'Verwijderen', onAction: () => {} } as const

/**
 * The first group draws the same content at every level, so the sizes can be compared. The ones
 * below cover separate cases: breadcrumb with actions, a clickable heading, and a count of 0,
 * which is easily mistaken for no count in a truthiness check. The clickable heading has an empty
 * handler, so nothing folds.
 */
const Headings = () => (
  <Flex vertical gap={3}>
    {(['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const).map((element) => (
      <Heading key={element} element={element} icon="briefcase" count={12} info="Waar dit **over gaat**.">
        Diensten deze week
      </Heading>
    ))}
    <Heading breadcrumb={<Text fontSize={1}>Klanten / Bakkerij Bos</Text>} actions={[edit, remove]}>
      Magazijnmedewerker
    </Heading>
    <Heading element="h3" color="secondary" rightIcon="chevron-down" onClick={() => {}} info="Uitleg">
      Dichtklapbaar
    </Heading>
    <Heading element="h4" count={0}>
      Zonder icoon
    </Heading>
  </Flex>
)

/**
 * The Markdown source is a JavaScript string in braces because a quoted JSX attribute does not
 * read \n as a line break, and the blank line is needed to set the list apart from the paragraph.
 * The code block is a string for a similar reason: bare braces would be parsed as an expression
 * and the line breaks would collapse. The truncated sample has 41 characters.
 */
const Texts = () => (
  <Flex vertical gap={2} alignItems="flex-start">
    <Text bold>Vet</Text>
    <Text muted>Gedempt</Text>
    <Text lineThrough>Vervallen</Text>
    <Text hasTooltip>Met uitleg</Text>
    <div>
      <Paragraph>
        Werk dat bij je past. <a href="/diensten">Bekijk de diensten</a> die openstaan.
      </Paragraph>
      <Paragraph size={1}>Kleine alinea eronder.</Paragraph>
    </div>
    <Markdown
      source={
        'Een **vette** tekst met een [link naar buiten](https://example.com) en [naar binnen](/diensten).\n\n- een\n- twee'
      }
    />
    <Code>const uren = 8</Code>
    <Code block maintainSpaces>
      {'{\n  "uren": 8\n}'}
    </Code>
    <SmallNote>Een kleine opmerking</SmallNote>
    <TextLink href="https://example.com">Een gewone link</TextLink>
    <TruncatedText text="Een tekst die langer is dan dertig tekens" />
    <SectionDivider color="body" />
    <KeyboardShortcutHint keys={['meta.shift.f', 'up']} />
  </Flex>
)

/**
 * Uses the text as React key, so texts within one list must differ. It can be handed straight to
 * map, since the extra index argument is ignored.
 */
const cell = (text: string) => (
  <Box border padding={2} key={text}>
    {text}
  </Box>
)

/**
 * Bordered cells make visible how each layout divides its space. FieldRow has one width per cell,
 * a ratio of 2 to 5 for postcode and street. The box around CustomScrollbars is fixed at 120
 * pixels, which leaves 10 pixels for each of its twelve padded lines, so the content overflows and
 * has to scroll.
 */
const Boxes = () => (
  <Flex vertical gap={3}>
    <Row>{['Een', 'Twee met wat meer tekst', 'Drie'].map(cell)}</Row>
    <Grid columns={1} md={2} lg={4}>
      {['a', 'b', 'c', 'd'].map(cell)}
    </Grid>
    <FieldRow widths={[2, 5]}>{['Postcode', 'Straat'].map(cell)}</FieldRow>
    <Flex gap={2}>
      <GridCell size={1} background="primary" padding={2}>
        1
      </GridCell>
      <GridCell size={3} background="secondary" padding={2}>
        3
      </GridCell>
    </Flex>
    <ContentSectionStack>
      <ContentSection title="Beschikbaarheid" icon="calendar" count={3}>
        <Text>Maandag, dinsdag en donderdag</Text>
      </ContentSection>
      <ContentSection title="Opmerkingen">
        <EmptyValue />
      </ContentSection>
    </ContentSectionStack>
    <Box border style={{ height: 120 }}>
      <CustomScrollbars>
        {Array.from({ length: 12 }, (_, index) => cell(`Regel ${index + 1}`))}
      </CustomScrollbars>
    </Box>
    <SplitPanel title="Welkom" content={<Text>Fijn dat je er bent.</Text>}>
      <Text>De andere kant</Text>
    </SplitPanel>
  </Flex>
)

/**
 * The two NoContent samples differ in isLoading, which separates "nothing there" from "not there
 * yet". The minimum heights give the screen and the overlay an area to fill, as the boxes would
 * otherwise be no taller than their content. With position relative, the last box becomes the
 * reference for absolutely positioned children, which keeps such an overlay inside it.
 */
const States = () => (
  <Flex vertical gap={3}>
    <NoContent message="Er zijn nog geen diensten" />
    <NoContent message="Diensten ophalen" isLoading />
    <BlockLoader />
    <LoadingIndicator message="Even geduld" variant="primary" />
    <Box minHeight={260} border flex="column">
      <LoadingScreen message="De gegevens worden ingeladen..." />
    </Box>
    <Box minHeight={220} border padding={3} style={{ position: 'relative' }}>
      <Text>Wat eronder ligt blijft een beetje te zien.</Text>
      <LoadingOverlay message="Opslaan" />
    </Box>
  </Flex>
)

/**
 * Registered at module level so that it happens once on import and before Marks renders. The keys
 * of the last argument repeat the listed values; a value added to the list needs its icon and
 * color here as well.
 */
const Weather = registerEnum('Weather', ['Sun', 'Rain'], {
  Sun: { icon: 'sun', color: 'warning' },
  Rain: { icon: 'cloud-rain', color: 'secondary' },
})

/**
 * Puts small marks side by side in contrasting variants. YesNoLabel gets true through the bare
 * value attribute and false explicitly, since false must show as "no" and not as a missing value.
 * Tags receives four tags as data and a fifth as a child, so both routes end up in one group; the
 * child is limited to 140 pixels to show a label that is cut off.
 */
const Marks = () => (
  <Flex vertical gap={3} alignItems="flex-start">
    <Flex gap={2}>
      <Badge value={3} />
      <Badge value="nieuw" color="success" />
      <Badge value={12} color="danger" transparent />
    </Flex>
    <Flex gap={2}>
      <IconBox icon="users" />
      <IconBox icon="users" color="primary" inverted />
      <IconBox icon="users" color="primary" filled />
      <IconLabel icon="clock" label="08:00 - 17:00" />
      <IconLabel icon="clock" label="Achteraan" color="primary" right wrapped />
    </Flex>
    <Flex gap={2}>
      <YesNoLabel value />
      <YesNoLabel value={false} />
      <EnumValueIcon enumeration={Weather} value="Sun" />
      <EnumValueIcon enumeration={Weather} value="Rain" withLabel />
    </Flex>
    <Tags
      tags={[
        { key: 1, label: 'VCA', icon: 'check' },
        { key: 2, label: 'Heftruck', color: 'secondary', onDelete: () => {} },
        { key: 3, label: 'Nachtdienst', outline: true, onClick: () => {} },
        { key: 4, label: 'Rijbewijs **B**', plain: true, markdown: true },
      ]}
    >
      <Tag label="Een label dat te lang is om te passen" maxWidth={140} onDelete={() => {}} />
    </Tags>
  </Flex>
)

/**
 * Ordered from small to large, which is also the order on screen. The type rejects unknown sizes
 * but does not notice one that is left out.
 */
const avatarSizes: AvatarSize[] = ['mini', 'small', 'medium', 'large', 'extraLarge']

/**
 * The last avatar has no user, for places where nobody has been assigned yet.
 */
const Avatars = () => (
  <Flex gap={2} wrap>
    {avatarSizes.map((size) => (
      <Avatar key={size} user={user} size={size} />
    ))}
    <Avatar user={null} />
  </Flex>
)

/**
 * The error prop comes in two forms: as a string it carries the message itself, and as a bare flag
 * it marks the callout as an error while title and message supply the text. The remaining samples
 * show actions, a link, and a message without title or variant.
 */
const Callouts = () => (
  <Flex vertical gap={2}>
    <Callout
      icon="lightbulb"
      variant="secondary"
      title="Wist je dat"
      message="je uren ook **per week** kunt goedkeuren?"
      actions={[edit, remove]}
    />
    <Callout error="De server gaf geen antwoord" />
    <Callout error title="Er ging iets mis" message="Probeer het later nog eens." />
    <Callout variant="primary" title="Drie diensten wachten op je" linkTo="/diensten" message="Bekijk ze" />
    <Callout message="Alleen een bericht" />
  </Flex>
)

/**
 * Components are passed by reference and not as elements, so nothing is rendered until the gallery
 * picks an entry.
 */
export const exhibits: Exhibit[] = [
  { name: 'Koppen', Component: Headings },
  { name: 'Teksten', Component: Texts },
  { name: 'Vakken', Component: Boxes },
  { name: 'Toestanden', Component: States },
  { name: 'Merktekens', Component: Marks },
  { name: 'Avatars', Component: Avatars },
  { name: 'Meldingen op de pagina', Component: Callouts },
]
