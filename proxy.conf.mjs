/** The dev server hands everything that belongs to the back end to the sandbox, so that both share one origin. */
const target = `http://localhost:${process.env['SANDBOX_PORT']}`;
export default {
  '/app': { target, ws: true },
  '/service': { target },
  '/analytics': { target },
  '/_sandbox': { target },
};
