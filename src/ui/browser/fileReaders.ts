/** The whole file as a data address, the form in which files travel inside a request's body. */
export function readFileAsDataUrl(file: Blob | null | undefined): Promise<string> {
  return new Promise((resolve, reject) => {
    if (!file) throw new Error('未选择文件');
    const reader = new FileReader();
    reader.onload = () => resolve(typeof reader.result === 'string' ? reader.result : '');
    reader.onerror = () => reject(new Error('文件读取失败'));
    reader.readAsDataURL(file);
  });
}

/** In the order of the files; the first failure fails them all. */
export function readFilesAsDataUrls(files?: ArrayLike<File | null> | null): Promise<string[]> {
  return Promise.all(Array.from(files ?? [], (file) => readFileAsDataUrl(file)));
}
