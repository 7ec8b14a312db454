import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { socialSignOnProviderKeys } from '@/core/tenant/tenant'

/** The outside accounts that people sign in with; `driver` is their name in the platform's addresses. */
export const SocialSignOnProvider = registerEnum('SocialSignOnProvider', socialSignOnProviderKeys, {
  Google: {
    driver: 'google',
    title: 'Google',
    icon: 'google',
    backgroundColor: '#dd4b39',
    foregroundColor: '#fff',
  },
  Facebook: {
    driver: 'facebook',
    title: 'Facebook',
    icon: 'facebook-square',
    backgroundColor: '#3b5998',
    foregroundColor: '#fff',
  },
  LinkedIn: {
    driver: 'linkedin',
    title: 'LinkedIn',
    icon: 'linkedin-in',
    backgroundColor: '#007bb5',
    foregroundColor: '#fff',
  },
})
export type SocialSignOnProvider = KeyOf<typeof SocialSignOnProvider>

/** The provider of which the text is the driver, title or icon. */
export const findSocialSignOnProvider = (text: string) =>
  Object.values(SocialSignOnProvider.enum).find(({ driver, title, icon }) =>
    [driver, title, icon].some((name) => name === text),
  )
