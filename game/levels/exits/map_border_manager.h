#pragma once

#include <memory>
#include <vector>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/profile/map/map_enumerations.h"

namespace Engine {
class Template;
}

namespace Game {

class TeleportBox;

struct Border {
  std::shared_ptr<const Engine::Template> prefab;  // with a TeleportBox
  Engine::Ref<Engine::GameObject> spawner;         // where it goes; may be none
  Engine::Vector3 size{1, 1, 1};
};

// Makes the boxes by which a level is left, and keeps the others shut while the player stands in one.
class MapBorderManager : public Engine::Component {
 public:
  std::vector<Border> Borders;
  bool NeedBorder = true;
  Game::TypeOfScreen TypeOfScreen = Game::TypeOfScreen::Normal;

  Engine::Event<> onInitEnd;
  bool initOver() const { return initOver_; }

  void DisableBorders();
  void EnableBorders();

 private:
  void OnStarted() override;
  void AddBox(const Border& border);
  void OnStartExit(TeleportBox& entered);
  void OnCancelExit(TeleportBox& left);
  void OnTeleportBox_ComeBackToWorld();

  std::vector<Engine::Ref<TeleportBox>> teleportBoxes_;
  bool initOver_ = false;
};

}  // namespace Game
