#pragma once

#include "engine/scene/game_object.h"

namespace Game {

// On the root of a character's visual: the places of its body to which things are attached. Any may be missing.
class VisualAnchorsComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Head, Pelvis, LeftFoot, RightFoot;
  Engine::Ref<Engine::GameObject> WeaponHand, OffHand;
  Engine::Ref<Engine::GameObject> MeshVisual;  // where impacts show
  Engine::Ref<Engine::GameObject> CameraBone, FlashlightBone;
};

}  // namespace Game
