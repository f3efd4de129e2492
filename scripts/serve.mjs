/** Starts the local server at the port and address that `PORT` and `HOST` name. */
export async function serve(options) {
  const { register } = await import('tsx/esm/api')
  register()
  const { startServer } = await import('../server/startServer.ts')
  const port = Number(process.env.PORT || 8080)
  const { url } = await startServer({ port, host: process.env.HOST, ...options }).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error
    console.error(`Port ${port} is taken. PORT names another one.`)
    process.exit(1)
  })
  console.log(`
  ${url}

  Its data lives in memory and is made up: this server is for development and tests only.
  People to sign in as: 13800000001 to 13800000004, password abc123, code 123456.
`)
}
