/**
 * A page that shows another one and keeps it inside a folder of its server: where a link, a form or the server itself
 * leads elsewhere, nothing opens. What the page inside and the one outside say to each other is passed on, and nobody
 * else's word is.
 */
export const enclosed = (address: string, folder: string) => `<!doctype html>
<meta http-equiv="Content-Security-Policy" content="frame-src ${attribute(folder.replace(/[;,]/g, encodeURIComponent))}">
<style>body { margin: 0 } iframe { position: fixed; width: 100%; height: 100%; border: 0 }</style>
<script>
  addEventListener('message', ({ source, data }) => {
    if (source === frames[0]) parent.postMessage(data, '*')
    if (source === parent) frames[0].postMessage(data, '*')
  })
</script>
<iframe src="${attribute(address)}" referrerpolicy="no-referrer"></iframe>`

const attribute = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;')
