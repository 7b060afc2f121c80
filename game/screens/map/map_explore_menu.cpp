/*
 * Opens the panel for an encounter and carries out the entry when one of its buttons is tapped. A
 * push hides the panel's content, and a short delay later Setup makes the encounter the target and
 * fills the panel. A tap leads through attackEncounter to Attack, which validates the target and
 * then offers resources, starts a visit or sets out with the party. One flag lets a single attack
 * run at a time.
 */
#include "game/screens/map/map_explore_menu.h"

#include "engine/animation/tweens.h"
#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "game/core/async/more_async.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/social/net_groups.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/encounter_start.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/map/encounter_panel.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

void MapExploreMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  EncounterPanel->Init();
  if (const auto* given = param.As<EncounterPanelPushParam>()) Setup(given->EncounterInstance);
}

// The panel needs the path to it, which is found after the tap.
void MapExploreMenu::Setup(Encounter encounterInstance) {
  encounterInstance_ = std::move(encounterInstance);
  // Drops a set-up that is still waiting, so that of two quick calls only the later encounter is
  // shown.
  Engine::Tweens::Kill(*this);
  Engine::Tweens::After(*this, 0.1f, [this] {
    attackTarget_ = encounterInstance_;
    if (attackTarget_ && attackTarget_->Data()) EncounterPanel->SetupEncounterData(attackTarget_, *this);
  });
}

void MapExploreMenu::attackEncounter() {
  if (!isProcessingAttackEncounter_) MoreAsync::FireAndForgetTask(Attack());
}

static EncounterInstance::Players RestOfTheParty() {
  EncounterInstance::Players allies;
  const NetManager* net = FindNet();
  if (!net) return allies;
  for (const std::string& id : net->Groups.GetGroupMembers()) {
    // The group's list includes the player himself, who isn't his own ally. Members without an
    // instance are left out as well.
    if (id == net->Connection.BackendID()) continue;
    if (auto member = NetGroups::GetGroupMemberPlayerInstance(id)) allies.push_back(std::move(member));
  }
  return allies;
}

// No member: the way home must be opened again, whatever has become of the menu.
static Engine::Task<> SetOutFor(Encounter encounter, Engine::Ref<IBaseHud> hud) {
  // The encounter and the HUD come by value, so the coroutine holds its own copies over the wait.
  // The HUD is checked again afterwards because it may be gone by then.
  if (hud) hud->IsLoadingEncounter = true;
  const EncounterStart start{.fakePlayers = RestOfTheParty()};
  co_await Profile().Routes.StartEncounter(encounter, start);
  if (hud) hud->IsLoadingEncounter = false;
}

Engine::Task<> MapExploreMenu::Attack() {
  // Resets the flag on each way out, the early return included.
  const Engine::Temporarily processing(isProcessingAttackEncounter_, true);
  // A copy, since a delayed Setup can change attackTarget_ while this waits.
  const auto target = attackTarget_;
  if (!target) co_return Engine::Log::Error("MapExploreMenu: Cannot attack encounter as it's null!");

  const ResponseStatus status = Profile().Outing.ValidateInitiateEncounter(target);
  // Comes before the check for a base, so a visit that can't be paid leads to the offer too. Its
  // callback goes through attackEncounter, which validates everything anew, and does nothing if
  // the menu is gone.
  if (status == ResponseStatus::NotEnoughResources) {
    GlobalEventManager::NotEnoughResources(target->GetExplorationCost(), [menu = Engine::Ref(this)] {
      if (menu) menu->attackEncounter();
    });
  } else if (target->IsOfType(EncounterType::playerBase)) {
    const EncounterStart visit{.loadScene = false};  // entering its room loads the base
    co_await Profile().Routes.StartEncounter(target, visit);
  } else if (status == ResponseStatus::Success) {
    co_await SetOutFor(target, UIManager->MetaHUD);
  }
}

}  // namespace Game
