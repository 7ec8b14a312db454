import { useI18n } from '@/core/i18n/useI18n'
import type { ColorShades, ThemeColorName } from '@/core/theme/themeInput'
import { FormField } from '@/ui/forms/FormField'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Heading } from '@/ui/primitives/text/Heading'
import { lightColors } from '@/ui/theme/palettes'
import { ColorInput } from './ColorInput'
import type { ColorGroup } from './colorGroups'

interface ThemeColorsEditorProps {
  /** The palette in the form. */
  name: string
  /** By default every colour that a theme has. */
  onlyColors?: readonly ColorGroup[] | readonly ThemeColorName[]
}

const allColors = Object.keys(lightColors) as ThemeColorName[]

/** Another colour brings its own shades; until then those that were chosen stay. */
const mainColor = {
  cast: (color: string | ColorShades) => (typeof color === 'object' ? color.base : color),
  uncast: (color: string) => color,
}

/** Colours without a group stand in one together. */
function toGroups(colors: readonly (ColorGroup | ThemeColorName)[]): ColorGroup[] {
  const loose = colors.filter((entry) => typeof entry === 'string')
  const groups = colors.filter((entry) => typeof entry === 'object')
  return [...groups, ...(loose.length ? [{ key: 'default', colors: loose }] : [])]
}

/** The colours of a palette, each with its picker. */
export function ThemeColorsEditor({ name, onlyColors = allColors }: ThemeColorsEditorProps) {
  const { t } = useI18n('settings.theme-colors-editor')
  return (
    <Flex vertical gap={3}>
      {toGroups(onlyColors).map(({ key, colors }) => (
        <Flex key={key} vertical gap={2}>
          <Heading element="h5" color="muted">
            {t(`groups.${key}`)}
          </Heading>
          <Grid inline columns="repeat(auto-fill, minmax(13rem, 1fr))">
            {colors.map((color) => (
              <FormField
                key={color}
                name={`${name}.${color}`}
                label={color}
                info={color === 'brandBackground' ? t('brand-background') : undefined}
              >
                <ColorInput transformValue={mainColor} />
              </FormField>
            ))}
          </Grid>
        </Flex>
      ))}
    </Flex>
  )
}
