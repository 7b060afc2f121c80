// What the HUD shows of its own character and of all others.
#include <algorithm>

#include "game/characters/cues/icon_cue_handler_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/log/slog.h"
#include "game/hud/action/hud.h"
#include "game/hud/input/hud_skill_btn.h"
#include "game/hud/plates/player_info.h"
#include "game/hud/speech/emoji_manager.h"
#include "game/hud/vitals/vitals.h"
#include "game/hud/weapons/weapon_box.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/network/players/player_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/results/battle_join.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/navigation/screen_params.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Links the bound character's health and status effects to the vitals panel. Without a panel
// nothing is subscribed. The bar is filled once here, because the event only tells of later
// changes.
void HUD::BindVitals() {
  Vitals* vitals = FindPlayerVitals();
  if (!vitals) return;
  bound_->Health()->TellProfileMaximum();
  vitals->UpdateHealthbar(/*maxChanged=*/true);
  bound_->Health()->HealthChangedEvent.Subscribe(
      *vitals, [vitals](HealthComponent&, const HealthChangedEventArgs& change) {
        // The last argument says whether the health itself moved. If only the maximum rises and
        // health stays at 80, MaxChanged is true and this is false.
        vitals->UpdateHealthbar(change.MaxChanged, /*showPreview=*/false, 0, change.NewHealth != change.PreviousHealth);
      });

  auto* cues = bound_->Object().GetBelow<IconCueHandlerComponent>();
  // The cue component is optional: without it the health bar still works and only the status icons
  // are missing.
  if (!cues) return;
  cues->AddOrUpdateStatusEffectPlayer.Subscribe(
      *vitals, [vitals](auto&, const PlayerStatusEventArgs& status) { vitals->AddOrUpdateStatusEffect(status.Icon); });
  cues->RemoveStatusEffectPlayer.Subscribe(
      *vitals, [vitals](auto&, const PlayerStatusEventArgs& status) { vitals->RemoveStatusEffect(status.Icon); });
}

void HUD::BindWeapons() {
  EntityWeaponManagerComponent* weapons = bound_->WeaponManager.Get();
  // Without a weapon manager the weapon box is neither shown nor filled here.
  if (!weapons) return;
  // Subscribed before Init below, so that a selection raised while the box is being filled already
  // reaches the shoot button.
  weaponBox->SelectionChanged.Subscribe(*this, [this](const UI::WeaponSlot& slot) {
    // An empty slot leaves the last icon on the button.
    if (slot.WeaponInstance) ShootBtn->SetIcon(slot.WeaponInstance->Image());
  });
  ShowPart(weaponBox, true);
  weaponBox->Init(*weapons);

  weapons->ReloadTriggered.Subscribe(*this, [this](const EquipableEventArgs& reload) {
    // The plate is looked up at each reload and not kept, since ShowPlate may create it only after
    // this binding has run.
    if (PlayerInfo* plate = PlayerInfo::Of(*bound_)) plate->ShowReload(reload.WeaponComponent->CurrentReloadTime());
  });
  weapons->ReloadCancelled.Subscribe(*this, [this](const EquipableEventArgs&) {
    if (PlayerInfo* plate = PlayerInfo::Of(*bound_)) plate->CancelReload();
  });
  weapons->UpdateListTriggered.Subscribe(*this, [this](WeaponState state) {
    // Other weapon states pass without effect. For a destroyed weapon the inputs are reset first,
    // and then the hub's listeners are told.
    if (state != WeaponState::Destroyed) return;
    OnResetInput();
    UIManager->OnWeaponDestroyed.Raise(weaponBrokenRemoveDelay);
  });
}

// Passes the targeting flag on to plates of the PlayerInfo kind. The cast gives null for no plate
// or another kind, and both are ignored.
static void TellPlateOfTargeting(bool isTargeted, INamePlate* plate) {
  if (auto* info = dynamic_cast<PlayerInfo*>(plate)) info->IsCurrentTarget(isTargeted);
}

// Takes in a target if it is a character and has it set up its info. It may be called again for
// the same character: the subscriptions are made once, but SetupPlayerInfo runs each time.
void HUD::InitTarget(ITargetable& target) {
  auto* character = target.IsAnyOf(TargetClass::Entities) ? target.Object().Get<CharacterComponent>() : nullptr;
  if (!character) return;

  // Drops references that have become null, so that the list does not gather characters that are
  // gone.
  std::erase(allTargets_, nullptr);
  // The list also serves as the record of who is already subscribed to. Without this test a second
  // call would make the handlers run twice for each event.
  if (std::ranges::find(allTargets_, character, &Engine::Ref<CharacterComponent>::Get) == allTargets_.end()) {
    allTargets_.emplace_back(character);
    // The look of the plate follows the target class, while the targeting handler below follows
    // the C++ type. A character can pass one test and not the other.
    if (character->TargetClass == TargetClass::Enemy) {
      character->UpdatePlayerInfo.Subscribe<&HUD::AddEnemyInfo>(*this);
    } else {
      character->UpdatePlayerInfo.Subscribe<&HUD::AddPlayerInfo>(*this);
    }
    if (auto* enemy = dynamic_cast<EnemyComponent*>(character)) {
      enemy->UpdateVisibility.Subscribe<&TellPlateOfTargeting>();
    }
    if (auto* emojis = target.Object().Get<EmojiManager>()) {
      emojis->TriggerBattleJoin.Subscribe<&HUD::TriggerBattleJoinPopup>(*this);
    }
  }
  SLog::Log(LogCat::Synch, "Setting up player info for {0}", target.Object().Name);
  // Must stay after the subscriptions, or a new character's first info would find no listener.
  character->SetupPlayerInfo();
}

void HUD::AddPlayerInfo(CharacterComponent& character, const PlayerInfoEventArgs& info) {
  ShowPlate(character, info, *playerInfoPrefab);
}

void HUD::AddEnemyInfo(CharacterComponent& character, const PlayerInfoEventArgs& info) {
  ShowPlate(character, info, *EnemyInfoPrefab);
}

// Brings a character's plate up to date and creates it on the first call. The prefab counts only
// then: later calls reuse the plate whatever look they pass.
void HUD::ShowPlate(CharacterComponent& character, const PlayerInfoEventArgs& info, const Engine::Template& look) {
  PlayerInfo* plate = PlayerInfo::Of(character);
  if (!plate) {
    plate = Engine::Instantiate(look, UIManager->PlayersInfoParent.Get()).Get<PlayerInfo>();
    character.playerInfo = plate;
  }
  plate->Setup(character, info);
  plate->Object().Get<UiBinderComponent>()->targetObject = info.UIPlacement;
  // Info can arrive while the HUD has no character, and then nobody counts as aimed at. Game
  // objects are compared because the target and the character are reached through different types.
  const ITargetable* aimedAt = bound_ ? bound_->CurrentTarget() : nullptr;
  plate->IsCurrentTarget(aimedAt && &aimedAt->Object() == &character.Object());
}

// Wraps the caller's callback so that an accepted request also shows a notification under the HUD.
// The fake player is held by reference, so it must outlive the popup.
void HUD::TriggerBattleJoinPopup(const std::function<void(bool)>& callback, FakePlayerData& fakePlayer) {
  const auto answer = [hud = Engine::Ref(this), callback, &fakePlayer](bool accepts) {
    callback(accepts);
    // The callback has run by now for either answer. The HUD is held as a reference that can turn
    // null, so an answer after its end still counts but shows nothing.
    if (!accepts || !hud) return;
    Engine::Instantiate(*hud->allyJoinedPrefab, &hud->Object())
        .Get<BattleJoinNotification>()
        ->UpdateLayout(fakePlayer, /*joined=*/true);
  };
  Menus().Push(Game::UIManager::BattleJoinPopup, BattleJoinPushParam{answer, &fakePlayer});
}

// So that the directory knows whoever comes and goes.
void HUD::FetchRoomPlayer(const std::string& playerID) {
  PlayerManager* directory = FindPlayerDirectory();
  if (!directory) return;
  // The exchange stores the new ID and returns the old one. An empty old ID means that no handler
  // is waiting, so only then is one subscribed. If "A" is asked for and then "B" before any
  // answer, the handler is still subscribed once and now waits for "B". Subscribing comes before
  // the fetch so that an immediate answer is not missed.
  if (std::exchange(fetchingPlayer_, playerID).empty()) {
    directory->OnPlayerFetched.Subscribe<&HUD::OnPlayerFetched>(*this);
  }
  directory->FetchPublicUserdata(playerID);
}

void HUD::OnPlayerFetched(std::shared_ptr<PublicPlayerData> player) {
  // Answers about other players, or with no data, leave the handler subscribed and the awaited ID
  // in place.
  if (!player || player->BackendID != fetchingPlayer_) return;
  PlayerDirectory().OnPlayerFetched.Unsubscribe<&HUD::OnPlayerFetched>(*this);
  // The exchange in this log call is what clears the awaited ID. Without it FetchRoomPlayer would
  // believe the handler was still subscribed and would not subscribe it again.
  SLog::Log(LogCat::Synch, "Got player for hud notif for {0}", std::exchange(fetchingPlayer_, {}));
  if (std::ranges::count(Profile().People.Players, player->BackendID, &PublicPlayerData::BackendID) > 0) {
    SLog::Log(LogCat::Synch, "Was able to find data for the notification!");
  } else {
    SLog::Log(LogCat::Synch, "Was unable to find data for {0}", player->BackendID);
  }
}

}  // namespace Game
