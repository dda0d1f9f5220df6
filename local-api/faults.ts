/** Faults that a test switches on to see how the client bears them. */
export interface Fault {
  /** Empty: every method. */
  method?: string;
  /** The path without "/api"; a "*" stands for one segment, a closing "/**" for everything below. */
  path: string;
  /** Only the next fitting request; otherwise every one until `clear`. */
  once?: boolean;
  /** Answers this many milliseconds late, or once this has come. */
  delay?: number | Promise<unknown>;
  /** Refuses without reaching the platform. */
  fail?: { status: number; body?: unknown };
  /** "lost": the platform does its work, then the connection breaks. "malformed": the answer is no JSON. */
  answer?: 'lost' | 'malformed';
}

/** The connection broke before an answer came. */
export class LostAnswer extends TypeError {
  constructor() {
    super('fetch failed');
  }
}

export class Faults {
  #faults: Fault[] = [];

  add(fault: Fault): void {
    this.#faults.push(fault);
  }

  clear(): void {
    this.#faults = [];
  }

  /** Answers a request through the first fault that fits it. */
  async apply(request: Request, answer: () => Response | Promise<Response>): Promise<Response> {
    const fault = this.#take(request);
    if (!fault) return answer();
    const { delay } = fault;
    if (delay) await (typeof delay === 'number' ? new Promise((resolve) => setTimeout(resolve, delay)) : delay);
    if (fault.fail) {
      const { status, body = { success: false, error: '服务暂时不可用', message: '服务暂时不可用' } } = fault.fail;
      return Response.json(body, { status });
    }
    const response = await answer();
    if (fault.answer === 'lost') throw new LostAnswer();
    if (fault.answer === 'malformed') return new Response('<html><body>Bad gateway', { headers: HTML });
    return response;
  }

  #take(request: Request): Fault | undefined {
    const path = new URL(request.url).pathname.replace(/^\/api(?=\/)/, '');
    if (path.startsWith('/__local/')) return undefined;
    const fault = this.#faults.find(
      ({ method, path: pattern }) =>
        (!method || method.toUpperCase() === request.method) && patternOf(pattern).test(path),
    );
    if (fault?.once) this.#faults = this.#faults.filter((other) => other !== fault);
    return fault;
  }
}

const HTML = { 'Content-Type': 'text/html' };

function patternOf(path: string): RegExp {
  const source = path
    .split('/')
    .map((segment) => {
      if (segment === '**') return '.*';
      return segment === '*' ? '[^/]+' : RegExp.escape(segment);
    })
    .join('/');
  return new RegExp(`^${source}$`);
}
