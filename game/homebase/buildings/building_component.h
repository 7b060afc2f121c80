#pragma once

#include <memory>
#include <vector>

#include "engine/scene/scene.h"
#include "game/characters/structures/tower_building.h"
#include "game/core/owned_things.h"
#include "game/homebase/buildings/effect_sequence.h"
#include "game/profile/buildings/homebase_item_instance.h"

namespace Engine {
class Animator;
class GraphOwner;
class Outline;
}  // namespace Engine

namespace Game {

class UIPlacementComponent;

// On the root of a building's object: shows one building of the base with its models and effects. It decides nothing;
// the placement, the building itself and the screens drive it. Whatever isn't set is left out.
class BuildingComponent : public Engine::Component, public IBuildingVisuals, public ITowerBuilding {
 public:
  using Template = std::shared_ptr<const Engine::Template>;

  // Models
  Engine::Ref<Engine::GameObject> BuildingVisual;
  Engine::Ref<Engine::GameObject> BuildingConstruction;                          // else the child "Construction"
  Engine::Ref<Engine::GameObject> BuildingVisualAnimated, BuildingStaticVisual;  // while it stands; while it is lifted
  Engine::Ref<Engine::Animator> AnimatorBulding;  // hears "toLift", "toLand", "toRotate", "toReveal" and "builderId"
  // Hears "State01" (idle), "State02" (at work) and "State03" (ready); of what produces by itself, "State04" (nothing
  // to collect) and "State05" (ready).
  Engine::Ref<Engine::GraphOwner> fsmOwner;

  // While it is placed or moved
  Engine::Ref<Engine::Outline> outline;
  Engine::Ref<Engine::Outline> RootOutline;  // tells by its colour whether the place will do
  Engine::Ref<Engine::GameObject> arrowsEditMode, VFXMovingStation;

  // Effects of its states, below InUseGameObject
  Engine::Ref<Engine::GameObject> InUseGameObject;
  Template VFX_UpgradeStart, VFX_BuildingUpgrade, VFX_UpgradeReady, VFX_UpgradeReveal;
  Template VFX_InUseStart, VFX_BuildingInUse, VFX_InUseReady, VFX_InUseReveal;
  // Effects that are made anew each time, outlive the building and must destroy themselves
  Template RevealVFX, DestroyVFX;

  // A wall runs along its z axis, and has a pillar at the end that lies behind.
  Template WallPillarPrefab;
  Engine::Ref<Engine::GameObject> ParentPillar;  // below the wall, so that it turns with it
  float PillarDistance = 2.5f;                   // from the wall's middle

  static BuildingComponent* Of(const HomebaseItemInstance* building);  // none while that has no object
  const Building& Instance() const { return instance_; }
  void SetInstance(Building instance) { instance_ = std::move(instance); }
  void AssignInstance(Building buildingToCreate);  // links both ways
  HomebaseItemData* Data() const { return instance_ ? instance_->Data() : nullptr; }
  HomebaseItemInstance::UpgradesListsData GetCurrentUpgradesData() const;

  UIPlacementComponent* AnchorPoints() const { return anchorPoints_.Get(); }
  void SetAnchorPoints(UIPlacementComponent* anchorPoints);
  Engine::GameObject* TopUIPlacement() const;
  Engine::GameObject* BottomUIPlacement() const;

  void SwitchToConstructionVisual();
  void SwitchToBuildingVisual(bool revealVFX);
  void ShowOutline(bool show);
  void PlayEditModeVFX() { ShowEditMode(true); }
  void StopEditModeVFX() { ShowEditMode(false); }
  void Animate(const char* trigger);
  void SendState(const char* state);  // to its graph
  void SetAnimationId();
  void ChangeBuildingVisual(bool staticVisual);
  void Lift();
  void Land();
  void TurnModels(int degrees);  // the finished one and the site; without a model, the whole object

  void StartBuildingUpgradeVFX();
  void PlayReadyUpgradeVFX();
  void PlayRevealVFX(bool onlyUpgradeVFX, bool upgradeVFX);

  void StartBuildingInActionVFX() override;
  void PlayReadyVFX() override;
  void PlayRevealInUseVFX() override;
  void PlayDestroyVFX();
  bool IsInAction() const { return isInAction_; }

  void AddPillar();
  bool HasPillar() const { return !wallPillars_.empty(); }
  Engine::Vector3 GetPillarPosition(int orientation) const;

 private:
  void OnCreated() override;
  void OnStarted() override { PrepareConstructionVisual(); }
  void OnDestroyed() override;

  void PrepareConstructionVisual();
  void ShowEditMode(bool show);
  Engine::Task<> GoOverToLoop(EffectSequence* sequence);

  Building instance_;
  Engine::Ref<UIPlacementComponent> anchorPoints_;
  std::vector<Engine::Ref<Engine::GameObject>> wallPillars_;
  EffectSequence upgradeEffects_{InUseGameObject, VFX_UpgradeStart, VFX_BuildingUpgrade, VFX_UpgradeReady,
                                 VFX_UpgradeReveal};
  EffectSequence inUseEffects_{InUseGameObject, VFX_InUseStart, VFX_BuildingInUse, VFX_InUseReady, VFX_InUseReveal};
  bool isInAction_ = false;
};

}  // namespace Game
