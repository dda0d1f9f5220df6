interface UploadProgress {
  /** Bytes sent so far. */
  loaded: number;
  total: number;
}

export interface Outgoing {
  method: string;
  url: string;
  headers: Headers;
  body?: XMLHttpRequestBodyInit;
  signal: AbortSignal;
  onUploadProgress?: (progress: UploadProgress) => void;
}

export interface Reply {
  status: number;
  text: string;
}

async function sendByFetch({ url, ...request }: Outgoing): Promise<Reply> {
  const response = await fetch(url, request);
  return { status: response.status, text: await response.text() };
}

/** `fetch` doesn't tell how much of a body has been sent. */
function sendWithProgress({ method, url, headers, body, signal, onUploadProgress }: Outgoing): Promise<Reply> {
  return new Promise((resolve, reject) => {
    if (signal.aborted) return reject(signal.reason);
    const request = new XMLHttpRequest();
    request.open(method, url);
    for (const [name, value] of headers) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ loaded, total }) => onUploadProgress?.({ loaded, total });
    request.onload = () => resolve({ status: request.status, text: request.responseText });
    request.onerror = () => reject(new TypeError('The connection failed.'));
    request.onabort = () => reject(signal.reason);
    signal.addEventListener('abort', () => request.abort());
    request.send(body);
  });
}

/** The wire alone: resolves with any reply, rejects without one. Only `apiClient` calls it, and tests replace it. */
export const transport = {
  send: (request: Outgoing): Promise<Reply> => (request.onUploadProgress ? sendWithProgress : sendByFetch)(request),
};
