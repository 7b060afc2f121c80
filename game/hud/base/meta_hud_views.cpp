// The base and the map, the view from above and the walk through the base.
#include "engine/animation/animator.h"
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/base/map_filters.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/base/meta_hud_collapse_menu.h"
#include "game/hud/base/region_info.h"
#include "game/hud/input/hud_input_manager.h"
#include "game/hud/vitals/vitals.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/regions/map_region_component.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void MetaHud::ListenToViews() {
  GlobalEventManager::Events().SwitchToHomebase.Subscribe<&MetaHud::ReturnHome>(*this, WhileStacked);
  if (UIManager->ChatInterface) {
    UIManager->ChatInterface->VisibilityChange.Subscribe(*this, WhileStacked,
                                                         [this](bool isVisible) { chatIsVisible_ = isVisible; });
  }

  // The way home and the chat are subscribed above this, so they work even without a world
  // manager.
  HomebaseWorldManagerComponent* world = FindWorldManager();
  if (!world) return;
  world->SwitchToWorldStart.Subscribe<&MetaHud::OnSwitchToWorldStart>(*this, WhileStacked);
  world->SwitchToBaseStart.Subscribe<&MetaHud::OnSwitchToBaseStart>(*this, WhileStacked);
  world->SwitchToBaseEnd.Subscribe<&MetaHud::OnSwitchToBaseEnd>(*this, WhileStacked);
  // The base is recorded as the view while the avatar still walks there, so that says nothing of what is seen.
  world->CameraViewChanged.Subscribe(*this, WhileStacked, [this](CameraViewMode view) {
    if (view == CameraViewMode::worldMap) ArriveOnMap();
  });
  mapFiltersToggleGroup->OnFilterChange.Subscribe(*this, WhileStacked, [world](EQuestCategory category, bool on) {
    // The map is asked for at each change instead of being kept, since it may not exist when the
    // listeners are set up.
    if (WorldMapComponent* map = world->WorldMapComponent()) map->FilterQuestEncounters(category, on);
  });
}

void MetaHud::FoldMenu() const {
  // The call below is a toggle, so without this test a closed menu would open.
  if (metaHudCollapseMenu->IsOpen()) metaHudCollapseMenu->TriggerOpenCloseCollapseMenu();
}

void MetaHud::OpenWorldMap() {
  FoldMenu();  // the map's panel goes there
  Profile().Routes.OpenWorldMap();
}

void MetaHud::BackToBase() {
  // An encounter that is loading must not be interrupted by a switch of the view.
  if (IsLoadingEncounter || !FindWorldManager()) return;
  MoreAsync::FireAndForgetTask(FindWorldManager()->SwitchToHomebase(/*switchCamera=*/false));
}

void MetaHud::ReturnHome() {
  // The switch runs on by itself, so the panels of the map are closed without waiting for the
  // arrival.
  BackToBase();
  CloseMapPanels();
  if (UIManager->waterBar) UIManager->waterBar->Setup(0, 1, /*instantFill=*/true);
  if (UIManager->MapUIManager) UIManager->MapUIManager->HideWaterIndicator();
}

void MetaHud::CloseMapPanels() {
  // Pops only when one of the map's two panels is on top, but then everything above the HUD goes.
  // With any other menu on top the stack stays as it is.
  if (Menus().IsTopKey(MenuAddresses::MapExploreMenu) || Menus().IsTopKey(MenuAddresses::MapUnlockMenu)) {
    Menus().PopAllAbove(Engine::Ref<Menu>(this));
  }
}

void MetaHud::ShowControlsOfView(bool isMap) {
  ShowPart(BaseControls, !isMap);
  ShowPart(BuildNodeContainer, !isMap);
  ShowPart(MapControls, isMap);
}

// Each switch calls this twice, at its start and at its end. The start blocks input and fades the
// vitals out, the end undoes both; a start without its end would leave the input blocked.
void MetaHud::PlaySwitch(const char* state, bool isOver) {
  constexpr float vitalsFadeSeconds = 0.5f;
  ShowPart(UIManager->TopInputBlocker, !isOver);
  if (AnimatorComponent) AnimatorComponent->Play(state);
  Vitals* vitals = FindPlayerVitals();
  if (vitals) isOver ? vitals->FadeIn(vitalsFadeSeconds) : vitals->FadeOut(vitalsFadeSeconds);
}

void MetaHud::OnSwitchToWorldStart() {
  // On the map the building's panel is hidden, so its selection must not last.
  deselectBuilding();
  // A quest may lead to the map in the middle of a placement, whose buttons would stay behind.
  if (BaseBuildingPlacement* placement = previewMode_ ? FindBuildingPlacement() : nullptr) {
    // Either of the two may hold the preview, so both are told to cancel.
    for (const auto& base : {placement->HomeBaseComponent, placement->BaseDefenseComponent}) {
      if (base) base->CancelPlacement();
    }
  }
  mapFiltersToggleGroup->UnSelectAll();
  PlaySwitch("SwitchToMapStart", /*isOver=*/false);
}

void MetaHud::ArriveOnMap() {
  ShowControlsOfView(/*isMap=*/true);
  PlaySwitch("SwitchToMapEnd", /*isOver=*/true);
  if (UIManager->waterBar) UIManager->waterBar->Setup(0, 1, /*instantFill=*/true);
  if (UIManager->MapUIManager) UIManager->MapUIManager->ShowMap();
  ShowPart(regionInfo, true);

  WorldMapComponent* map = FindWorldManager() ? FindWorldManager()->WorldMapComponent() : nullptr;
  if (!map) return;
  // This runs at each arrival. Without ending the old listeners, a second visit would handle each
  // region update twice.
  mapListeners_.End();
  const auto nameRegion = [this](MapRegionComponent& region) { regionInfo->Setup(region.Instance()); };
  map->RegionUpdated.Subscribe(*this, mapListeners_, nameRegion);
  // The map tells of one only when its camera has moved. Until then that looks at the avatar.
  MapRegionComponent* region = map->CurrentRegion ? map->CurrentRegion.Get() : map->MapPlayer().CurrentRegion.Get();
  if (!region) region = map->FindRegion(Profile().Map.HomeBaseRegionID);
  if (region) nameRegion(*region);
  if (WorldCameraComponent* camera = map->WorldCamera()) {
    // From the bird's view the panel of a single region is hidden, and it returns when that view
    // ends.
    camera->OnBirdViewActive.Subscribe(*this, mapListeners_, [this](bool isOn) { ShowPart(regionInfo, !isOn); });
  }
}

void MetaHud::OnSwitchToBaseStart() {
  CloseMapPanels();  // that of a region can be opened during the walk home
  PlaySwitch("SwitchToBaseStart", /*isOver=*/false);
  if (UIManager->waterBar) UIManager->waterBar->Setup(0, 1, /*instantFill=*/true);
  if (UIManager->MapUIManager) UIManager->MapUIManager->HideMap();
}

void MetaHud::OnSwitchToBaseEnd() {
  // The controls of the base return before the input is released by the end of the switch.
  ShowControlsOfView(/*isMap=*/false);
  PlaySwitch("SwitchToBaseEnd", /*isOver=*/true);
  FindLocalCharacter();
  RedirectionManager::ApplyMetaIdleRedirection();
}

void MetaHud::FindLocalCharacter() {
  // Each return to the base searches anew, so the listeners to the former avatar end and it counts
  // as missing until one is found.
  characterListeners_.End();
  localPlayerIsAvailable_ = false;
  const auto spawners = Engine::Scenes::FindAll<PlayerPartySpawnerComponent>(Engine::GameObject::Which::All);
  PlayerPartySpawnerComponent* home = Engine::FirstOrNone(spawners, &PlayerPartySpawnerComponent::isHomebase);
  // With the avatar still marked as missing, RefreshWalking hides the joystick and the button that
  // changes the view.
  if (!home) return Engine::Log::Error("MetaHUD: Player party spawner not present so Explore base is disable");
  playerSpawner_ = home;
  // An avatar that already exists is taken at once, since its event may have passed. Otherwise the
  // spawner tells when it is there.
  if (playerSpawner_->LocalPlayer()) return OnMCInstantiated(playerSpawner_->LocalPlayer()->Get<CharacterComponent>());
  playerSpawner_->OnMCInstantiated.Subscribe<&MetaHud::OnMCInstantiated>(*this, characterListeners_);
}

void MetaHud::OnMCInstantiated(CharacterComponent* character) {
  // Ends the wait for the spawner too, so the avatar is set up once for each search.
  characterListeners_.End();
  localPlayerIsAvailable_ = true;
  if (Vitals* vitals = FindPlayerVitals()) {
    character->Health()->HealthChangedEvent.Subscribe(*this, characterListeners_,
                                                      [vitals](HealthComponent&, const HealthChangedEventArgs& change) {
                                                        vitals->UpdateHealthbar(change.MaxChanged);
                                                      });
    character->Health()->TellProfileMaximum();
    // The event tells only of later changes, so the bar is brought up to date here by hand.
    vitals->UpdateHealthbar(/*maxChanged=*/true);
  }
  mcInputManager_ = character->Object().Get<HUDInputManager>();
  // Without an input manager the avatar still counts as available, but drags of the joystick are
  // dropped.
  if (!mcInputManager_) return;
  mcInputManager_->joystickEvent.Subscribe(*this, characterListeners_, [this](Engine::Vector2) {
    UIManager->UpdateBtnPressed(HUDActionType::JoystickMoved);
  });
}

void MetaHud::OnJoystickDrag(Engine::Vector2 direction) {
  if (!mcInputManager_) return;
  // Scheme 1 is used while the handle is pushed aside and scheme 0 when it is back in the middle.
  if (JoystickHandleColorScheme) JoystickHandleColorScheme->ApplyColorScheme(direction != Engine::Vector2(0) ? 1 : 0);
  mcInputManager_->UpdateJoystick(direction);
}

// Takes the camera's state as the truth and adapts the controls to it, so it can be called at any
// time, also when nothing has changed.
void MetaHud::RefreshWalking() {
  const HomebaseComponent* base = FindHomebase();
  const bool isFromAbove = base && base->TycoonCameraActive;
  // Label and icon are written only on a change. As the field begins as false, the button must
  // start out with the look it has while walking. Seen from above it gets ExploreIcon, and
  // pressing it leads to the walk.
  if (std::exchange(tycoonTopViewIsActiv_, isFromAbove) != isFromAbove) {
    WritePart(btn_manage_explore_base->ButtonLabel,
              LocalizationManager::Localize(isFromAbove ? "UI_HUD_Live" : "UI_HUD_Base"));
    btn_manage_explore_base->Icon->Sprite = isFromAbove ? ExploreIcon : ManageIcon;
  }
  ShowPart(btn_manage_explore_base_Container, localPlayerIsAvailable_);
  // Three conditions at once: with an avatar but an open chat, or seen from above, there is no
  // joystick.
  ShowPart(JoystickTopContainer, localPlayerIsAvailable_ && !chatIsVisible_ && !isFromAbove);
}

void MetaHud::ToggleExploreManageBase() {
  // Decides by what the controls show, so a press does what the label promises.
  tycoonTopViewIsActiv_ ? ToggleToExploreBase() : ToggleToManageBase();
}

void MetaHud::ToggleToExploreBase() {
  HomebaseComponent* base = FindHomebase();
  // The camera is switched only if it isn't there yet, but the controls are refreshed in either
  // case, which also corrects them after a change made elsewhere.
  if (base && base->TycoonCameraActive) base->ActivateCharacterCamera();
  RefreshWalking();
}

void MetaHud::ToggleToManageBase() {
  HomebaseComponent* base = FindHomebase();
  if (base && !base->TycoonCameraActive) base->ActivateTycoonCamera();
  // Refreshing right after the switch keeps the field current for callers that read it next.
  RefreshWalking();
}

}  // namespace Game
