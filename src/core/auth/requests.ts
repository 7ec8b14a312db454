import { apiGet, apiPost } from '../api/request'

/** The authentication endpoints answer with plain bodies. */
export const postForBody = async <Body>(path: string, data?: unknown): Promise<Body> =>
  (await apiPost<Body>(path, { data, deserialize: false })).raw

export const getBody = async <Body>(path: string): Promise<Body> =>
  (await apiGet<Body>(path, { deserialize: false })).raw
