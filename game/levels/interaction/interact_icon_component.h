#pragma once

#include <optional>

#include "engine/scene/game_object.h"
#include "game/data/enumerations/target_class.h"

namespace Engine {
struct Sprite;
class SpriteRenderer;
}  // namespace Engine

namespace Game {

class PlayerComponent;
class TargetableComponent;

// How the targets of some classes are shown.
struct Icon {
  TargetClass targetClass = TargetClass::None;
  std::shared_ptr<Engine::Sprite> Image{};
  std::shared_ptr<Engine::Sprite> ImageNoAccess{};
  std::string SpeechTag{};  // the gameplay event by which the player says what he lacks
};

// The sign over a thing that the player can use. It gets a marker while he lacks the tool or the consumable for it.
class InteractIconComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::SpriteRenderer> Icon;
  Engine::Ref<Engine::GameObject> NoAccess;
  std::vector<Game::Icon> icons;  // the last one that matches counts, but that of a rope spot at once

  void Init(PlayerComponent& player, TargetableComponent& target);
  PlayerComponent* Player() const { return player_.Get(); }
  void UpdateIcon();
  void CalculationForNoAccess();
  bool ShowsNoAccess() const { return NoAccess && NoAccess->IsActiveSelf(); }
  void DisplaySpeechBubble();

 private:
  std::optional<bool> LacksAccess() const;  // none where that can't be told

  Engine::Ref<PlayerComponent> player_;
  Engine::Ref<TargetableComponent> target_;
  TargetClass targetClass_ = TargetClass::None;
  std::string speechTag_;
};

}  // namespace Game
