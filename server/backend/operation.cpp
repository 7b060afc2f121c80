/*
 * Finds the operation for a request's name and runs it once the caller's access is checked.
 * Operation objects enter themselves into one shared map when they are constructed, and Named
 * looks them up there.
 */
#include "server/backend/operation.h"

#include <map>

namespace Server {

// The map is made at first use, because static operations in other files may register before this
// file's own statics exist.
static std::map<std::string_view, const Operation*>& AllOperations() {
  static std::map<std::string_view, const Operation*> operations;
  return operations;
}

void CheckAccess(const Call& call, Access access) {
  // Relies on the order of the enum: Testers stands above Players and so needs the game's login
  // too.
  if (access >= Access::Players && call.Title != call.Documents.GameTitle) {
    throw Refusal(ErrorCode::NotAuthenticated, "This needs a login to the game.");
  }
  if (access == Access::Testers && !call.Documents.AllowsCheats) {
    throw Refusal(ErrorCode::NotAllowed, "This is for testers, and cheats are off.");
  }
}

const Operation& Operation::Named(const std::string& name) {
  const auto found = AllOperations().find(name);
  if (found == AllOperations().end()) throw Refusal(ErrorCode::UnknownOperation, "There is no such operation.");
  return *found->second;
}

Engine::Wire::Bytes Operation::CarryOut(Call& call, Engine::Wire::ByteSpan request) const {
  CheckAccess(call, access_);
  return carryOut_(call, request);
}

void Operation::Register(std::string_view name) const {
  AllOperations()[name] = this;
}

}  // namespace Server
