/*
 * Adds up the seconds that the player spends close to each marked object, and reports an object as
 * out of reach once its sum passes half a minute.
 */
#include "game/tutorial/guide/out_of_reach.h"

#include <algorithm>
#include <vector>

#include "engine/base/game_static.h"
#include "game/tutorial/guide/ways.h"

namespace Game::OutOfReach {

struct Attempt {
  Engine::Ref<const Engine::GameObject> Thing;
  double Seconds = 0;
};

static Engine::GameStatic<std::vector<Attempt>> attempts;

void NoteTimeBeside(const Engine::GameObject& marked, double seconds) {
  constexpr float beside = 5;  // metres
  const Engine::GameObject* himself = Ways::Himself();
  if (!himself || glm::distance(himself->Transform.Position(), marked.Transform.Position()) > beside) return;
  // Entries whose object is gone are dropped first, which keeps the list short.
  std::erase_if(*attempts, [](const Attempt& each) { return !each.Thing; });
  auto attempt = std::ranges::find(*attempts, &marked, [](const Attempt& each) { return each.Thing.Get(); });
  if (attempt == attempts->end()) attempt = attempts->insert(attempt, {marked});
  // Time adds up over separate visits: 20 seconds and later 15 make 35, more than the patience of
  // Has.
  attempt->Seconds += seconds;
}

bool Has(const Engine::GameObject& thing) {
  constexpr double patience = 30;
  return std::ranges::any_of(
      *attempts, [&thing](const Attempt& each) { return each.Thing.Get() == &thing && each.Seconds > patience; });
}

}  // namespace Game::OutOfReach
