import { randomUUID } from 'node:crypto';
import { invalid } from '../replies.ts';
import { part, type World } from '../world.ts';

interface Upload {
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

const EXTENSIONS = new Map([
  ['image/jpeg', 'jpg'],
  ['image/png', 'png'],
  ['image/webp', 'webp'],
  ['image/gif', 'gif'],
  ['video/mp4', 'mp4'],
  ['video/webm', 'webm'],
  ['video/quicktime', 'mov'],
  ['application/pdf', 'pdf'],
]);

/** What people have handed in, by file name. */
export const uploadsOf = part(() => new Map<string, Upload>());

/** Keeps a file and gives its address. */
export function keepFile(world: World, type: string, bytes: Uint8Array<ArrayBuffer>, field = 'file'): string {
  const extension = EXTENSIONS.get(type);
  if (!extension) throw invalid(field, '不支持这种文件格式');
  const name = `${randomUUID()}.${extension}`;
  uploadsOf(world).set(name, { type, bytes });
  return `/api/uploads/files/${name}`;
}

/** A data URL becomes a kept file; any other address stays as it is. */
export function keepDataUrl(world: World, address: string, field = 'file'): string {
  if (!address.startsWith('data:')) return address;
  const [head, type = ''] = /^data:([^;,]*)[^,]*;base64,/.exec(address) ?? [];
  if (!head) throw invalid(field, '文件内容无法读取');
  return keepFile(world, type, new Uint8Array(Buffer.from(address.slice(head.length), 'base64')), field);
}

/** Clients send an upload's address back with the host before it. */
export const storedFormOf = (address: string) => address.replace(/^https?:\/\/[^/]+(?=\/api\/uploads\/)/, '');
