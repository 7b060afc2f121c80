#pragma once

#include <vector>

#include "engine/base/subscriptions.h"
#include "engine/scene/component.h"

namespace Engine {
class Light;
class Renderer;
}  // namespace Engine

namespace Game {

struct LightingData;
enum class QualityLevel : int32_t;

// A player's headlight or a lamp in the scene, which shines when the lighting profile says so. It switches the
// renderers below it and its light; one without renderers never changes.
class FlashLightComponent final : public Engine::Component {
 public:
  bool StayOff = false;
  Engine::Ref<Engine::Light> lightComponent;  // unless it is set, the first below

  bool IsPlayer() const;
  void Follow(const LightingData& profile);
  void TurnOn();
  void TurnOff();
  void Flicker();  // and ends lit; not on a dead player
  void QualityChanged(QualityLevel level);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  Engine::Routine FlickerOn();
  void Switch(bool isOn);

  std::vector<Engine::Ref<Engine::Renderer>> renderers_;
  Engine::Subscriptions listeners_;
};

}  // namespace Game
