#pragma once

#include "game/homebase/placement/building_placement_component.h"

namespace Game {

// The screens' way to both bases. It hands each operation to the placement that has buildings of that kind, and tells
// the events of both. During a preview the other base takes no taps.
class BaseBuildingPlacement : public Engine::Component, public PlacementEvents, private Event::IBuildingEventHandler {
 public:
  Engine::Ref<HomebaseCameraComponent> homebaseCamera;
  // Found by the tags "Homebase" and "BaseDefense". What is meant for one that is missing is dropped.
  Engine::Ref<BuildingPlacementComponent> HomeBaseComponent, BaseDefenseComponent;

  Engine::Event<Engine::GameObject&, std::optional<BuildingUIArgs>> PreviewStarted;  // a move comes with its buttons
  Engine::Event<float, float, BuildingComponent&> OnBuildingTouchDown;

  void StartPreview(HomebaseItemData& buildingData);  // of a structure: the free-form mode
  void ConfirmPlacement(const HomebaseItemData& buildingData);
  void CancelPlacement(const BuildingComponent& building);
  void RotateBuilding(BuildingComponent& building);
  void RevealBuilding(const BuildingComponent& building);
  Engine::Task<> ReplaceBuilding(Building buildingInstance);

  bool IsFreeForm() const { return HomeBaseComponent && HomeBaseComponent->IsFreeForm(); }
  std::optional<FreeFormBuildingEventArgs> GetFreeFormData() const;
  void ChangeBuildingPreview(HomebaseItemData& buildingData);
  void OnFreeFormConfirm(bool confirm);  // cancels, whatever it is told

 private:
  void OnStarted() override;
  void BuildingEventHandler_OnUpgradeBuilding(Building building) override;

  void InitHomeBase();
  void InitBaseDefense();
  void PassOnEventsOf(BuildingPlacementComponent& placement);
  BuildingPlacementComponent* PlacementFor(const HomebaseItemData* data) const;
  BuildingPlacementComponent* PlacementUnlessStructure(const HomebaseItemData* data) const;
  void SwitchCollidersFor(const HomebaseItemData& previewed);
  void SwitchColliders(bool homebase, bool baseDefense);
  Engine::Task<> ShowUpgrade(Building building);
};

}  // namespace Game
