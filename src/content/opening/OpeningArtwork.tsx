/*
 * Draws the artwork whether or not a campaign shows, adds the brand's texts only without one, and
 * passes the picture's load or failure on to the opening.
 */
import { useState } from 'react';
import { BRAND_TEXTS } from '#ui/siteOperator.ts';
import type { OpeningCampaign } from './openingCampaign.ts';
import './opening.css';

interface OpeningArtworkProps {
  /**
   * Leaving it out has the same effect as null: the brand is drawn.
   */
  campaign?: OpeningCampaign | null;
  onLoad?: () => void;
  onError?: () => void;
}

/** The opening's picture, with the brand unless a campaign shows. */
export function OpeningArtwork({ campaign, onLoad, onError }: OpeningArtworkProps) {
  // Only switches a class for the style sheet; a picture that fails never gets it.
  const [isLoaded, setLoaded] = useState(false);
  return (
    <>
      <img
        className={`m31-opening-art${isLoaded ? ' is-loaded' : ''}`}
        src="/assets/brand/doruz31-opening-papercut.png"
        alt=""
        decoding="sync"
        fetchPriority="high"
        onLoad={() => {
          setLoaded(true);
          onLoad?.();
        }}
        onError={onError}
      />
      {!campaign && (
        <div className="m31-opening-brand">
          <h1>QuenloTavrin</h1>
          <p>BRISEL</p>
          <small>{BRAND_TEXTS.brandSubtitle}</small>
        </div>
      )}
    </>
  );
}
