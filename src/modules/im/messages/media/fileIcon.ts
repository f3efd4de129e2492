import { mimeTypeOf } from '@/platform/files'
import excel from './pictures/file_excel.svg'
import pdf from './pictures/file_pdf.svg'
import ppt from './pictures/file_ppt.svg'
import unknown from './pictures/file_unknown.svg'
import word from './pictures/file_word.svg'
import zip from './pictures/file_zip.svg'

const OFFICE = 'application/vnd.openxmlformats-officedocument'

const ICONS: Record<string, string> = {
  'application/pdf': pdf,
  'application/msword': word,
  [`${OFFICE}.wordprocessingml.document`]: word,
  'application/vnd.ms-excel': excel,
  [`${OFFICE}.spreadsheetml.sheet`]: excel,
  'application/vnd.ms-powerpoint': ppt,
  'application/zip': zip,
  'application/x-rar-compressed': zip,
}

const HISTORY_ICONS = new Map([
  ['pdf', pdf],
  ['doc', word],
  ['docx', word],
  ['xls', excel],
  ['xlsx', excel],
  ['ppt', ppt],
  ['pptx', ppt],
  ['zip', zip],
  ['rar', zip],
  ['7z', zip],
])

/** The address of the icon for a file, by the type that its name stands for. */
export const fileIcon = (fileName: string): string => ICONS[mimeTypeOf(fileName) ?? ''] ?? unknown

/** The same in the history of a chat, which goes by the ending alone and so tells more kinds apart. */
export const historyFileIcon = (fileName: string): string =>
  HISTORY_ICONS.get(fileName.split('.').at(-1)!.toLowerCase()) ?? unknown
