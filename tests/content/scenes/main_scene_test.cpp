/*
 * Loads the main scene and counts the different classes of event dispatchers on its global object.
 */
#include <set>
#include <typeindex>

#include <gtest/gtest.h>

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/global_components_accessor.h"

namespace Game {
namespace {

TEST(MainScene, ServesEveryEventFamily) {
  Engine::Scenes::Load("Main");
  const Engine::GameObject& global = *Engine::Scenes::FindTagged("GlobalComponents");
  std::set<std::type_index> families;
  for (const Event::IGlobalEventDispatcher* dispatcher : global.GetAll<Event::IGlobalEventDispatcher>()) {
    // The typeid of the object gives its actual class, so two dispatchers of one class count once.
    families.insert(typeid(*dispatcher));
  }
  EXPECT_EQ(families.size(), 23u);
}

}  // namespace
}  // namespace Game
