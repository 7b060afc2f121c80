#pragma once

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"

namespace Game {

// The game as players get it: scene "Main", with all tables and texts of content/ read.
class ShippedGame : public testing::Test {
 protected:
  ShippedGame() {
    Engine::Scenes::Load("Main");
    data_ = FindMetaData();
    for (int frame = 0; frame < 100 && !data_->IsInitialized; ++frame) Engine::FrameLoop::Step(0.02);
    if (!data_->IsInitialized) throw std::runtime_error("The data isn't ready after 100 frames");
  }

  MetaDataManagerComponent& Data() const { return *data_; }

 private:
  MetaDataManagerComponent* data_;
};

}  // namespace Game
