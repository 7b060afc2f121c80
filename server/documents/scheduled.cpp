/*
 * Reads when an entry of a document takes place, and refuses dates whose rounds would be out of
 * order or overlap.
 */
#include "server/documents/scheduled.h"

namespace Server {

static constexpr int longestPeriodDays = 3660;

Timetable::Timetable(const CheckedJson& entry, const char* fromKey, const char* toKey)
    : Entry(entry.Token()), FromKey(fromKey), ToKey(toKey) {
  if (entry[fromKey]) From = entry[fromKey].Date();
  if (entry[toKey]) To = entry[toKey].Date();
  if (entry[toKey] && To < From) entry[toKey].Refuse("it ends before it begins");
  const CheckedJson days = entry["RepeatEveryDays"];
  if (!days) return;
  Period = std::chrono::days(days.Integer(1, longestPeriodDays));
  // Rounds may touch but not overlap: from day 1 to day 8 a period of 7 days is allowed, one of 6
  // is refused.
  if (!entry[toKey] || To - From > Period) days.Refuse("a round must have ended when the next begins");
  Entry.erase("RepeatEveryDays");
}

Scheduled::Scheduled(const CheckedJson& entry, const char* fromKey, const char* toKey)
    : Timetable(entry, fromKey, toKey), Id(entry["ID"].Name()) {}

}  // namespace Server
