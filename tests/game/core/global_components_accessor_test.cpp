#include "game/core/global_components_accessor.h"

#include <gtest/gtest.h>

namespace Game {
namespace {

struct Service : Engine::Component {};

Engine::GameObject& AddTagged() {
  Engine::GameObject& object = Engine::Scenes::Active().Add("Globals");
  object.Tag = "GlobalComponents";
  return object;
}

TEST(GlobalComponentsAccessor, FindsServicesWhereverTheyComeAlive) {
  const auto find = [] { return GlobalComponentsAccessor::GetGlobalComponent<Service>(); };
  EXPECT_EQ(find(), nullptr);

  Engine::GameObject& globals = AddTagged();
  Engine::GameObject& below = globals.AddChild("Services").AddChild("Deeper");
  Service& deep = below.Add<Service>();
  EXPECT_EQ(find(), &deep);
  below.SetActive(false);
  EXPECT_EQ(find(), nullptr);
  below.SetActive(true);
  Service& near = globals.Add<Service>();
  EXPECT_EQ(find(), &near);

  Engine::DestroyNow(globals);
  EXPECT_EQ(find(), nullptr);
  Service& again = AddTagged().Add<Service>();
  EXPECT_EQ(find(), &again);
}

}  // namespace
}  // namespace Game
