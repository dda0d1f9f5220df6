const lettersAndDigits = (text: string) => text.replace(/[^A-Za-z0-9]/g, '').toUpperCase();

/** The code by which the platform knows a supplier. */
export function supplierBusinessCode(userId: string, territoryCode: string): string {
  const territory = lettersAndDigits(territoryCode).slice(-8) || 'GEN';
  const user = lettersAndDigits(userId).slice(0, 8) || 'USER0000';
  return `BRISEL-SUP-${territory}-${user}`;
}
