/*
 * Checks where the operating centre sends each kind of user, first through the pure target
 * function and then through the rendered component, which redirects and notes the target in
 * session storage.
 */
import { expect, test } from 'vitest';
import { resolveIdentity } from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { OperatingCenter } from './OperatingCenter.tsx';
import { operatingCenterTarget } from './operatingCenterTarget.ts';

const SETTINGS = '/guest/settings?focus=business';

/**
 * The role alone would lead to the collaborators page, so these rows also show that the entrances
 * replace the role's console.
 */
const withEntrance = (route: string, visible = true) => ({
  roles: ['PRINCIPAL'],
  operatingSystemV2: { version: 2, managementEntrances: [{ key: 'SUPPLIER_CENTER', route, visible }] },
});

// The fifth route resolves to "/guest/Operating-center/", the centre itself, and would send the
// user round in circles. In the sixth row both roles open a console and the supplier's comes
// first.
test.each([
  [withEntrance('/web/supplier/dashboard'), '/web/supplier/dashboard'],
  [withEntrance('/web/supplier/dashboard', false), SETTINGS],
  [withEntrance('https://elsewhere.example/'), SETTINGS],
  [withEntrance('//elsewhere.example/'), SETTINGS],
  [withEntrance('/guest/x/../Operating%2Dcenter/?again=1'), SETTINGS],
  [{ roles: ['PRINCIPAL', 'SUPPLIER'] }, '/web/supplier/dashboard?tab=products&from=operating-center'],
  [{ roles: ['ARTIST_HOST', 'PRINCIPAL'] }, '/creator/collaborators?from=operating-center'],
  [{ roles: ['ARTIST_BASIC'] }, '/guest/publish?from=operating-center'],
  [{ isHqOperator: true }, SETTINGS],
])('%j is sent to %s', (user, target) => {
  expect(operatingCenterTarget(resolveIdentity(user))).toBe(target);
});

test('the centre leads on and notes where to', () => {
  // The component takes its user from the session store, so the login precedes the rendering.
  useAuthStore.getState().login({ id: 'host', roles: ['ARTIST_HOST'] }, 'token');
  const { path } = renderScreen(<OperatingCenter />, {
    at: '/guest/operating-center',
    route: '/guest/operating-center',
  });
  expect(path()).toBe('/guest/host-habitats?from=operating-center');
  expect(sessionStorage.getItem('BRISEL_OPERATING_CENTER_LAST_TARGET')).toBe(path());
});
