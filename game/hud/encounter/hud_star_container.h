#pragma once

#include <memory>
#include <vector>

#include "engine/animation/ease.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/pointer_event.h"
#include "engine/ui/graphics/image.h"

namespace Game {

class EncounterCompletion;

// A place for each star that the encounter has to give, filled from the left as goals are met.
class HUDStarContainer final : public Engine::Component, public Engine::IClickHandler {
 public:
  std::vector<Engine::Ref<Engine::Image>> StarList;
  Engine::EaseOrCurve bounceCurve = Engine::usualEase;
  float BounceAnimTime = 0.5f;
  std::shared_ptr<const Engine::Template> starVFXPrefab;

  void Init(std::shared_ptr<EncounterCompletion> completion);
  void DisplayCompletion();
  void BumpStar(int index);
  void PlayStarVFX(Engine::GameObject* parent) const;

 private:
  void OnFrame() override;
  void OnPointerClick(const Engine::PointerEvent&) override {}

  std::weak_ptr<EncounterCompletion> encounterCompletion_;  // it counts for as long as it lives
  int currentNbOfStar_ = 0;
};

}  // namespace Game
