import { readHabitats } from '#catalogue/stays/habitat/habitat.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { readDepartures } from './routeSchedule.ts';

/** A route with all that the server tells about it. `route` is null when it isn't public. */
export type RoutePayload = ReturnType<typeof readRoutePayload>;

const chiefIdOf = (village: unknown) => recordOf(recordOf(village).chief).id;

/** Who serves the trip and who bills it; a name is empty when none is known. */
function readCooperation(profile: unknown, principal: unknown) {
  if (!isRecord(profile)) return null;
  const { nickname, realName } = recordOf(principal);
  return {
    principalEntityName: firstCleanText(profile.principalEntityName, nickname, realName),
    invoiceIssuerName: firstCleanText(profile.invoiceIssuerName, profile.principalEntityName, realName),
  };
}

export function readRoutePayload(sent: unknown) {
  const answer = recordOf(sent);
  const route = isRecord(answer.route) ? answer.route : null;
  const volume = recordOf(answer.volume);
  const principalId = recordOf(answer.principal).id;
  return {
    route,
    volume: {
      key: cleanText(volume.key),
      title: cleanText(volume.title),
      themeCopy: isRecord(volume.themeCopy) ? volume.themeCopy : null,
    },
    referencedHabitats: readHabitats(answer.referencedHabitats),
    schedulePreview: readDepartures(answer.schedulePreview ?? route?.schedulePreview),
    /** Whom a traveller may write to. */
    contactId: firstCleanText(principalId, chiefIdOf(answer.village)),
    /** Who answers for a report. */
    authorId: firstCleanText(principalId, route?.principalId, chiefIdOf(route?.village)),
    cooperation: readCooperation(answer.principalCommercialProfile, answer.principal),
  };
}

/** What a list has handed over of the route that was opened from it; a card names its region at the top. */
export function readRoutePreview(navigationState: unknown): RoutePayload | null {
  const route = recordOf(recordOf(navigationState).routePreview);
  if (!route.id && !route.title && !route.fullTitle) return null;
  return readRoutePayload({ route: { ...route, themeMeta: route.themeMeta ?? { regionLabel: route.region } } });
}
