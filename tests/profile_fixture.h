#pragma once

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/item_factory_manager.h"
#include "game/loading/task_manager_component.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// A new player with the shipped tables and no backend client. Profile() is the profile, and the server's clock stands
// at noon of New Year's Day until the test moves it.
class ProfileFixture : public testing::Test {
 public:
  // Steps frames until the task has ended, and answers its result.
  template <class T>
  static T Await(Engine::Task<T> task) {
    for (int frame = 0; frame < 1000 && !task.IsCompleted(); ++frame) Engine::FrameLoop::Step(0.02);
    if (!task.IsCompleted()) throw std::runtime_error("The task doesn't end");
    return task.Result();
  }

  static void PassSeconds(double seconds);  // on the server's clock, without a frame

 protected:
  ProfileFixture();

  // Saves, and puts another profile in this one's place, which loads the file. The tables and the clock stay.
  void SaveAndReload();
  void Reload();  // the same without saving

  static MetaDataManagerComponent& Data() { return *FindMetaData(); }
  // A stack that lies nowhere. Throws for an unknown item.
  static std::shared_ptr<UsableItemInstance> MakeItem(const std::string& id, int quantity = 1);

  Engine::Ref<Engine::GameObject> global_;
};

}  // namespace Game
