/** The light that a picture is painted in: a restrained palette with one warm accent. */
export interface Light {
  /** Top, middle and horizon. */
  sky: [string, string, string];
  /** Sun, moon, lamps. */
  glow: string;
  /** The farthest and the nearest hills; what lies between is mixed from them. */
  far: string;
  near: string;
  /** Figures and houses in front. */
  ink: string;
  accent: string;
  mist: string;
  isDark?: boolean;
}

export const HOURS = {
  dawn: {
    sky: ['#e3cfbb', '#f1dfca', '#f8ead6'],
    glow: '#d9694a',
    far: '#d8c4b0',
    near: '#52665d',
    ink: '#26352f',
    accent: '#b3452f',
    mist: '#fbf1e2',
  },
  celadon: {
    sky: ['#b9cfc8', '#d8e3da', '#edf0e4'],
    glow: '#f7f3df',
    far: '#b4c9c1',
    near: '#37605a',
    ink: '#1c3532',
    accent: '#b14c38',
    mist: '#f2f5ec',
  },
  indigo: {
    sky: ['#2c4a69', '#6f95ab', '#d3dedb'],
    glow: '#f4ead2',
    far: '#8fabb8',
    near: '#1f3b56',
    ink: '#12263a',
    accent: '#c9573c',
    mist: '#dfe8e6',
  },
  autumn: {
    sky: ['#dfc08d', '#ecd6ab', '#f5e6c8'],
    glow: '#c8552f',
    far: '#d9b27b',
    near: '#7a4a2a',
    ink: '#3b2416',
    accent: '#a63a24',
    mist: '#f9ecd2',
  },
  dusk: {
    sky: ['#33415a', '#a8655c', '#efb47c'],
    glow: '#ffdc9c',
    far: '#a9706a',
    near: '#2b2f42',
    ink: '#171a27',
    accent: '#e2703f',
    mist: '#f0bd93',
    isDark: true,
  },
  night: {
    sky: ['#0e1a2a', '#1c3346', '#47636c'],
    glow: '#f6e7c0',
    far: '#3d5a66',
    near: '#101f2b',
    ink: '#0a141d',
    accent: '#d2573a',
    mist: '#7f9ba0',
    isDark: true,
  },
  snow: {
    sky: ['#b8c6cf', '#d9e0e2', '#f1efe9'],
    glow: '#f6dcc0',
    far: '#d5dee1',
    near: '#6d858f',
    ink: '#26363e',
    accent: '#b23c2d',
    mist: '#ffffff',
  },
} satisfies Record<string, Light>;

export type Hour = keyof typeof HOURS;
