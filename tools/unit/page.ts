import { MessageChannel, moveMessagePortToContext, receiveMessageOnPort } from 'node:worker_threads';
import { builtinEnvironments, type Environment } from 'vitest/runtime';

const { jsdom } = builtinEnvironments;

/** The simulated page, with what browsers have and it lacks. */
const page: Environment = {
  ...jsdom,
  async setupVM(options) {
    const made = await jsdom.setupVM!(options);
    const context = made.getVmContext();
    Object.defineProperty(context['crypto'], 'subtle', { value: crypto.subtle });

    // Node's own clone would hand the page arrays and dates that are none of the page's.
    const { port1, port2 } = new MessageChannel();
    const inside = moveMessagePortToContext(port2, context);
    context['structuredClone'] = (value: unknown) => {
      port1.postMessage(value);
      try {
        return (receiveMessageOnPort(inside) as { message: unknown }).message;
      } catch {
        return structuredClone(value); // a key, of which Node has the only kind
      }
    };
    return {
      getVmContext: () => context,
      teardown() {
        port1.close();
        return made.teardown();
      },
    };
  },
};
export default page;
