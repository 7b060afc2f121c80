#pragma once

// The words that hang over the globe.
#include <memory>

#include "engine/base/subscriptions.h"
#include "engine/scene/component.h"
#include "game/core/owned_things.h"

namespace Engine {
class Animator;
class CanvasGroup;
class RectTransform;
class TextLabel;
}  // namespace Engine

namespace Game {

class EncounterComponent;
class MapRegionComponent;
class MapRegionInstance;
class RemainingTimeUI;
class UiBinderComponent;

// Name, level, time and visitors of an encounter, over its marker. It fades with that, and goes with it.
class MapEncounterUI final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> encounterName, encounterLvl, populationNumberTxt;
  Engine::Ref<Engine::GameObject> populationContainer;
  Engine::Ref<Engine::RectTransform> Plate;
  Engine::Ref<RemainingTimeUI> RemainingTime;
  Engine::Ref<Engine::Animator> MyAnimator;
  Engine::Ref<Engine::CanvasGroup> Group;
  Engine::Ref<Game::UiBinderComponent> UiBinderComponent;

  void Setup(Encounter encounter);  // one that has a marker
  const Encounter& EncounterInstance() const { return encounter_; }
  Game::EncounterComponent* EncounterComponent() const { return marker_.Get(); }

 private:
  void OnFrame() override;
  void ShowTimeLeft();
  void ShowPopulation() const;
  void OnVisibleChanged(bool visible);
  void EncounterInstance_FakePlayerCountUpdated(Game::EncounterInstance&);

  Encounter encounter_;
  Engine::Ref<Game::EncounterComponent> marker_;
  Engine::Subscriptions listeners_;
};

// Name and levels of a region that isn't the player's yet, and whether he can buy it.
class MapRegionUI final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> RegionNameTxt, UnlockLevel;
  Engine::Ref<Engine::GameObject> LockIcon, ArrowIcon;
  Engine::Ref<Engine::RectTransform> Plate;
  Engine::Ref<Engine::CanvasGroup> Group;
  Engine::Ref<Game::UiBinderComponent> UiBinderComponent;

  void Setup(std::shared_ptr<MapRegionInstance> region);  // one that lies on the globe
  MapRegionComponent* RegionComponent() const;

 private:
  void OnFrame() override;
  void MapRegionInstance_StateChanged(MapRegionInstance& region);

  std::shared_ptr<MapRegionInstance> region_;
};

}  // namespace Game
