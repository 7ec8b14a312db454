/*
 * Gives the public description of an agency, found by app id, by domain or by the email address of
 * one of its users. describeTenant lays the settings saved in the agency's database over its fixed
 * tenant record. All three routes use that result, so a changed logo shows in each of them.
 */
import { z } from 'zod'
import type { Tenant, TenantMatch } from '@/core/tenant/tenant'
import type { Agency } from '../../agency'
import { settingsOf } from '../../tenantSettings'
import { findUserByEmail } from '../accounts/users'
import { type Answer, json } from '../http/answers'
import { notFound, parseBody } from '../http/refusal'
import { type Route, rootRoute } from '../http/routing'

/** The last of the uploaded logos, as a data URL. */
function readLogo({ contents, database }: Agency, fileIds: readonly number[] | null | undefined) {
  // No list or an empty one gives undefined here. Without a file or its bytes the result is falsy
  // as well, which lets callers fall back on the tenant's own logo.
  const file = database.find('files', fileIds?.at(-1))
  const bytes = file && contents.get(file.id)
  return bytes && `data:${file.mime_type};base64,${Buffer.from(bytes).toString('base64')}`
}

/** What anyone may know of an agency, with what its staff have set since. */
function describeTenant(agency: Agency): Tenant {
  const { database, tenant } = agency
  const app = settingsOf(database, 'Theme')
  const pages = settingsOf(database, 'PublicTheme')
  const signOn = settingsOf(database, 'SocialMedia')
  // Read beforehand because its field is added only when there is a logo; the tenant record may
  // hold one of its own, which then stays.
  const darkLogo = readLogo(agency, app.logo_dark_mode_file_ids)
  // The order of the spreads decides: the tenant's values come first and the saved ones win, key
  // by key within a theme. Each nested level spreads its own tenant part again, or the keys that
  // staff haven't set would be lost. A saved empty font_css is kept, since ?? gives way to null
  // and undefined alone.
  return {
    ...tenant,
    privacy_statement_url:
      settingsOf(database, 'Privacy').privacy_statement_url ?? tenant.privacy_statement_url,
    social_sign_on_enabled: signOn.social_sign_on_enabled,
    social_sign_on_providers: signOn.social_sign_on_providers,
    theme: {
      ...tenant.theme,
      ...(pages.favicon_file_id && { favicon: pages.favicon_file_id }),
      public: {
        theme: { ...tenant.theme.public.theme, ...pages.theme },
        font_css: pages.font_css ?? tenant.theme.public.font_css,
        logo_base64: readLogo(agency, pages.logo_file_ids) ?? tenant.theme.public.logo_base64,
      },
      app: {
        ...tenant.theme.app,
        theme: { ...tenant.theme.app.theme, ...app.theme },
        logo_base64: readLogo(agency, app.logo_file_ids) ?? tenant.theme.app.logo_base64,
        ...(darkLogo && { logo_dark_mode_base64: darkLogo }),
      },
    },
  }
}

function answerTenant(agency: Agency | undefined): Answer {
  // Both lookups pass on undefined when nothing fits, so the refusal sits in one place.
  if (!agency) throw notFound('Deze organisatie bestaat niet.')
  return json(describeTenant(agency))
}

export const tenantRoutes: Route[] = [
  rootRoute('GET /v1/tenants/app/:app', ({ parameters, platform }) =>
    answerTenant(platform.agencies.find(({ tenant }) => tenant.app_id === parameters.app)),
  ),
  rootRoute('GET /v1/tenants/:domain', ({ parameters, platform }) =>
    answerTenant(
      platform.agencies.find(({ tenant }) =>
        tenant.domains.some(({ domain }) => domain === parameters.domain),
      ),
    ),
  ),
  rootRoute('POST /v1/tenants/find_by_user_email', ({ body, platform }) => {
    const { email } = parseBody(z.object({ email: z.string() }), body)
    // One address can belong to users in several agencies, each giving at most one match. An
    // address nobody has gives an empty list, not a 404.
    const tenants = platform.agencies.flatMap((agency): TenantMatch[] => {
      const user = findUserByEmail(agency, email)
      if (!user) return []
      // Taken from the description, not from agency.tenant, so that an uploaded logo is the one
      // shown; an empty logo text becomes null below.
      const { domains, id, name, theme } = describeTenant(agency)
      return [
        {
          tenant_id: id,
          tenant_name: name,
          tenant_logo_base64: theme.public.logo_base64 || null,
          tenant_domains: domains.map(({ domain }) => domain),
          user_first_name: user.first_name,
        },
      ]
    })
    return json({ tenants })
  }),
]
