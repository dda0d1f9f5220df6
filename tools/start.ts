import { spawn } from 'node:child_process';
import { WEB_SETTINGS } from './webSettings.ts';

/** `npm start`: the local API, the phone client and the web site, all with hot reload. */

const PHONE_PORT = '5175';
const WEB_PORT = '5173';

const vite = (port: string) => ['node_modules/vite/bin/vite.js', '--port', port, '--strictPort', '--logLevel', 'warn'];

const processes = [
  { args: ['--watch', 'local-api/server.ts'], env: {} },
  { args: vite(PHONE_PORT), env: { VITE_CACHE: 'phone' } },
  { args: vite(WEB_PORT), env: { VITE_CACHE: 'web', ...WEB_SETTINGS } },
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
