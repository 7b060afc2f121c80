/*
 * Builds steps, and changed copies of them that leave the original as it was.
 */
#include "game/tutorial/guide/step.h"

#include "engine/base/text.h"

namespace Game {

Step Step::Go(std::string_view verb, std::string_view what, const Waypoint& at) {
  // Without a what, the deed is the bare verb with no space after it, as deeds are looked up by
  // their text.
  return {.Is = Case::Go, .Deed = what.empty() ? std::string(verb) : Engine::Format("{0} {1}", verb, what), .At = at};
}

Step Step::Wait(std::string_view what, const Waypoint& at, Engine::DateTime until, bool isCountedDown) {
  return {.Is = Case::Wait,
          .Deed = Engine::Format("await {0}", what),
          .At = at,
          .Until = until,
          .IsCountedDown = isCountedDown};
}

Step Step::InRow(const std::string& row) const {
  Step listed = *this;
  listed.Row = row;
  return listed;
}

Step Step::Because(const std::string& reason) const {
  Step explained = *this;
  // Only a step to be done takes a reason; a wait comes back unchanged.
  if (IsToDo() && Reason.empty()) explained.Reason = reason;
  return explained;
}

}  // namespace Game
