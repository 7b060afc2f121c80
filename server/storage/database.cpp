/*
 * Reads a column's text as a number: what doesn't parse becomes 0, and Integer clamps Number's
 * result to 32 bits.
 */
#include "server/storage/database.h"

#include <algorithm>

#include "engine/base/numbers.h"

namespace Server {

int64_t Row::Number(size_t column) const {
  return Engine::Parse<int64_t>(Text(column)).value_or(0);
}

int32_t Row::Integer(size_t column) const {
  return static_cast<int32_t>(std::clamp<int64_t>(Number(column), INT32_MIN, INT32_MAX));
}

}  // namespace Server
