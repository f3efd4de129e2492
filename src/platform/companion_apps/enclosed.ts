/**
 * A page that shows another one and keeps it inside a folder of its server: where a link, a form or the server itself
 * leads elsewhere, nothing opens. What the page inside and the one outside say to each other is passed on, and nobody
 * else's word is.
 *
 * The browser puts an error in place of a page that a link has led out. Then the first page opens again, but only after
 * a tap: a page that leaves by itself would do so again and again.
 */
export const enclosed = (address: string, folder: string) => `<!doctype html>
<meta http-equiv="Content-Security-Policy" content="frame-src ${attribute(folder.replace(/[;,]/g, encodeURIComponent))}">
<meta name="referrer" content="no-referrer">
<style>body { margin: 0 } iframe { position: fixed; width: 100%; height: 100%; border: 0 }</style>
<script>
  addEventListener('message', ({ source, data }) => {
    if (source === frames[0]) parent.postMessage(data, '*')
    if (source === parent) frames[0].postMessage(data, '*')
  })
  addEventListener('securitypolicyviolation', () => {
    if (navigator.userActivation.isActive) frames[0].location.replace(document.querySelector('iframe').src)
  })
</script>
<iframe src="${attribute(address)}"></iframe>`

const attribute = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;')
