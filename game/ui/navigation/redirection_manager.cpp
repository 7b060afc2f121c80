/*
 * Splits one text at "_" into a target and arguments. A target that names a menu is pushed on the
 * menu stack; other targets are places, which are shown on the map, travelled to or started as an
 * encounter. What the map has to finish goes into the shared pending strings first. The map's UI
 * then handles them at once if the world view is showing; otherwise they stay there while the view
 * changes. The two position look-ups compare against the same strings, so these must be set before
 * they are called.
 */
#include "game/ui/navigation/redirection_manager.h"

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/loading/loading_scene.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {
namespace {

Engine::GameStatic<PendingRedirections> pendingRedirections;

// It is no menu of the stack, but a scene of its own, which takes the place of the base until the player has a name.
Engine::Task<> GoAndChooseName() {
  LoadingScene& scenes = SceneLoader();
  // Without this exit a failed load would fall through the loop and load the base again.
  if (!co_await scenes.LoadEnterCharacterNameScene()) co_return;
  while (scenes.IsEnterCharacterNameSceneLoaded()) co_await Engine::NextFrame{};
  co_await scenes.LoadHomeBase(/*force=*/false);
}

class Redirection {
 public:
  Redirection(UIManager& hub, const std::string& text);
  void Follow();

 private:
  void OpenMenu();
  void PushOrHandOver(MenuArgument param) const;
  void OpenUpgradeMenu() const;
  template <class Param>
  void OpenMenuOfBuilding() const;
  Building NamedBuilding() const;

  void GoToPlace();
  void ShowOnMap(std::string& pending) const;
  void TravelToEncounter() const;
  void LookAtRegion() const;
  void StartEncounter() const;

  static bool IsInWorldView() { return Profile().Map.CurrentViewMode == CameraViewMode::worldMap; }
  void LetMapHandleIt() const {
    if (hub_.MapUIManager) hub_.MapUIManager->HandleRedirection();
  }

  // The order of these fields matters, as members are initialised in the order of their
  // declaration: menu_ is looked up from target_, and isOnTop_ needs menu_.
  UIManager& hub_;
  std::string target_;
  std::vector<std::string> arguments_;
  std::string rest_;  // the arguments as one, for identifiers that have a "_" themselves
  // Null when target_ names no menu; Follow then treats it as a place.
  const char* menu_;
  bool isOnTop_;
};

// "ShopMenu_ShopHC" gives the target "ShopMenu" and the rest "ShopHC". Without a "_", find returns
// npos, so the whole text becomes the target and the arguments stay empty.
Redirection::Redirection(UIManager& hub, const std::string& text)
    : hub_(hub),
      target_(text.substr(0, text.find('_'))),
      menu_(UIManager::AddressOfMenu(target_)),
      isOnTop_(menu_ && hub.MenuStack->IsTopKey(menu_)) {
  if (target_.size() == text.size()) return;
  rest_ = text.substr(target_.size() + 1);
  for (const std::string_view argument : Engine::Split(rest_, '_')) arguments_.emplace_back(argument);
}

void Redirection::Follow() {
  // A menu that is on top stays open, so that PushOrHandOver can give it the new arguments. A
  // dialogue opens over whatever is there.
  if (!isOnTop_ && target_ != "DialogMenu") hub_.MenuStack->PopAllAbove(hub_.MenuStack->Bottom());
  menu_ ? OpenMenu() : GoToPlace();
}

// These names count only as they are written here; in another case they open their menu in the general way.
void Redirection::OpenMenu() {
  const std::string& identifier = arguments_.empty() ? target_ : rest_;
  // The task takes nothing from this object, which is gone before the player has chosen a name.
  if (target_ == "CharacterNameMenu") return MoreAsync::FireAndForgetTask(GoAndChooseName());
  if (target_ == "UpgradeMenu") return OpenUpgradeMenu();
  if (target_ == "RepairMenu") return OpenMenuOfBuilding<RepairMenuPushParam>();
  if (target_ == "TransformMenu") return OpenMenuOfBuilding<TransformMenuPushParam>();
  if (target_ == "UpgradeItemMenu") return OpenMenuOfBuilding<UpgradeItemMenuPushParam>();
  if (target_ == "WeaponCraftingMenu") return OpenMenuOfBuilding<WeaponCraftingMenuPushParam>();
  if (target_ == "DialogMenu") return hub_.ShowDialogForQuests(identifier);
  if (target_ == "JournalMenu") return Menus().Push(menu_, JournalMenuPushParam{{}, identifier});
  if (target_ == "MapExploreMenu") return ShowOnMap(pendingRedirections->MapRedirectionString);
  if (target_ == "MapUnlockMenu") return ShowOnMap(pendingRedirections->MapRegionRedirectionString);
  // Only the first argument counts, and a name that is no tab becomes Unavailable. Without
  // arguments the shop opens in the general way below.
  if (target_ == "ShopMenu" && !arguments_.empty()) {
    const TabsType tab = Engine::ParseEnumeration<TabsType>(arguments_.front()).value_or(TabsType::Unavailable);
    return Menus().Push(menu_, ShopMenuPushParam{.TabsTypeRedirection = tab});
  }
  PushOrHandOver(PushParam{arguments_});
}

void Redirection::PushOrHandOver(MenuArgument param) const {
  if (isOnTop_) return Menus().Top()->ApplyRedirectionParam(param);
  Menus().Push(menu_, std::move(param));
}

// The building's panel comes from the base's HUD, which has to be at the bottom of the stack.
// Without that HUD or the building nothing opens, though Follow has already closed the other
// menus.
void Redirection::OpenUpgradeMenu() const {
  const auto* hud = dynamic_cast<IBaseHud*>(Menus().Bottom());
  const auto building = NamedBuilding();
  if (hud && building) PushOrHandOver(UpgradeMenuPushParam{{{}, building}, hud->BuildingUIOf(*building)});
}

template <class Param>
void Redirection::OpenMenuOfBuilding() const {
  // The braces follow the inheritance: the innermost is the empty PushParam, next to it stands the
  // building of BuildingPushParam.
  if (const auto building = NamedBuilding()) Menus().Push(menu_, Param{{{}, building}});
}

// Takes the first argument as a subcategory and returns its first facility. The result is null
// without an argument, and callers must check it.
Building Redirection::NamedBuilding() const {
  if (arguments_.empty()) return nullptr;
  return Profile().Homebase.GetFirstFacilityOfSubCategory(std::string_view(arguments_.front()));
}

// A target that matches none of these ends here without a message, and so does "StartEncounter"
// without arguments.
void Redirection::GoToPlace() {
  if (target_ == "CreateEncounter") return ShowOnMap(pendingRedirections->MapRedirectionString);
  if (target_ == "StartEncounter" && !arguments_.empty()) return StartEncounter();
  if (target_ == "MapMenu") return TravelToEncounter();
  if (target_ == "MapRegionMenu") return LookAtRegion();
}

// The caller chooses which of the two map strings is set. It is written before the map is told or
// opened, since that is where the map finds its target.
void Redirection::ShowOnMap(std::string& pending) const {
  pending = rest_;
  if (IsInWorldView()) return LetMapHandleIt();
  if (hub_.MetaHUD) hub_.MetaHUD->OpenWorldMap();
}

void Redirection::TravelToEncounter() const {
  pendingRedirections->MapRedirectionString = rest_;
  IBaseScene* base = hub_.HomebaseWorldManagerComponent();
  if (IsInWorldView()) {
    // The position is read before the map's UI handles the redirection, because that UI clears the
    // string by which the encounter is found.
    if (base) base->SendAvatarTo(RedirectionManager::GetEncounterPosition());
    LetMapHandleIt();
  } else if (base) {
    base->StartSwitchToWorld(RedirectionManager::GetEncounterPosition());
  }
}

void Redirection::LookAtRegion() const {
  pendingRedirections->MapRegionRedirectionString = rest_;
  if (IsInWorldView()) return LetMapHandleIt();
  if (IBaseScene* base = hub_.HomebaseWorldManagerComponent()) {
    base->StartSwitchToWorld(RedirectionManager::GetRegionPosition());
  }
}

void Redirection::StartEncounter() const {
  // The joined rest is the identifier, so one with a "_" in it is found too. An unknown one
  // returns before the network's target room and scene are touched.
  const EncounterData* encounter = MetaData().Encounters.GetEncounter(rest_);
  if (!encounter) return Engine::Log::Error("A redirection names the unknown encounter \"{0}\".", rest_);
  NetManager& net = Net();
  net.Rooms.SetTargetGameRoomName(NetRooms::GetEncounterName(net.Connection.BackendID()));
  net.Rooms.TargetSceneName = encounter->SceneToLoad();
  MoreAsync::FireAndForgetTask(net.Encounters.CreateNetworkEncounter(rest_, ""));
}

}  // namespace

void RedirectionManager::Goto(const std::string& redirectionString) {
  Redirection(Hub(), redirectionString).Follow();
}

PendingRedirections& RedirectionManager::Pending() {
  return *pendingRedirections;
}

void RedirectionManager::ApplyMetaIdleRedirection() {
  // Emptied before it is followed, so that a second call, even one from within Goto, doesn't
  // follow it again.
  const std::string waiting = std::exchange(Pending().MetaHudIdleRedirectionString, {});
  if (!waiting.empty()) Goto(waiting);
}

// Only reads the pending string, so it can be called repeatedly until the map clears it.
Engine::Vector3 RedirectionManager::GetEncounterPosition() {
  for (const auto& encounter : Profile().Places.Encounters) {
    if (encounter->EncounterID() == Pending().MapRedirectionString) return encounter->EncounterPosition;
  }
  return {0, 0, 0};
}

Engine::Vector3 RedirectionManager::GetRegionPosition() {
  // Unlike an encounter, a region gets its position from the scene of the base. Without a hub or
  // that scene the result is zero.
  const IBaseScene* base = FindHub() ? Hub().HomebaseWorldManagerComponent() : nullptr;
  for (const auto& region : Profile().Map.Regions) {
    if (base && region->ID() == Pending().MapRegionRedirectionString) return base->PositionOf(*region);
  }
  return {0, 0, 0};
}

}  // namespace Game
