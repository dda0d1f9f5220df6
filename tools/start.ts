import { spawn } from 'node:child_process';
import { WEB_SETTINGS } from './webSettings.ts';

/**
 * `npm start`: the local API, the phone client and the web site, all with hot reload.
 * `PHONE_PORT`, `WEB_PORT` and `LOCAL_API_PORT` move them, for a second copy on the same machine.
 */

const { PHONE_PORT = '5175', WEB_PORT = '5173' } = process.env;

// Vite refuses a second server for one project, whose cache they would share. Ours have one each.
const VITE = ['node_modules/vite/bin/vite.js', '--bypass-lock', '--strictPort', '--logLevel', 'warn'];
const vite = (port: string) => [...VITE, '--port', port];

const processes = [
  { args: ['--watch', 'local-api/server.ts'], env: {} },
  { args: vite(PHONE_PORT), env: { VITE_CACHE: `node_modules/.vite/${PHONE_PORT}` } },
  { args: vite(WEB_PORT), env: { VITE_CACHE: `node_modules/.vite/${WEB_PORT}`, ...WEB_SETTINGS } },
].map(({ args, env }) => spawn(process.execPath, args, { stdio: 'inherit', env: { ...process.env, ...env } }));

function stop(code: number) {
  for (const child of processes) child.kill();
  process.exit(code);
}

for (const child of processes) child.on('exit', (code) => stop(code ?? 0));
process.on('SIGINT', () => stop(0));
process.on('SIGTERM', () => stop(0));

console.log(`
  Phone client   http://localhost:${PHONE_PORT}/?mobile=1
  Web site       http://localhost:${WEB_PORT}/
`);
