import { useEffect } from 'react';

/**
 * For a page to which somebody came back while its form was still being sent: what it has read may be from before, and
 * so is read anew when that ends. `refresh` stays the same function.
 */
export function useReadOnceSent(isSending: boolean, refresh: () => void): void {
  useEffect(() => {
    if (isSending) return refresh;
  }, [isSending, refresh]);
}
