type ReportType = 'inbound-rtp' | 'outbound-rtp' | 'media-source'

/**
 * How loud a connection's sound is now, from 0 to 127; above 20 somebody speaks. Browsers put the value into reports of
 * different types: the first of `types` that has a value is used. undefined where the reports have none.
 */
export function audioLevel(stats: Pick<RTCStatsReport, 'values'>, types: ReportType[]): number | undefined {
  const reports = [...stats.values()].filter(
    ({ type, kind, mediaType }) => types.includes(type) && (kind ?? mediaType ?? 'audio') === 'audio',
  )
  // Nothing is sent, or not yet.
  if (!reports.length) return 0
  for (const type of types) {
    const values = reports
      .filter((report) => report.type === type)
      .map((report) => report.audioLevel ?? report.totalAudioEnergy ?? report.audio_output_level)
      .filter((value) => typeof value === 'number')
      // Some browsers count up to 127, others up to 1.
      .map((value) => (value > 1 ? value / 127 : value))
    if (values.length) return Math.min(Math.max(0, ...values), 1) * 127
  }
}
