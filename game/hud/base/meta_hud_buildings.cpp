// The panels over the buildings: which there are, which is selected, and the placement.
#include "engine/async/waits.h"
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/outline.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/buildings/building_ui.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// Does nothing for a building without an object in the scene or without an outline. The colour is
// set only on selection, since a disabled outline needs none.
static void OutlineSelection(const BuildingUI& panel, bool isSelected) {
  const BuildingComponent* building = BuildingComponent::Of(panel.BuildingInstance().get());
  if (!building || !building->RootOutline) return;
  if (isSelected) building->RootOutline->SetOutlineColor({1, 0.77f, 0, 1});
  building->RootOutline->SetEnabled(isSelected);
}

void MetaHud::ListenToBuildings() {
  GlobalEventManager::AllEvents& events = GlobalEventManager::Events();
  // If the new building has no object in the scene, the null passed on makes LoadBuildingsUI go
  // through all of them.
  events.BuildingCreated.Subscribe(*this, WhileStacked,
                                   [this](Building made) { LoadBuildingsUI(BuildingComponent::Of(made.get())); });
  events.StartBuildingUpgrade.Subscribe(*this, WhileStacked, [this](Building building) {
    if (BuildingUI* panel = PanelOf(building.get())) panel->SetupUpdate(building);
  });
  events.ResourceCollectedFromScavenger.Subscribe(*this, WhileStacked, [this](Building building) {
    if (BuildingUI* panel = PanelOf(building.get())) panel->CollectNotificationItem->HideAlreadyCollected();
  });
  events.StartBuildingCreation.Subscribe<&MetaHud::OnStartBuildingCreation>(*this, WhileStacked);
  events.BuildingPlacementMode.Subscribe<&MetaHud::SetPlacementMode>(*this, WhileStacked);
  events.BuildingUpgradeTimerSkipped.Subscribe<&MetaHud::OnUpgradeTimerSkipped>(*this, WhileStacked);
  events.BuildingBuildTimerComplete.Subscribe<&MetaHud::RefreshUpgradeStates>(*this, WhileStacked);

  BaseBuildingPlacement* placement = FindBuildingPlacement();
  // The events above work without a placement; only those of the preview and of taps need one.
  if (!placement) return;
  placement->PreviewStarted.Subscribe<&MetaHud::OnPreviewStarted>(*this, WhileStacked);
  placement->BuildingSelected.Subscribe<&MetaHud::OnBuildingTapped>(*this, WhileStacked);
  // A preview that finds no room has no panel, which would end the mode.
  placement->PlacementCanceled.Subscribe(*this, WhileStacked, [this](bool) { SetPlacementMode(false); });
}

// Walls and floors have nothing to show. They get a panel when they are tapped or lifted.
void MetaHud::LoadBuildingsUI(BuildingComponent* building) {
  // During a placement the HUD has to stay hidden, even if a building is finished meanwhile.
  if (!previewMode_) ShowHideHUD(true);
  if (building) {
    GetOrAddBuildingUI(building);
    return;
  }
  for (const Building& owned : Profile().Homebase.Buildings) {
    if (KindOf(owned->Data()) != BuildingKind::Structure) GetOrAddBuildingUI(BuildingComponent::Of(owned.get()));
  }
}

BuildingUI* MetaHud::GetOrAddBuildingUI(BuildingComponent* building, std::optional<BuildingUIArgs> args) {
  // Empty entries go first, so the list doesn't grow with panels that no longer exist.
  std::erase_if(buildingUIList_, [](const auto& panel) { return !panel; });
  if (!building) return nullptr;
  // One building has one panel: asking again gives the same one and changes only its layout, if
  // arguments came along.
  if (BuildingUI* known = PanelOf(building->Instance().get())) {
    if (args) known->UpdateLayout(*args);
    return known;
  }
  Engine::GameObject& made = Engine::Instantiate(*BuildingUIPrefab, BuildNodeContainer.Get());
  made.Name += "_" + building->Instance()->ID();
  BuildingUI& panel = *buildingUIList_.emplace_back(made.Get<BuildingUI>());
  panel.Setup(*building, args);
  // A new panel must not appear over a placement or over another menu. ShowBuildingUI can show it
  // later.
  if (previewMode_ || Menus().Top() != this) panel.HideUI();
  return &panel;
}

// Compares the instances themselves, not their IDs, so the caller has to pass the very object that
// the panel was set up with.
BuildingUI* MetaHud::PanelOf(const HomebaseItemInstance* building) const {
  return Engine::FirstOrNone(buildingUIList_,
                             [&](const auto& each) { return each && each->BuildingInstance().get() == building; })
      .Get();
}

Engine::Component* MetaHud::BuildingUIOf(const HomebaseItemInstance& building) const {
  return PanelOf(&building);
}

// While the HUD is hidden, only the building that is being placed has a panel; below another menu none has.
void MetaHud::ShowBuildingUI(bool show) {
  const bool isOnTop = Menus().Top() == this;
  for (const Engine::Ref<BuildingUI>& panel : buildingUIList_) {
    if (!panel) continue;
    // With the HUD shown the argument decides. With it hidden the argument is ignored, so
    // ShowBuildingUI(true) doesn't bring back the other panels during a placement.
    const bool isSeen = isOnTop && (isHudShown_ ? show : panel->ReadyToMove());
    isSeen ? panel->ShowUI() : panel->HideUI();
  }
}

void MetaHud::OnBuildingTapped(BuildingComponent& building) {
  const Building instance = building.Instance();
  // A building still under construction can't be selected, nor can one be while another is being
  // placed.
  if (previewMode_ || instance->IsBuilding(ServerClock::GetServerTime())) return;
  BuildingUI* panel = GetOrAddBuildingUI(&building);
  // The first tap on a finished building reveals it and selects nothing.
  if (!instance->Revealed()) return panel->Btn_reveal_OnClick();

  Engine::Log::Information("BLD>> Building is revealed..");
  // A second tap on the selected building changes nothing, and collects nothing either.
  if (selectedBuildingUI_ == panel) return;
  deselectBuilding();
  if (panel->InventoryCollectNotification->ReadyToCollect()) {
    // When the queued items are collected, the tap is used up and nothing is selected. If that
    // fails, the building is selected all the same.
    if (panel->InventoryCollectNotification->tryCollectAllQueuedInventoryItem()) return;
  } else if (panel->CollectNotificationItem->ReadyToCollect()) {
    // Resources differ from the queued items above: the tap collects them and goes on to select
    // the building.
    panel->CollectNotificationItem->tryCollectAsync();
  } else {
    Engine::Log::Information("BLD>> Selecting the building!");
  }
  selectBuilding(*panel);
}

void MetaHud::selectBuilding(BuildingUI& panel) {
  // The old outline and options go before the field is overwritten, since deselectBuilding finds
  // the old panel through that field.
  deselectBuilding();
  selectedBuildingUI_ = panel;
  OutlineSelection(panel, true);
  // The panel gets a way to end the selection itself, so the field and the outline are cleared
  // with its options.
  panel.ShowBuildingOption([this] { deselectBuilding(); });
}

void MetaHud::deselectBuilding() {
  // The field is emptied before the panel is told. Should hiding the options lead back here, that
  // call finds nothing selected and returns.
  const Engine::Ref<BuildingUI> panel = std::exchange(selectedBuildingUI_, nullptr);
  if (!panel) return;
  panel->HideBuildingOption();
  OutlineSelection(*panel, false);
}

// The mode begins first: a preview that finds no room may end it inside the call.
void MetaHud::OnStartBuildingCreation(HomebaseItemData& data) {
  BaseBuildingPlacement* placement = FindBuildingPlacement();
  if (!placement) return;
  savedTycoonTopViewIsActiv_ = tycoonTopViewIsActiv_;
  GlobalEventManager::Events().BuildingPlacementMode.Raise(true);
  placement->StartPreview(data);
}

void MetaHud::OnPreviewStarted(Engine::GameObject& preview, std::optional<BuildingUIArgs> args) {
  BuildingUI* panel = GetOrAddBuildingUI(preview.Get<BuildingComponent>(), args);
  if (!panel) return;
  // The panel enters its placement before the HUD is hidden, because ShowBuildingUI then asks each
  // panel whether it is ready to move.
  panel->StartPlacement();
  SetPlacementMode(true);
  // Needed even after SetPlacementMode, which returns early when the creation has already begun
  // the mode, before this panel existed.
  ShowBuildingUI(false);
  // Only a preview that comes without layout arguments is brought into view.
  if (!args) MoreAsync::FireAndForgetTask(BringIntoView(preview));
}

// A new building appears beside the headquarters, wherever the player looks, and its buttons are the only ones left.
Engine::Task<> MetaHud::BringIntoView(Engine::Ref<Engine::GameObject> preview) {
  co_await Engine::EndOfFrame{};  // it gets its place after it is announced
  const Engine::Camera* camera = Engine::Camera::Main();
  // The preview can be gone after the wait, for example when the placement was cancelled in the
  // same frame.
  if (!preview || !camera) co_return;
  const HomebaseItemInstance& building = *preview->Get<BuildingComponent>()->Instance();
  if (KindOf(building.Data()) == BuildingKind::Defense) co_return;  // the placement leads there by itself
  constexpr float margin = 0.2f;
  const Engine::Vector3 seen = camera->WorldToViewport(preview->Transform.Position());
  // A positive z means in front of the camera. The margin keeps a fifth of the screen free on each
  // side: at x = 0.9 the smallest distance is 0.1, so the camera moves; at x = y = 0.5 it is 0.5
  // and the camera stays.
  const bool isInView = seen.z > 0 && std::min({seen.x, seen.y, 1 - seen.x, 1 - seen.y}) > margin;
  if (!isInView) UIManager->HomebaseWorldManagerComponent()->MoveToBuilding(building);
}

void MetaHud::SetPlacementMode(bool isPlacing) {
  // Several events can report the same start or end, so only a real change goes further.
  if (std::exchange(previewMode_, isPlacing) == isPlacing) return;
  // The options of a selected building would otherwise stay open beside the buttons of the
  // placement.
  if (isPlacing) deselectBuilding();
  // The menu that has begun or ended it may still be sliding out.
  Menus().Top() == this ? ShowHideHUD(!isPlacing) : ShowHudAtOnce(!isPlacing);
  FreezeVisibility = isPlacing;
  if (isPlacing || tycoonTopViewIsActiv_) return ToggleToManageBase();
  if (!savedTycoonTopViewIsActiv_) ToggleToExploreBase();
}

void MetaHud::OnUpgradeTimerSkipped(const Building& building) {
  BuildingUI* panel = PanelOf(building.get());
  if (!panel) return;
  panel->SetupUpdate(building);
  BuildingComponent* object = BuildingComponent::Of(building.get());
  if (object && object->IsInAction()) object->PlayReadyUpgradeVFX();
  // A skipped timer has the same effect on the other panels as one that ran out, so both end in
  // this method.
  RefreshUpgradeStates(building);
}

void MetaHud::RefreshUpgradeStates(const Building& finished) {
  // Only a finished headquarters changes what the other panels show about their upgrades; for
  // other buildings the loop is spared.
  if (!IsCategory(CategoryRoles().HQ(), finished->SubCategory())) return;
  for (const Engine::Ref<BuildingUI>& panel : buildingUIList_) {
    if (panel) panel->RefreshUpgradeState();
  }
}

}  // namespace Game
