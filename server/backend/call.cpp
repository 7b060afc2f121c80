/*
 * Refuses a name that is empty or longer than longestName, counted in bytes and not in letters.
 */
#include "server/backend/call.h"

#include "engine/base/text.h"

namespace Server {

void CheckName(const std::string& name, std::string_view what) {
  if (!name.empty() && name.size() <= longestName) return;
  throw Refusal(ErrorCode::InvalidRequest, Engine::Format("{0} must have 1 to {1} bytes.", what, longestName));
}

}  // namespace Server
