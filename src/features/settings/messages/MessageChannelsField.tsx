/*
 * Lets the user select channels, put them in order and mark some as used in any case. The state
 * lives in two form fields: channels holds the selection in order, always_use_channels the marked
 * ones. A change of the selection goes through handleChange, which updates both fields, while the
 * select beside a channel writes only the second. Turn numbers and labels are derived from the two
 * lists on each render and are not stored.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { CommunicationChannel } from '@/domain/enums/communication'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { OrderedMultiSelect } from '@/ui/inputs/lists/OrderedMultiSelect'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Badge } from '@/ui/primitives/Badge'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Text } from '@/ui/primitives/text/Text'
import { Select } from '@/ui/select/Select'
import { pruneAlwaysUsed } from './messageConfiguration'
import { useAvailableMessageChannels } from './useAvailableMessageChannels'

const texts = 'settings.message-configuration.form'

/** The channels of a message in order of preference, and those that are used besides. */
export function MessageChannelsField() {
  const { t } = useI18n(texts)
  const getLabel = useEnumLabel(CommunicationChannel)
  const available = useAvailableMessageChannels()
  const [channels, setChannels] = useFieldValue<CommunicationChannel[]>('channels')
  const [alwaysUsed, setAlwaysUsed] = useFieldValue<CommunicationChannel[]>('always_use_channels')
  // Decides only which warning an empty selection gets: with the inbox hidden as well, the message
  // reaches nobody.
  const isHidden = useFormData<boolean>('hide_from_inbox')
  const sortOrderOf = (channel: CommunicationChannel) => CommunicationChannel.enum[channel].sortOrder
  // This sorts only what is offered; the order of preference is that of the channels field.
  // toSorted makes a copy, so the list from the hook stays as it was.
  const options = available
    .toSorted((one, other) => sortOrderOf(one) - sortOrderOf(other))
    .map((channel) => {
      const { icon, color } = CommunicationChannel.enum[channel]
      return { value: channel, label: getLabel(channel), icon: toIconName(icon), color }
    })

  // Selecting, removing and moving all end here with the complete new list. The marked channels
  // must be pruned against that same list: if Sms is marked and moves from second to first place
  // in Email, Sms, the marked list becomes empty. Without this step the first channel could be
  // marked while it has no select to undo that.
  function handleChange(next: CommunicationChannel[]) {
    setChannels(next)
    setAlwaysUsed((current) => pruneAlwaysUsed(current, next))
  }

  // Details appear only beside selected channels and only from two channels up, because a single
  // channel has no order to explain.
  return (
    <FormField name="channels">
      <Column>
        <OrderedMultiSelect
          options={options}
          value={channels}
          onChange={handleChange}
          renderDetails={(channel) =>
            channels.length > 1 &&
            channels.includes(channel) && (
              <ChannelDetails
                channel={channel}
                channels={channels}
                alwaysUsed={alwaysUsed}
                onChange={setAlwaysUsed}
              />
            )
          }
        />
        {channels.length > 1 && <Markdown source={t('channels.info')} fontSize={1} />}
        {!channels.length && (
          <Text muted>
            <Markdown source={t(`channels.${isHidden ? 'reaches-nobody' : 'no-channels'}`)} fontSize={1} />
          </Text>
        )}
      </Column>
    </FormField>
  )
}

interface ChannelDetailsProps {
  channel: CommunicationChannel
  channels: readonly CommunicationChannel[]
  alwaysUsed: readonly CommunicationChannel[]
  /**
   * Receives the whole new list of marked channels, not just the one that changed.
   */
  onChange: (alwaysUsed: CommunicationChannel[]) => void
}

/** When a selected channel is used: its turn among those that stand in for each other, or always. */
function ChannelDetails({ channel, channels, alwaysUsed, onChange }: ChannelDetailsProps) {
  const { t, word } = useI18n(texts)
  const getLabel = useEnumLabel(CommunicationChannel)
  // Place counts all selected channels, turn only those that aren't marked. With Push, Email and
  // Sms selected and Email marked, Sms has place 2 but turn 1, its only earlier channel is Push,
  // and its badge shows circle-2.
  const place = channels.indexOf(channel)
  const turns = channels.filter((each) => !alwaysUsed.includes(each))
  // A marked channel isn't found and gets -1. The select value, the star and the colour below all
  // rely on that.
  const turn = turns.indexOf(channel)
  const earlier = channels.slice(0, place).filter((each) => turns.includes(each))
  // The channel itself is left out first, so that adding it again below can't make it occur twice.
  const others = alwaysUsed.filter((each) => each !== channel)
  // Turn 8 still gives circle-9; from turn 9 on the badge falls back to the star.
  const hasNumber = turn >= 0 && turn < 9
  // The first channel gets no select, so it can't be marked from here. The badge has the attention
  // colour for the first turn (0) and for marked channels (-1), and the body colour for later
  // turns.
  return (
    <>
      {place > 0 && (
        <Choice>
          <Select<boolean>
            small
            disableSearch
            aria-label={getLabel(channel)}
            options={[
              {
                value: false,
                // the emphasis between the names is to be seen, so they come after the text
                label: t('always-use.false', { count: earlier.length }).replace(
                  '{{labels}}',
                  earlier.map(getLabel).join(` ${word('and-emphasis')} `),
                ),
              },
              { value: true, label: t('always-use.true') },
            ]}
            markdown
            value={turn < 0}
            onChange={(isAlwaysUsed) => onChange(isAlwaysUsed ? [...others, channel] : others)}
          />
        </Choice>
      )}
      <Badge color={turn > 0 ? 'body' : 'attention'}>
        <IconGlyph icon={hasNumber ? toIconName(`circle-${turn + 1}`) : 'star'} size="lg" />
      </Badge>
    </>
  )
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: 0.5rem;
  min-width: 0;
`

const Choice = styled.div`
  display: flex;
  width: 320px;

  ${mobileMedia} {
    flex: 1 1 0;
    width: auto;
  }
`
