/*
 * Draws the lists of people the user follows and of those who follow them, for the phone and for
 * the web. The layout only selects the wording; rows and behaviour are the same in both. Data and
 * actions come from useMyPeople, and both sections hand their people to Person, adding a button of
 * their own. ListStatus stands below each list and receives the words for an empty one.
 */
import type { ReactNode } from 'react';
import { Avatar } from '#account/Avatar.tsx';
import { ListStatus } from '#account/me/ListStatus.tsx';
import type { MeLayout } from '#account/me/sections.ts';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import type { ListedPerson } from './follows.ts';
import type { MyPeople } from './useMyPeople.ts';

/**
 * Keyed by the values of MeLayout, so a further layout needs its words here before the lookup
 * compiles.
 */
const WORDS = {
  mobile: {
    // With followers '12' and worksCount '3' this reads '粉丝 12 · 专题 3'.
    counts: ({ followers, worksCount }: ListedPerson) => `粉丝 ${followers} · 专题 ${worksCount}`,
    noFollows: '您尚未关注任何人物',
    follower: '刚刚关注了你',
    noFollowers: '',
  },
  web: {
    // The same person reads '12 粉丝 · 3 专题' here: the numbers come first.
    counts: ({ followers, worksCount }: ListedPerson) => `${followers} 粉丝 · ${worksCount} 专题`,
    noFollows: '你还没有关注任何人物。',
    follower: '',
    noFollowers: '还没有新的粉丝。',
  },
};

interface PeopleProps {
  people: MyPeople;
  layout: MeLayout;
}

/**
 * The button states the present relation, and pressing it ends that relation without a question
 * first. Only the row whose write is running is disabled. The words for an empty list wait for
 * loaded data: while data is undefined the comparison with 0 is false.
 */
export function FollowsSection({ people: { follows, isUnfollowing, unfollow, open }, layout }: PeopleProps) {
  const words = WORDS[layout];
  return (
    <>
      {follows.data && (
        <PlacedList as="ul" className="me-people">
          {follows.data.map((person) => (
            <Person key={person.id} person={person} line={words.counts(person)} onOpen={open}>
              <button
                type="button"
                className="paper-button"
                disabled={isUnfollowing(person.id)}
                onClick={() => unfollow(person.id)}
              >
                已关注
              </button>
            </Person>
          ))}
        </PlacedList>
      )}
      <ListStatus list={follows} empty={follows.data?.length === 0 && words.noFollows} />
    </>
  );
}

/**
 * Thanking has no busy state, because it only marks the person within the page. hasThanked is
 * missing at first, which leaves the button enabled; once set, it disables the button and changes
 * its label.
 */
export function FollowersSection({ people: { followers, thank, open }, layout }: PeopleProps) {
  const words = WORDS[layout];
  return (
    <>
      {followers.data && (
        <PlacedList as="ul" className="me-people">
          {followers.data.map((person) => (
            <Person key={person.id} person={person} line={words.follower} onOpen={open}>
              <button
                type="button"
                className="paper-button"
                disabled={person.hasThanked}
                onClick={() => thank(person.id)}
              >
                {person.hasThanked ? '已感谢' : '感谢'}
              </button>
            </Person>
          ))}
        </PlacedList>
      )}
      <ListStatus list={followers} empty={followers.data?.length === 0 && words.noFollowers} />
    </>
  );
}

interface PersonProps {
  person: ListedPerson;
  line: string;
  /**
   * Receives the whole person, not just the id, since opening a profile may need the name and the
   * avatar too.
   */
  onOpen: (person: ListedPerson) => void;
  children: ReactNode;
}

/**
 * The section's button is a sibling of the one that opens the person: HTML allows no button inside
 * another, and this way a press on it does not open the profile as well. An empty line leaves out
 * its element.
 */
function Person({ person, line, onOpen, children }: PersonProps) {
  return (
    <li>
      <button type="button" className="me-person" onClick={() => onOpen(person)}>
        <Avatar src={person.avatar} />
        <span>
          <strong>{person.name}</strong>
          {line && <small>{line}</small>}
        </span>
      </button>
      {children}
    </li>
  );
}
