#pragma once

#include "engine/scene/game_object.h"

namespace Game {

class RopeManager;

// Where a rope can be tied.
class AnchorComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Icons;  // shown until then
  Engine::Ref<Engine::GameObject> Bone;   // the rope hangs below it
  Engine::Ref<RopeManager> manager;

  bool isRopeDeployed() const { return ropeDeployed_; }
  void SetIsRopeDeployed(bool deployed);  // the icon goes in either case
  void DestroyIcon();
  bool IsWaitingForRope() const;  // it has a manager, whose rope isn't deployed

 private:
  bool ropeDeployed_ = false;
};

}  // namespace Game
