import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import './stayHero.css';

interface StayHeroProps {
  image?: string;
  label: string;
  title: string;
  note?: string;
}

/** A few words over a darkened picture, under a page's header. */
export function StayHero({ image, label, title, note }: StayHeroProps) {
  return (
    <section className="stay-hero">
      {image && <DetailPhoto src={image} priority />}
      <div>
        <p className="paper-eyebrow">{label}</p>
        <h2 className="paper-title">{title}</h2>
        {note && <p>{note}</p>}
      </div>
    </section>
  );
}
