#pragma once

#include "engine/render/post/post_volume.h"
#include "game/data/meta_data_manager_component.h"

namespace Game {

// For scenes that set their outlines up themselves: where the effect goes, and where its colours stand.
// Waiting: for level designers.
class OutlineManager final : public Engine::Component {
 public:
  static Engine::PostVolume& Volume() { return Engine::PostVolume::FindOrCreate(); }
  static const MetaDataManagerComponent& Meta() { return MetaData(); }
};

// Marks an object as one that may be outlined.
// Waiting: for level designers.
class OutlineComponent final : public Engine::Component {};

}  // namespace Game
