import type { Area } from 'react-easy-crop';

async function loadPicture(source: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = source;
  await picture.decode();
  return picture;
}

/** An area of a picture, in its own pixels, as a JPEG data URL of the given size. */
export async function cropPicture(source: string, area: Area, size: { width: number; height: number }) {
  const picture = await loadPicture(source);
  const canvas = Object.assign(document.createElement('canvas'), size);
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('This device offers no drawing surface.');
  // JPEG knows no transparency: what is clear would turn black.
  surface.fillStyle = '#fff';
  surface.fillRect(0, 0, size.width, size.height);
  surface.imageSmoothingQuality = 'high';
  surface.drawImage(picture, area.x, area.y, area.width, area.height, 0, 0, size.width, size.height);
  return canvas.toDataURL('image/jpeg', 0.9);
}
