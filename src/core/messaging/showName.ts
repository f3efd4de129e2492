/** What somebody is called here: by the reader's own remark, else by nickname, else by id. */
export const showName = (person: { userID: string; nickname?: string | null; remark?: string | null }) =>
  person.remark || person.nickname || person.userID
