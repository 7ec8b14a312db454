import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import type { TranslationParams } from '@/core/i18n/translator'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { PageResources } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'
import { getRecordTitle } from '@/core/titles/recordTitle'

/** Where a page's title stands in the bundle of an app. */
export const toPageTitleKey = (pageKey: string): string => `page-titles.${pageKey.replaceAll('.', '>')}`

/** The texts of the signed-in user's app. */
export const useAppTranslator = () => useBundleTranslator(useAuthContext()?.user?.type.toLowerCase())

/** What the page's records are called, under the names of the records. */
function getResourceTitles(resources: PageResources, locale: Parameters<typeof getRecordTitle>[1]) {
  const titles: TranslationParams = {}
  for (const [name, value] of Object.entries(resources)) {
    const record = Array.isArray(value) ? value[0] : value
    if (record) titles[name] = getRecordTitle(record, locale)
  }
  return titles
}

/**
 * The translated title of a page in the words of the signed-in user's app; without a key that of the page
 * around the component, which may name the records that the page has loaded.
 */
export function usePageTitle(pageKey?: string, params?: TranslationParams): string | null {
  const user = useAuthContext()?.user
  const translate = useAppTranslator()
  const translateMain = useBundleTranslator()
  const { locale } = useLocale()
  const page = usePageRoute()
  const key = pageKey ?? page?.route.titleKey ?? page?.route.key
  if (!user || key === undefined) return null
  if (pageKey === undefined && page?.route.title) return page.route.title

  const titleParams = page?.route.titleParams
  const given = params ?? (typeof titleParams === 'object' ? titleParams : undefined)
  const isOwnTitle = page && (pageKey === undefined || pageKey === page.route.key)
  const allParams = isOwnTitle
    ? {
        ...getResourceTitles(page.resources, locale),
        ...given,
        ...(typeof titleParams === 'function' && titleParams(page.resources, translateMain)),
      }
    : given
  return translate(toPageTitleKey(key), allParams)
}
