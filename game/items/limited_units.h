#pragma once

#include <algorithm>
#include <cstdint>
#include <cstdlib>

namespace Game::LimitedUnits {

// Units in something that holds only so many: a stack, a magazine. The sign of an amount doesn't count.

inline int64_t Size(int amount) {
  return std::abs(static_cast<int64_t>(amount));
}

// All of them, or false and none.
inline bool Add(int& held, int amount, int maximum) {
  if (held + Size(amount) > maximum) return false;
  held += static_cast<int>(Size(amount));
  return true;
}
inline bool Remove(int& held, int amount) {
  if (held < Size(amount)) return false;
  held -= static_cast<int>(Size(amount));
  return true;
}

// As many as there is room for. Answers the rest.
inline int Fill(int& held, int amount, int maximum) {
  const int64_t wanted = held + Size(amount);
  held = static_cast<int>(std::min<int64_t>(wanted, maximum));
  return static_cast<int>(wanted - held);
}

}  // namespace Game::LimitedUnits
