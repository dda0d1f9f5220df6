import { type ApiResponse, refusal } from './types.ts';

/** The data of an answered request; an answer with `success` false is the failure it is. */
export async function dataOf<T>(request: Promise<ApiResponse>, read: (data: unknown) => T): Promise<T> {
  const response = await request;
  if (response.success === false) throw refusal(response, '');
  return read(response.data);
}
