/*
 * Writes the components of a margin formula as a readable sum of tags, operators and brackets. The
 * component ids are first resolved against the cost components in the store, then the expression
 * builder turns the entries into a flat list of tokens, and a renderer draws these one by one. The
 * full form puts the client's rate and an equals sign in front, inside a box; the compact form has
 * the bare tokens.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { ClientRateComponent } from '@/domain/records/rates'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Tag } from '@/ui/primitives/Tag'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Text } from '@/ui/primitives/text/Text'
import { fontFamily, fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { findById } from '../worker/agreements'
import { buildMarginExpression, type ExpressionToken } from './marginExpression'

/**
 * The order of the components matters, as a percentage applies to what stands before it.
 */
interface MarginFormulaMediationDisplayProps {
  /** Of a margin formula. */
  value: readonly ClientRateComponent[]
  /** Only what comes on top of the salary. */
  compact?: boolean
}

/** A margin formula as a sum: client's rate = salary × factor + amount. */
export function MarginFormulaMediationDisplay({
  value,
  compact = false,
}: MarginFormulaMediationDisplayProps) {
  const { t, word } = useI18n('settings.margin-formulas.form.mediation')
  const costComponents = useSyncResource('costComponents')
  // A component that can't be found in the store is dropped from the sum instead of raising an
  // error, whereas the calculation of a simple margin does throw on it.
  const entries = value.flatMap(({ cost_component_id, value: amount }) => {
    const component = findById(costComponents, cost_component_id)
    return component ? { component, value: amount } : []
  })
  // A salary with 30 percent mediation and costs of 1 euro becomes salary × 1,3 + € 1,00; in
  // compact form the salary is left out and the sum starts with the × sign.
  const tokens = buildMarginExpression(entries, { compact, nameOf: (type) => t(type) })
  // Without the salary there may be no tokens at all, for which the compact form shows an empty
  // value.
  if (compact) return tokens.length ? <Expression>{tokens.map(renderToken)}</Expression> : <EmptyValue />
  return (
    <Box>
      <IconGlyph icon="calculator" color="muted" />
      <Expression>
        <Tag plain color="muted" icon={modelIcons.clientRate.icon} label={word('client_rate')} />
        <Operator icon="equals" />
        {tokens.map(renderToken)}
      </Expression>
    </Box>
  )
}

/**
 * Called directly by map, which supplies the index as second argument. The kinds are handled one
 * after another, so that below the two checks the token can be nothing but a tag.
 */
function renderToken(token: ExpressionToken, index: number) {
  // the tokens have nothing but their order
  const key = index
  if (token.kind === 'operator') return <Operator key={key} icon={token.icon} color={token.color} />
  if (token.kind === 'bracket') {
    return (
      <Text key={key} muted>
        {token.text}
      </Text>
    )
  }
  // The key is on the tag and on its small wrapper, because either of them can be the element that
  // ends up in the list.
  const tag = <Tag key={key} plain color={token.color} icon={token.icon} label={token.label} />
  return token.isSmall ? <SmallText key={key}>{tag}</SmallText> : tag
}

/** How the signs of the sum are read aloud. */
const signs: { [icon in IconName]?: string } = {
  plus: '+',
  minus: '-',
  times: '×',
  equals: '=',
  '0': '0',
}

/**
 * The props are derived from the operator token, so a change to that type shows up here. An icon
 * that is missing from the signs gets no title.
 */
const Operator = ({ icon, color }: Omit<Extract<ExpressionToken, { kind: 'operator' }>, 'kind'>) => (
  <IconGlyph icon={icon} color={color} title={signs[icon]} />
)

const Expression = styled.span`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1)};
  font-family: ${fontFamily('fixedWidth')}, monospace;
`

const Box = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2, 3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  font-size: ${fontSize(1)};
`
