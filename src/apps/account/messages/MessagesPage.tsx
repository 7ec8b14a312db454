/*
 * Ties the messages of the inbox to the address. The route's id picks the opened message and the
 * "tab" parameter picks the list, so clicks mostly change the address and the page follows from
 * it. Both tabs are given the same opened message, each beside its own list. Archiving and marking
 * as read go through the inbox, which may not be there yet.
 */
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory } from '@/core/router/context'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { usePageRoute } from '@/core/routes/pageRoute'
import { routeWithQuery } from '@/core/routes/paths'
import { isMessageExpired, useMessages } from '@/domain/messages/context'
import type { Message } from '@/domain/records/messages'
import { Page } from '@/shell/page/Page'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Tab } from '@/ui/tabs/Tab'
import { Tabs } from '@/ui/tabs/Tabs'
import { MessagesLayout } from './MessagesLayout'

/**
 * Kept outside the component so that the empty list is the same array on each render.
 */
const noMessages: Message[] = []
const noBreadcrumbs: [] = []

/** All messages of the signed-in user, and the one that the address names. */
export function MessagesPage() {
  const t = useBundleTranslator('modules.messages')
  const history = useHistory()
  const { startFromHere } = useActionSteps()
  const inbox = useMessages()
  // Without an id in the route this is NaN, which equals no message's id, so nothing is selected.
  const id = Number(usePageRoute()?.match.params.id)
  const selectedMessage = inbox?.allMessages.find((message) => message.id === id)
  // An address that names a message but no tab opens on the list where that message belongs: the
  // archive once it has expired.
  const [activeTab, setActiveTab] = useQueryParam({
    name: 'tab',
    defaultValue: selectedMessage && isMessageExpired(selectedMessage) ? 'archive' : 'inbox',
  })

  const tabs = [
    { id: 'inbox', icon: 'inbox', messages: inbox?.unarchivedMessages ?? noMessages },
    { id: 'archive', icon: 'archive', messages: inbox?.archivedMessages ?? noMessages },
  ] as const

  // Counts what has no read_at: three unread messages put "(3)" behind the title, and none leaves
  // the title bare.
  function getTabTitle({ id, messages }: (typeof tabs)[number]) {
    const unreadCount = messages.filter(({ read_at }) => !read_at).length
    return unreadCount ? `${t(`tabs.${id}`)} (${unreadCount})` : t(`tabs.${id}`)
  }

  // An opened message is part of the path, so changing tabs then goes to the index with the new
  // tab, which closes the message. With none open, only the parameter changes.
  function handleSelectTab(tab: string) {
    if (selectedMessage) history.push(routeWithQuery(commonRoutes.messages.index)({ tab }))
    else setActiveTab(tab)
  }

  // goTo is taken before the wait and used after it, so the index opens only once archiving is
  // done; when that fails, the message stays open.
  async function handleArchive(message: Message) {
    const goTo = startFromHere()
    await inbox?.archive([message.id])
    goTo(commonRoutes.messages.index)
  }

  const markAllAsRead = {
    key: 'all-read',
    label: t('mark-all-as-read'),
    icon: 'envelope',
    onAction: () => inbox?.markAllAsRead(),
  } as const

  // The action to mark all as read is offered only while something is unread.
  return (
    <BreadcrumbProvider routes={noBreadcrumbs}>
      <Page
        type="Content"
        scroll={false}
        title={t('page-title')}
        icon={modelIcons.message.icon}
        actions={inbox?.unreadMessages.length ? [markAllAsRead] : undefined}
      >
        <Tabs activeTab={activeTab} onSelectTab={handleSelectTab}>
          {tabs.map((tab) => (
            <Tab key={tab.id} id={tab.id} icon={tab.icon} title={getTabTitle(tab)}>
              <MessagesLayout
                messages={tab.messages}
                selectedMessage={selectedMessage}
                onClickMessage={(message) => history.push(commonRoutes.messages.show(message.id))}
                onArchiveMessage={handleArchive}
              />
            </Tab>
          ))}
        </Tabs>
      </Page>
    </BreadcrumbProvider>
  )
}
