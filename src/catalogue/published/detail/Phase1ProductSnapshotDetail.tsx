/*
 * Shows the detail page of one published product. The id in the route decides which product is
 * loaded for the current surface; until there is one, an absence view shows either loading or a
 * failure with a retry. Once the product is there, the page joins the state of selection, order,
 * notice, favorite and consultation sheet into one input object and hands it to the presentation
 * component. A layout thus receives values, ready-made nodes and callbacks, and changes the page
 * only through those callbacks.
 */
import { type ComponentType, useMemo, useState } from 'react';
import { useLocation, useNavigate, useParams } from 'react-router';
import { OrderAction } from '#catalogue/published/order/OrderAction.tsx';
import { OrderPreparation } from '#catalogue/published/order/OrderPreparation.tsx';
import { type Buyer, useBuyer } from '#catalogue/published/order/useBuyer.ts';
import { useCatalogOrder } from '#catalogue/published/order/useCatalogOrder.ts';
import { useSelection } from '#catalogue/published/order/useSelection.ts';
import { loadPublishedProduct } from '#catalogue/published/product/catalogApi.ts';
import { publishedProductPath } from '#catalogue/published/product/catalogPaths.ts';
import { buildNoticePresentation } from '#catalogue/published/product/noticePresentation.ts';
import { isTravel, type ProductSnapshot, productCoverUrl } from '#catalogue/published/product/productSnapshot.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { goBackOrFallback, goBackToReturnTarget } from '#core/navigation.ts';
import { type CommerceSurface, nativePlatformSurface, resolveHomePath } from '#platform/surface.ts';
import { useFavorite } from '#social/useFavorite.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import type { ActionNotice, PublishedPresentationInput } from './presentationInput.ts';
import './productPage.css';

const ConsultationSheet = lazyOverlay(() => import('./ConsultationSheet.tsx'), 'ConsultationSheet');

export interface AbsenceProps {
  /** Empty while the product is on its way. */
  failure: string;
  onBack: () => void;
  onRetry: () => void;
}

interface DetailProps {
  surface?: CommerceSurface;
  presentation: ComponentType<PublishedPresentationInput>;
  /** What shows while there is no product. */
  absence?: ComponentType<AbsenceProps>;
}

/** What is chosen, typed and agreed to is for one product. */
export function Phase1ProductSnapshotDetail(props: DetailProps) {
  const { id = '' } = useParams();
  // The key remounts everything below when the id changes. Without it, moving from one product to
  // another would keep the first one's notice and an open consultation sheet.
  return <Detail key={id} id={id} {...props} />;
}

function Detail({
  id,
  surface = nativePlatformSurface(),
  presentation,
  absence: Absence = ProductAbsence,
}: DetailProps & { id: string }) {
  const navigate = useNavigate();
  // Called here and not in the page below, so the buyer's state outlives a switch between the
  // absence view and the product.
  const buyer = useBuyer(id);
  const product = useServerData([id, surface], () => loadPublishedProduct(id, surface), {
    failure: '产品详情暂时不可用',
    isPublic: true,
  });
  const goBack = () => goBackOrFallback(navigate, resolveHomePath());

  // The data is tested before the status, so a product at hand is shown whatever the status says.
  if (product.data) {
    const { data, reload } = product;
    return <ProductPage product={data} reload={reload} {...{ id, surface, presentation, buyer, goBack }} />;
  }
  // To the absence view an empty failure means loading. A finished load without a product must
  // therefore yield some text, and the fixed one steps in when the message is empty.
  const failure = product.status === 'loading' ? '' : product.message || '产品不存在或尚未发布';
  return (
    <div className="paper-page">
      <Absence failure={failure} onBack={goBack} onRetry={product.reload} />
    </div>
  );
}

function ProductAbsence({ failure, onBack, onRetry }: AbsenceProps) {
  if (!failure) return <PageStatus kind="loading" text="正在加载线路与产品…" />;
  return (
    <PageStatus kind="failed" text={failure} onRetry={onRetry}>
      <button type="button" className="paper-button" onClick={onBack}>
        返回列表
      </button>
    </PageStatus>
  );
}

interface ProductPageProps extends DetailProps {
  id: string;
  surface: CommerceSurface;
  product: ProductSnapshot;
  reload: () => void;
  buyer: Buyer;
  goBack: () => void;
}

function ProductPage({ id, surface, product, reload, buyer, goBack, presentation: Presentation }: ProductPageProps) {
  const navigate = useNavigate();
  const location = useLocation();
  // The last thing the page had to say, from the order, the favorite or the consultation sheet. A
  // newer notice replaces it.
  const [told, tell] = useState<ActionNotice | null>(null);
  const [isConsulting, setConsulting] = useState(false);
  const onConsultation = () => setConsulting(true);
  // `dropRefusal` is a function declaration further down; hoisting makes it available here
  // already.
  const selection = useSelection(product, buyer.offer, dropRefusal);
  const order = useCatalogOrder({
    product,
    selection,
    buyer,
    surface,
    onConsultation,
    onRefusal: reload,
    // An empty message clears whatever notice is showing, even one that is not about the order.
    onFault: (message) => tell(message ? { tone: 'error', message, isAboutOrder: true } : null),
  });
  const { doubt } = order;
  const actionNotice = useMemo<ActionNotice | null>(() => {
    // A notice with other words goes before the doubt. With the doubt "X", a `told` of null or of
    // "X" shows "X" marked as in doubt, while a `told` of "Y" shows "Y"; once "Y" is cleared, "X"
    // is back.
    if (!doubt || (told && told.message !== doubt)) return told;
    return { tone: 'error', message: doubt, isAboutOrder: true, isInDoubt: true };
  }, [told, doubt]);

  /** It was about the choice before. A doubt holds whatever is chosen. */
  function dropRefusal() {
    if (told?.isAboutOrder) tell(null);
  }

  const kept = useFavorite(
    {
      // The platform files every published product under this type.
      targetType: 'TRAVEL_ROUTE',
      targetId: id,
      title: product.title,
      desc: product.subtitle,
      img: productCoverUrl(product),
      url: `${publishedProductPath(id)}?mobile=1`,
    },
    (message) => tell({ tone: 'error', message }),
    '收藏暂未成功，请重试',
  );

  function toggleCatalogFavorite() {
    // A signed-out buyer goes to the login and nothing is toggled. A press while the last toggle
    // is still pending is ignored.
    if (!buyer.isSignedIn) buyer.goToLogin();
    else if (!kept.isPending) kept.toggle();
  }

  // The selection is spread first, so a field named below would win over one of the same name.
  // `onBack` differs in one case: a travel product on the WEB surface goes back to its return
  // target, with the shop page as the path passed along.
  const input: PublishedPresentationInput = {
    ...selection,
    product,
    surface,
    order,
    notice: buildNoticePresentation(product.categoryCode, { policies: product.policies }),
    actionNotice,
    preparation: <OrderPreparation order={order} />,
    action: <OrderAction order={order} />,
    consultation: (
      <ConsultationSheet
        open={isConsulting}
        product={product}
        selection={selection}
        buyer={buyer}
        onOpen={onConsultation}
        onClose={() => setConsulting(false)}
        onSent={(message) => tell({ tone: 'success', message })}
      />
    ),
    onConsultation,
    favorite: kept.favorite,
    onFavorite: toggleCatalogFavorite,
    onBack:
      surface === 'WEB' && isTravel(product)
        ? () => goBackToReturnTarget(navigate, location, '/shop#creators')
        : goBack,
  };
  return <Presentation {...input} />;
}
