#pragma once

#include <map>

#include "engine/base/subscriptions.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/enumerations/rarity.h"
#include "game/profile/map/map_screens.h"
#include "game/worldmap/visibility_radius_component.h"

namespace Game {

class EncounterParticleState;

// The marker of an encounter: a plain pin, until the visual that the encounter's row names has been loaded. That has
// two sprites (its pin, then the background for the rarity), an EncounterParticleState and an animator.
class EncounterComponent final : public VisibilityRadiusComponent, public IEncounterMarker {
 public:
  using Backgrounds = std::map<Rarity, std::shared_ptr<Engine::Sprite>>;

  Engine::Ref<Engine::GameObject> DefaultVisual;
  Engine::Ref<Engine::GameObject> SelectedPrefab;  // shown while it is selected
  Backgrounds RarityBackgrounds, EventBackgrounds;

  const Encounter& Instance() const { return instance_; }
  void SetInstance(Encounter encounter) override;
  void OnUIInit();  // tells of its encounter again, for screens that came later

  bool IsSelected() const { return isSelected_; }
  void PlaySelectedVFX();
  void StopSelectedVFX();
  void CompleteEncounterSequence();  // as soon as it has its visual; then it destroys itself
  void EffectorState();              // it reveals land only in a region that isn't unlocked

  bool UseOutOfRangeEffect() const override;
  bool CanBeDisplayed() const override;
  void SetVisibility() override;
  void CheckRange() override;  // it is shown at any distance

 private:
  void OnCreated() override;
  void OnEnabled() override { Init(); }
  void OnDisabled() override;
  void OnDestroyed() override;
  void Init() override;
  void OnCameraMove();
  void OnEncounterFiltered(EQuestCategory category, bool filterActive);
  bool IsSoughtIn(EQuestCategory filter) const;  // by a quest of that category, or an event
  void HighlightFigure(EncounterFilterMode mode);

  Engine::Task<> UpdateVisual();
  void DressVisual();
  std::shared_ptr<Engine::Sprite> GetBackgroundFromRarity() const;
  void Trigger(const char* name);

  Encounter instance_;
  Engine::Ref<Engine::GameObject> loadedVisual_;
  Engine::Ref<EncounterParticleState> particleState_;
  Engine::Subscriptions cameraListeners_;
  bool isSelected_ = false;
  bool isCompleting_ = false;
};

}  // namespace Game
