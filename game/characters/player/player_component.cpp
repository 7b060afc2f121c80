/*
 * Adds to the base character what a player needs: preparation from the profile, reactions to hits,
 * interaction icons in each frame, and the exchange with his copies on other peers. PrepareEntity
 * reads the profile before the base preparation; afterwards the main character gets his health,
 * gear and subscriptions, while another player is announced as joined. Changes of gear and tools
 * go through BroadcastInventoryIn, which gathers them into a delayed broadcast, whereas speed and
 * move input travel in OnSerializeState.
 */
#include "game/characters/player/player_component.h"

#include <cmath>

#include "engine/async/waits.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/events/multiplayer_coop_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/data/records/characters/character_data.h"
#include "game/effects/code_built_effects.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/backpack/player_backpack_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void PlayerComponent::OnCreated() {
  CharacterComponent::OnCreated();
  if (View()) {
    constexpr auto owner = Engine::CallFrom::Owner;
    View()->Receive<&PlayerComponent::RefreshLocalPlayerInventory>("RefreshLocalPlayerInventory", *this, owner);
    View()->Receive<&PlayerComponent::DisableControls>("DisableControls", *this, owner);
  }
  TellCopies<&PlayerComponent::RefreshLocalPlayerInventory>();
  TryInitBackendPlayerSync();

  if (WeaponManager) {
    WeaponManager->OnEquipWeapon.Subscribe(*this, [this] { ChangedWeapon = true; });
    WeaponManager->OnWeaponChange.Subscribe<&PlayerComponent::OnWeaponChange>(*this);
  }
  // Copies of other players don't subscribe, or an interaction would be handled for them here too.
  if (TargetableManager() && IsMine()) {
    TargetableManager()->InteractionTriggered.Subscribe<&PlayerComponent::TargetableManager_InteractionTriggered>(
        *this);
  }
}

void PlayerComponent::OnStarted() {
  // Buffered, so that peers who join later also switch off the controls of their copy.
  if (IsShared() && IsMine()) View()->Call<&PlayerComponent::DisableControls>(Engine::CallTarget::OthersBuffered);
}

void PlayerComponent::OnFrame() {
  CharacterComponent::OnFrame();
  Icons.UpdateClosestIcon();
}

void PlayerComponent::OnDestroyed() {
  CleanUp();
  SoundManager* sound = FindGameSound();
  // Another player who leaves must not take the main character away from the sound manager.
  if (sound && IsMainCharacter()) sound->SetPlayer(nullptr);
}

Engine::Task<> PlayerComponent::PrepareEntity(bool isMainEntity) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {isMainEntity});
  // Tested before anything is written, so a repeated call changes nothing, not even IsMainEntity,
  // and raises no second onPlayerCreated.
  if (HasBegunPreparing()) co_return;
  IsMainEntity = isMainEntity;
  if (Backpack) Backpack->Initialized();
  // This also fetches PlayerProfile, which PrepareMainCharacter relies on.
  ReloadStatsOfProfile();

  co_await CharacterComponent::PrepareEntity(isMainEntity);
  if (isMainEntity) {
    co_await PrepareMainCharacter();
  } else if (TargetClass == TargetClass::Player) {
    Event::MultiplayerCoopEventDispatcher::RaisePlayerJoin(this);
  }
  // Raised last: a main character with a profile has been through the equipping of his gear by
  // now.
  onPlayerCreated.Raise();
}

Engine::Task<> PlayerComponent::PrepareMainCharacter() {
  using GameplayEffects::GameplayStat;
  if (PlayerProfile) {
    // Who begins without health can never lose it, and so never dies. A lost line can send a fallen player to the map.
    float& share = PlayerProfile->Outing.PlayerHealthPercent;
    // The reference writes to the profile itself: a stored 0 becomes 1 there, while 0.4 stays 0.4.
    if (share <= 0) share = 1;
    Health()->ApplyOwnEffect(GameplayEffects::GenericScaleEffect(GameplayStat::Health, GameplayStat::HealthMax, share));
    PlayerProfile->Experience.OnPlayerLevelUp.Subscribe(*this, [this](auto&) { ReloadStatsOfProfile(); });
    co_await InitializePlayerGear();
  }
  if (IsShared()) BroadcastWhatIsNew();
  if (auto* backpack = dynamic_cast<PlayerBackpackComponent*>(Backpack.Get())) {
    backpack->onLostBackpackOnDeath.Subscribe<&PlayerComponent::SetEncounterLoot>(*this);
  }
  if (SoundManager* sound = FindGameSound()) sound->SetPlayer(&Object());
}

void PlayerComponent::ReloadStatsOfProfile() {
  PlayerProfile = FindProfile();
  // The profile's level applies to the player of this device, so a copy doesn't take its stats
  // from it.
  if (PlayerProfile && CharacterStats && IsMine()) {
    CharacterStats->ReloadStats(PlayerProfile->Experience.PlayerLevel(), TargetClass);
  }
}

Engine::Task<> PlayerComponent::InitHealth() {
  co_await CharacterComponent::InitHealth();
  if (!Health() || !Data()) co_return;
  // The stats are reloaded before the maximum is applied, so that the reload can't come after it
  // and undo it.
  ReloadStatsOfProfile();
  ApplyMaxHealthOfData();
}

void PlayerComponent::CharacterStatsChanged() {
  CharacterComponent::CharacterStatsChanged();
  ApplyMaxHealthOfData();
}

Engine::Task<> PlayerComponent::InitializePlayerGear() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  const auto worn = GetPlayerEquippedGear();
  if (!CharacterGearManagerComponent) co_return;
  co_await CharacterGearManagerComponent->Equip(Items(worn.begin(), worn.end()));
}

// A miss makes no sound and wears no gear, yet it counts as combat. With an invulnerable player, a
// hit that isn't a miss is heard, but it neither wears his gear nor puts him in combat.
void PlayerComponent::OnDamageReceived(DamageReceivedEventArgs& hit) {
  CharacterComponent::OnDamageReceived(hit);
  const bool isTouched = !hit.IsMiss();
  if (isTouched && Data()) PlaySound(Data()->SFX_Hurt(), Object());
  if (Health()->IsInvulnerable()) return;
  for (const auto& gear : GetPlayerEquippedGear()) {
    if (isTouched && gear->IsBreakable() && !gear->IsBroken()) gear->Use();
  }
  RaiseGameplayEvent("Event.Player.Status.InCombat");
}

void PlayerComponent::SetEncounterLoot(const Items& items) {
  if (!IsMainCharacter() || !PlayerProfile) return;
  PlayerProfile->Inventories.LoseByFall(items);
  PlayerProfile->MarkProfileAsChanged(/*maxInterval=*/-1);
}

// Reading has to follow the order of writing: the base state, the speed, then the input's x and y.
void PlayerComponent::OnSerializeState(Engine::StateStream& stream) {
  CharacterComponent::OnSerializeState(stream);
  if (stream.IsWriting()) {
    stream.Write(RealSpeed);
    if (!Controls) return;
    stream.Write(Controls->MoveInput().x);
    stream.Write(Controls->MoveInput().y);
    return;
  }
  // Noted before the values are checked, so a snapshot with a bad number still ends the silence.
  heardAt_ = Engine::Time::UnscaledNow();
  if (const auto speed = stream.Read<float>(); std::isfinite(speed)) RealSpeed = speed;
  if (!Controls) return;
  // Braces guarantee evaluation from left to right, so x is read before y. Arguments in
  // parentheses wouldn't promise that.
  const Engine::Vector2 input{stream.Read<float>(), stream.Read<float>()};
  // The length isn't finite if either part isn't, so one test covers both, and the previous input
  // stays.
  if (std::isfinite(length(input))) Controls->SetMoveInput(input);
}

double PlayerComponent::SecondsOfSilence() const {
  // 0 also stands for a copy that hasn't been heard yet. One last heard at second 10 has been
  // silent for 3 at second 13.
  return heardAt_ && !IsMine() ? Engine::Time::UnscaledNow() - *heardAt_ : 0;
}

void PlayerComponent::OnOwnershipTransferred(Engine::NetworkView& view, const Engine::RoomPlayer&) {
  if (TargetClass == TargetClass::Player) RefuseHandOver(view);
}

// Somebody has joined. What he finds buffered may be old.
void PlayerComponent::RefreshLocalPlayerInventory() {
  constexpr double seconds = 4;
  // This runs on the newcomer's copy, but the inventory sent in answer is that of this device's
  // own main character.
  auto* player = IsMine() ? nullptr : dynamic_cast<PlayerComponent*>(FindMainCharacter());
  if (player) player->BroadcastInventoryIn(seconds);
}

// Its copies know by the last snapshot what it wears, how much health that gives, and which tools it has.
void PlayerComponent::BroadcastWhatIsNew() {
  constexpr double seconds = 0.5;  // clothes are changed piece by piece
  // Takes whatever arguments an event passes, so one handler fits all three subscriptions.
  const auto tell = [this](auto&&...) { BroadcastInventoryIn(seconds); };
  const auto gears = Backpack ? Backpack->GetEquippedInventoryGears() : nullptr;
  const auto tools = Backpack ? Backpack->GetToolsInventory() : nullptr;
  if (gears) gears->onItemEquipped.Subscribe(*this, tell);
  if (gears) gears->onItemUnequipped.Subscribe(*this, tell);
  if (tools) tools->onItemInsert.Subscribe(*this, tell);
}

void PlayerComponent::BroadcastInventoryIn(double seconds) {
  // A change at 10.0 with a delay of 0.5 sets the limit to 10.5. Another at 10.2 is dropped here,
  // but the broadcast starts only after both. The limit is shared, so a pending answer of 4
  // seconds to a newcomer also absorbs the shorter requests.
  if (Engine::Time::Now() < nextInventoryBroadcast_) return;
  nextInventoryBroadcast_ = Engine::Time::Now() + seconds;
  (void)StartRoutine(DelayedInventoryBroadcast(seconds));
}

Engine::Routine PlayerComponent::DelayedInventoryBroadcast(double seconds) {
  co_await Engine::Seconds(seconds);
  MoreAsync::FireAndForgetTask(BroadcastInventory());
}

void PlayerComponent::DisableControls() {
  // The controls are only disabled, not removed, so OnSerializeState can still hand them the
  // owner's move input.
  if (Controls) Controls->SetEnabled(false);
}

}  // namespace Game
