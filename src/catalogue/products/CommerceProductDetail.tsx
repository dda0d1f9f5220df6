/*
 * Chooses between two sources for one goods page: an id found among the samples is shown from
 * local data, and any other id goes to ProductDetail, with the same presentation. Both share the
 * frame. The sample branch builds its own way back.
 */
import { useLocation, useNavigate, useParams } from 'react-router';
import { goBackOrFallback, returnTargetOf } from '#core/navigation.ts';
import { setting } from '#platform/buildSettings.ts';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { ProductDetail } from './detail/ProductDetail.tsx';
import { GoodsDetailPresentation } from './presentation/GoodsDetailPresentation.tsx';
import { GOODS_CHAPTER } from './productPaths.ts';
import { type DemoCraft, demoCraftDetail, findDemoCraft } from './samples/demoCrafts.ts';

/** A local product or a sample, on the web site and on the phone. */
export function CommerceProductDetail() {
  // A missing id becomes an empty string for the lookup.
  const sample = findDemoCraft(useParams().id ?? '');
  return (
    <DetailFrame active="products" pageClassName="official-goods-detail-page" mood="GOODS" atmosphere="GOODS">
      {sample ? <DemoCraftDetail sample={sample} /> : <ProductDetail presentation={GoodsDetailPresentation} />}
    </DetailFrame>
  );
}

function DemoCraftDetail({ sample }: { sample: DemoCraft }) {
  const navigate = useNavigate();
  // The default state applies when the previous page sent none, and opens the craft goods in the
  // goods chapter. The path falls back separately, to the configured creator's profile.
  const { returnTo, returnState = { ...GOODS_CHAPTER, goodsView: 'craft' } } = returnTargetOf(useLocation());
  const path = returnTo ?? publicCreatorPath(setting('DEMO_CRAFT_CREATOR_ID'));
  return (
    <GoodsDetailPresentation
      detail={demoCraftDetail(sample)}
      stories={[{ id: sample.id, title: sample.subtitle, text: sample.story }]}
      onBack={() => goBackOrFallback(navigate, { path, state: returnState })}
    />
  );
}
