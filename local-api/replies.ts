import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

export type Fields = Record<string, unknown>;

let reads = 0;

/** What everybody may see names its files plainly. */
const PUBLIC_READ =
  /^GET \/api\/(discovery|feed|habitats|image-stories|products|profiles|travel-\w+|v2\/catalog|videos)\b/;

/** Like many platforms: each answer signs the files anew that it names, and each record counts its reads. */
function asRead({ method, path }: Context['req']) {
  const signature = PUBLIC_READ.test(`${method} ${path}`) ? '' : `?sig=${++reads}`;
  return (_: string, value: unknown) => {
    if (typeof value === 'string') return /^\/api\/uploads\/[^?]+$/.test(value) ? value + signature : value;
    return isFields(value) && 'id' in value ? { ...value, readNo: ++reads } : value;
  };
}

/** An answer, or what a client sends back of it, as it is stored. */
export const asStored = (json: string) => json.replace(/\?sig=\d+|,"readNo":\d+|"readNo":\d+,/g, '');

/** The platform's envelope around every successful answer. */
export function reply(c: Context, data: unknown, message = '') {
  const answer = JSON.stringify({ success: true, data, message, meta: {} }, asRead(c.req));
  return c.body(answer, 200, { 'Content-Type': 'application/json' });
}

/** Thrown anywhere in a handler; the app answers it in the platform's error shape. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly code: string;
  readonly issues: unknown[];

  constructor(status: ContentfulStatusCode, code: string, message: string, issues: unknown[] = []) {
    super(message);
    this.status = status;
    this.code = code;
    this.issues = issues;
  }
}

export const notFound = (message: string) => new Refusal(404, 'NOT_FOUND', message);

export const invalid = (field: string, message: string) =>
  new Refusal(400, 'VALIDATION_FAILED', message, [{ field, message }]);

export const conflict = (code: string, message: string, issues: unknown[] = []) =>
  new Refusal(409, code, message, issues);

export function refuse(c: Context, { status, code, message, issues }: Refusal) {
  return c.json({ success: false, error: message, message, code, issues }, status);
}

export const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export async function readBody(c: Context): Promise<Fields> {
  const body: unknown = await c.req
    .text()
    .then((text) => JSON.parse(asStored(text)))
    .catch(() => null);
  if (!isFields(body)) throw new Refusal(400, 'VALIDATION_FAILED', '请求内容格式不正确');
  return body;
}

/** A text member, trimmed; "" when it is missing or no text. */
export function textOf(fields: Fields, name: string): string {
  const value = fields[name];
  return typeof value === 'string' ? value.trim() : '';
}

export function requireText(fields: Fields, name: string, message: string): string {
  const text = textOf(fields, name);
  if (!text) throw invalid(name, message);
  return text;
}
