#pragma once

#include <algorithm>

#include "server/documents/checked_json.h"

namespace Server {

// What an entry of a document says of its time. With "RepeatEveryDays" it comes round again for ever.
struct Timetable {
  Timetable(const CheckedJson& entry, const char* fromKey, const char* toKey);

  Engine::DateTime From;  // of the first round
  Engine::DateTime To;    // the smallest date when it has no end
  Engine::TimeSpan Period{};
  Engine::Json Entry;  // as the game reads it
  const char* FromKey;
  const char* ToKey;
};

// An entry that is known by its "ID".
struct Scheduled : Timetable {
  Scheduled(const CheckedJson& entry, const char* fromKey, const char* toKey);

  std::string Id;
};

// One time that an entry takes place.
template <std::derived_from<Timetable> T>
struct Round {
  const T* Of;
  int64_t Number;  // from 0

  std::string Suffix() const { return Of->Period.count() == 0 ? "" : "-" + std::to_string(Number + 1); }
  std::string Id() const { return Of->Id + Suffix(); }
  Engine::DateTime From() const { return Of->From + Of->Period * Number; }
  Engine::DateTime To() const { return Of->To + Of->Period * Number; }
  bool IsOver(Engine::DateTime now) const { return Of->To != Engine::DateTime() && To() <= now; }
  bool IsOn(Engine::DateTime now) const { return From() <= now && !IsOver(now); }

  // With the dates of this round.
  Engine::Json Entry() const {
    Engine::Json entry = Of->Entry;
    if (Of->Period.count() == 0) return entry;
    entry[Of->FromKey] = Engine::ToText(From());
    entry[Of->ToKey] = Engine::ToText(To());
    return entry;
  }
};

// Of each entry the round that has begun last (or the first one), with so many before and after it as there are.
template <class T>
std::vector<Round<T>> RoundsAround(const std::vector<T>& entries, Engine::DateTime now, int before = 0, int after = 0) {
  std::vector<Round<T>> rounds;
  for (const T& entry : entries) {
    const bool repeats = entry.Period.count() > 0;
    const int64_t latest = repeats ? std::max<int64_t>(0, (now - entry.From) / entry.Period) : 0;
    for (int64_t number = std::max<int64_t>(0, latest - before); number <= (repeats ? latest + after : 0); ++number) {
      rounds.push_back({&entry, number});
    }
  }
  return rounds;
}

}  // namespace Server
