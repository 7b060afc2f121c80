#pragma once

#include <memory>
#include <vector>

#include "engine/async/task.h"
#include "engine/base/date.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "game/core/component_part.h"

namespace Game {

// What the parts share: whether the profile differs from its file, when the next save is due, and that it has ended.
class ProfileChanges {
 public:
  bool ProfileChanged = true;
  Engine::DateTime NextSaveDate;  // by the device's clock
  Engine::Event<> ProfileEnded;

  // The next save comes within so many seconds: with 0 when it is due anyway, below 0 in the next physics step.
  void MarkProfileAsChanged(int maxInterval = 0);
};

// One subject of the player's profile: what the save file holds of it, and all that can be asked and done about it.
// It knows only parts that were made before it.
class ProfilePart : public ComponentPart {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;
  template <class T>
  using ByID = Engine::OrderedMap<std::string, T>;
  using Token = Engine::CancellationToken;

  explicit ProfilePart(ProfileChanges& changes);

 protected:
  // Whoever changes what is saved calls this.
  void MarkProfileAsChanged(int maxInterval = 0) { changes_.MarkProfileAsChanged(maxInterval); }

 private:
  ProfileChanges& changes_;
};

}  // namespace Game
