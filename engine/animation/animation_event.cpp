/*
 * Keeps the functions that receive animation events by name and offers an event to each component
 * of an object; a receiver's function passes over components of another class.
 */
#include "engine/animation/animation_event.h"

#include <map>
#include <set>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/game_object.h"

namespace Engine {

static std::multimap<std::string, AnimationEvent::Call, std::less<>>& AnimationEventCalls() {
  // Made on first use, so receivers that register while statics are still being built find it
  // ready.
  static std::multimap<std::string, AnimationEvent::Call, std::less<>> calls;
  return calls;
}
static GameStatic<std::set<std::string>> unknownAnimationEvents;

void AnimationEvent::Register(std::string_view method, Call call) {
  AnimationEventCalls().emplace(method, call);
}

void AnimationEvent::SendTo(GameObject& object) const {
  const auto [first, end] = AnimationEventCalls().equal_range(Method);
  if (first == end && unknownAnimationEvents->insert(Method).second) {
    Log::Warning("No class receives the animation event {0}, which {1} sends.", Method, object);
  }
  const Ref<GameObject> lasting = object;
  for (auto call = first; call != end; ++call) {
    // Counted anew each time, as a receiver may add or remove components or destroy the object.
    for (size_t place = 0; lasting && place < object.Components().size(); ++place) {
      try {
        call->second(*object.Components()[place], Argument);
      } catch (...) {
        Log::Error("The animation event {0} failed on {1}: {2}", Method, object, CaughtErrorText());
      }
    }
  }
}

}  // namespace Engine
