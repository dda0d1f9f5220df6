/** Apart from the long text, which a device that has consented before never loads. */
export const PRIVACY_POLICY_VERSION = '1.5.0';

/** Local storage holds `ACCEPTED` under this key: a new version asks again. */
export const consentKey = (version = PRIVACY_POLICY_VERSION) => `brisel.android.privacy.${version}`;

export const ACCEPTED = 'accepted';
