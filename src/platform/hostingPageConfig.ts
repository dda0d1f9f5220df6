/** What the hosting page may have put on the global object before the client started. Nothing here writes it. */
export function hostingPageConfig(): Readonly<Record<string, unknown>> {
  const config =
    Reflect.get(globalThis, '__BRISEL_RUNTIME_CONFIG__') ?? Reflect.get(globalThis, 'BRISEL_RUNTIME_CONFIG');
  return typeof config === 'object' && config !== null ? config : {};
}
