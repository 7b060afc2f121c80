#pragma once

#include "engine/base/curve.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "engine/scene/game_object.h"

namespace Game {

class MapPlayerComponent;
class WorldCameraComponent;
class WorldMapComponent;

enum class EncounterFilterMode { None, FilterIn, FilterOut };

// Something on the globe that knows whether the avatar is near, and fades as it sinks behind the horizon.
class VisibilityRadiusComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::SpriteRenderer> spriteRenderer;  // the pin, which is shown even out of range
  Engine::Color filterOutColor{};
  Engine::Curve bounceCurve = Engine::Curve::Linear();
  float FadeRange = 0.86f;  // the share of the way from the camera to the globe's centre at which it is gone

  Engine::Event<VisibilityRadiusComponent&> VisibilityChanged;  // it came into range, or left it
  Engine::Event<bool> onVisibleChanged;                         // with each SetVisible

  MapPlayerComponent* Player() const { return player_.Get(); }
  void SetPlayer(MapPlayerComponent* player);
  WorldMapComponent* WorldMap() const;  // the avatar's
  bool Visible() const { return visible_; }
  void SetVisible(bool visible);
  bool IsInRange() const { return isInRange_.value_or(false); }
  float CurrentAlpha() const { return currentAlpha_; }

  virtual bool VisibilityCheck() const { return true; }
  virtual bool UseOutOfRangeEffect() const { return false; }
  virtual bool CanBeDisplayed() const { return true; }
  virtual void SetVisibility();  // the fade
  virtual void CheckRange();
  void Highlight(EncounterFilterMode mode);

 protected:
  void OnStarted() override { CheckRange(); }
  void OnFrame() override;
  virtual void Init() {}  // it has got its avatar
  bool TellAvatarWhetherNear();
  void ForgetSprites() { sprites_.reset(); }

  Engine::Color defaultColor_{0, 0, 0, 0};

 private:
  const std::vector<Engine::Ref<Engine::SpriteRenderer>>& Sprites();

  Engine::Ref<MapPlayerComponent> player_;
  std::optional<std::vector<Engine::Ref<Engine::SpriteRenderer>>> sprites_;
  std::optional<bool> isInRange_;
  bool visible_ = false;
  float currentAlpha_ = 0;
  std::optional<float> bounceProgress_;
};

// The base's marker, which no distance hides.
class MapHomebaseComponent final : public VisibilityRadiusComponent {
 public:
  bool VisibilityCheck() const override { return false; }
};

}  // namespace Game
