/*
 * Lets a person move and zoom a picture behind a frame, and gives the owner the cut-out as a JPEG.
 * The cropper reports the chosen area after each movement; it waits in a ref until the confirm
 * button passes it to `cropPicture`.
 */
import { useRef, useState } from 'react';
import Cropper, { type Area } from 'react-easy-crop';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { cropPicture } from './cropPicture.ts';
import 'react-easy-crop/react-easy-crop.css';
import '#ui/page/paper.css';
import './avatarCropper.css';

/**
 * The size serves twice, as the frame's proportions (1280 / 720 is 16:9) and as the pixels of the
 * result. The round shape is only a mask on the screen: the avatar is still cut as a full 400 by
 * 400 square.
 */
const FRAMES = {
  avatar: { shape: 'round', size: { width: 400, height: 400 } },
  background: { shape: 'rect', size: { width: 1280, height: 720 } },
} as const;

interface AvatarCropperProps {
  /** A data URL. */
  imageSrc: string;
  frame?: keyof typeof FRAMES;
  /** Gets a JPEG data URL, and never an empty one: a crop that fails is told here, and the dialog stays. */
  onCropComplete: (picture: string) => void;
  onCancel: () => void;
}

/** Its owner closes it, after either answer. */
export function AvatarCropper({ imageSrc, frame = 'avatar', onCropComplete, onCancel }: AvatarCropperProps) {
  const { shape, size } = FRAMES[frame];
  const [position, setPosition] = useState({ x: 0, y: 0 });
  const [zoom, setZoom] = useState(1);
  const [isCropping, setIsCropping] = useState(false);
  // A ref, as nothing drawn depends on it. It is null until the cropper first reports an area, and
  // confirming before that ends in the alert.
  const area = useRef<Area>(null);

  async function takeCrop() {
    // Disables both buttons, so the crop can be neither started twice nor cancelled halfway.
    setIsCropping(true);
    // A missing area and a failed crop both come out as null and share one message.
    const picture = area.current && (await cropPicture(imageSrc, area.current, size).catch(() => null));
    setIsCropping(false);
    if (picture) onCropComplete(picture);
    else browserFeedback.alert('裁剪失败，请重试');
  }

  return (
    <dialog ref={useDialog()} className="paper-screen avatar-cropper" aria-modal="true" aria-label="移动与缩放">
      <div className="avatar-cropper-bar">
        <button type="button" disabled={isCropping} data-native-dismiss onClick={onCancel}>
          取消
        </button>
        <h2>移动与缩放</h2>
        <button type="button" className="avatar-cropper-use" disabled={isCropping} onClick={takeCrop}>
          使用
        </button>
      </div>
      <div className="avatar-cropper-stage">
        <Cropper
          image={imageSrc}
          crop={position}
          zoom={zoom}
          aspect={size.width / size.height}
          cropShape={shape}
          showGrid={false}
          disableAutomaticStylesInjection
          cropperProps={{ role: 'group', 'aria-label': '裁剪区域，可用方向键移动' }}
          onCropChange={setPosition}
          onZoomChange={setZoom}
          onCropComplete={(_, pixels) => {
            // The second argument is in the picture's own pixels, which `cropPicture` needs; the
            // first is in percentages.
            area.current = pixels;
          }}
        />
      </div>
      <input
        type="range"
        aria-label="缩放"
        min={1}
        max={3}
        step={0.1}
        value={zoom}
        onChange={(event) => setZoom(event.target.valueAsNumber)}
      />
    </dialog>
  );
}
