import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

export type Fields = Record<string, unknown>;

/** The platform's envelope around every successful answer. */
export function reply(c: Context, data: unknown, message = '') {
  return c.json({ success: true, data, message, meta: {} });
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
  const body: unknown = await c.req.json().catch(() => null);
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
