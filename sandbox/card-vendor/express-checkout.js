// Shows a card form in an iframe over the whole page and hands the token it posts back to the
// page's handler. Settings from init go into the frame's address, so init has to come before
// openView.
window.SpreedlyExpress = (() => {
  let frame;
  let settings = {};
  let tellToken;

  const close = () => {
    frame?.remove();
    frame = undefined;
  };
  window.addEventListener('message', ({ source, data }) => {
    // Messages from other windows are ignored, as are late ones after closing.
    if (!frame || source !== frame.contentWindow) return;
    // Any message from the frame closes it; one without a token just ends the entry.
    close();
    if (data.token) tellToken?.(data.token, { payment_method_type: 'credit_card' });
  });

  return {
    init: (_environmentKey, given) => (settings = given),
    onPaymentMethod: handler => (tellToken = handler),
    openView() {
      close();
      frame = document.createElement('iframe');
      frame.title = 'Card details';
      frame.src = `/app/card-entry/view?${new URLSearchParams(settings)}`;
      frame.style.cssText = 'position:fixed;inset:0;z-index:100000;width:100%;height:100%;border:0';
      document.body.append(frame);
    },
    unload() {
      close();
      tellToken = undefined;
    },
  };
})();
