/*
 * Starts a profile in a small scene that holds only the global components, and steps frames until
 * its start-up is over. Reloading replaces just the profile component, so it reads the storage
 * again while the other components live on. Both paths end by setting the server clock, which
 * keeps the time independent of how many frames loading took.
 */
#include "profile_fixture.h"

#include "content/scenes/event_dispatchers.h"
#include "game/profile/save/player_save.h"

namespace Game {

static const Engine::SceneContent profileAlone("Test/Profile", [](Engine::Scene& scene) {
  Engine::GameObject& global = scene.Add("Global");
  global.Tag = "GlobalComponents";
  AddEventDispatchers(global);
  global.Add<MetaDataManagerComponent>();
  global.Add<ItemFactoryManager>();
  global.Add<TaskManagerComponent>();
  global.Add<PlayerProfileComponent>();
});

// It gives up after 200 frames of 0.02 seconds, which is 4 seconds of game time, so that a stuck
// start-up fails instead of hanging.
static void StepUntilProfileIsThere(const TaskManagerComponent& tasks) {
  for (int frame = 0; frame < 200; ++frame) {
    Engine::FrameLoop::Step(0.02);
    if (tasks.IsLoaded() && tasks.Mode == TaskMode::idle) return;
  }
  throw std::runtime_error("The start-up doesn't end");
}

ProfileFixture::ProfileFixture() {
  const Engine::DateTime noon = Engine::DateOf(2026, 1, 1, 12);
  Engine::DeviceClock::Replace(noon);
  Engine::Scenes::Load("Test/Profile");
  global_ = Engine::Scenes::FindTagged("GlobalComponents");
  StepUntilProfileIsThere(*global_->Get<TaskManagerComponent>());
  ServerClock::SkipServerTime(noon);
}

void ProfileFixture::PassSeconds(double seconds) {
  ServerClock::SkipServerTime(ServerClock::GetServerTime() + Engine::TimeSpanFromSeconds(seconds));
}

void ProfileFixture::SaveAndReload() {
  if (!Profile().Save.SaveToStorage()) throw std::runtime_error("The profile wasn't saved");
  Reload();
}

void ProfileFixture::Reload() {
  const Engine::DateTime now = ServerClock::GetServerTime();
  // Without this the outgoing profile could save itself over files that a test has just put in
  // place.
  Profile().Save.SetAutoSave(false);
  Engine::Destroy(Profile());
  // A frame passes so that the old profile is gone before its successor is added.
  Engine::FrameLoop::Step(0.02);
  Engine::DeviceClock::Replace(now);
  global_->Add<PlayerProfileComponent>();
  StepUntilProfileIsThere(*global_->Get<TaskManagerComponent>());
  ServerClock::SkipServerTime(now);
}

// An unknown id throws here, where it can be named, before the factory gets a null row.
std::shared_ptr<UsableItemInstance> ProfileFixture::MakeItem(const std::string& id, int quantity) {
  UsableItemData* data = Data().GetItemByID(id);
  if (!data) throw std::invalid_argument("There is no item " + id);
  return Profile().Object().Get<ItemFactoryManager>()->CreateItemInstance(data, quantity);
}

}  // namespace Game
