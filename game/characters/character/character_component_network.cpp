/*
 * Keeps the copies of a character on other machines in step with the one its owner runs. The
 * owner's calls arrive at the handlers registered here, health goes over the state stream, and the
 * backpack travels as a JSON snapshot. A copy with a backpack defers weapon switches and gear
 * equips from its instantiation until the first snapshot is applied, so that they run against
 * loaded items. Later snapshots take the same path, with nothing left to release.
 */
#include <cmath>

#include "engine/base/temporarily.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/effects/code_built_effects.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/backpack/sync_backpack_data.h"
#include "game/weapons/gear/character_gear_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Two call names differ from their methods: "ShowEmojiWithDuration" arrives at ReceiveEmoji, and
// "SynchCharacterBackendID" at ReceiveBackendID.
void CharacterComponent::ReceiveRemoteCalls(Engine::NetworkView& view) {
  constexpr auto owner = Engine::CallFrom::Owner;
  view.Receive<&CharacterComponent::UseWeapon>("UseWeapon", *this, owner);
  view.Receive<&CharacterComponent::StopWeapon>("StopWeapon", *this, owner);
  view.Receive<&CharacterComponent::UseInteract>("UseInteract", *this, owner);
  view.Receive<&CharacterComponent::StartReaction>("StartReaction", *this, owner);
  view.Receive<&CharacterComponent::ResetReaction>("ResetReaction", *this, owner);
  view.Receive<&CharacterComponent::ReceiveEmoji>("ShowEmojiWithDuration", *this, owner);
  view.Receive<&CharacterComponent::ReceiveBackendID>("SynchCharacterBackendID", *this, owner);
  view.Receive<&CharacterComponent::BroadcastInventoryRPC>("BroadcastInventoryRPC", *this, owner);
  view.Receive<&CharacterComponent::SynchTarget>("SynchTarget", *this, owner);
}

Engine::Task<> CharacterComponent::OnNetworkInstantiateAsync() {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this);
  // A player tells it himself only where a HUD asks for his name, and at home there is none.
  const Engine::RoomPlayer* owner = TargetClass == TargetClass::Player && !IsMine() ? View()->Owner() : nullptr;
  if (owner) ReceiveBackendID(owner->UserId, {.UserId = owner->UserId});
  // The deferral has to begin before the base class instantiates, or a switch or equip that comes
  // in during that await would run on a backpack without its snapshot.
  co_await OnPreNetworkInstantiateAsync();
  co_await EntityBaseComponent::OnNetworkInstantiateAsync();
  co_await OnPostNetworkInstantiateAsync();
}

Engine::Task<> CharacterComponent::OnPreNetworkInstantiateAsync() {
  if (IsMine() || !Backpack) co_return;  // without a backpack no snapshot comes, and the wait would never end
  // OnInventorySynchronize clears this with the first snapshot and ends there both deferrals that
  // begin below. A BeginDefer added here needs its counterpart there.
  isWaitingForSnapshot_ = true;
  if (WeaponManager) WeaponManager->DeferredSynchSwitchWeapon.BeginDefer();
  if (CharacterGearManagerComponent) CharacterGearManagerComponent->DeferredSyncEquip.BeginDefer();
  Backpack->SetupDefaultBackpack();
}

void CharacterComponent::OnSerializeState(Engine::StateStream& stream) {
  if (!Health()) return;
  if (!stream.IsWriting()) return ReadHealth(stream);
  // ReadHealth takes the values in this order, current health and then the base of the maximum, so
  // both sides must change together.
  stream.Write(Health()->Current());
  stream.Write((*Health())[GameplayEffects::GameplayStat::HealthMax].Base);
}

void CharacterComponent::ReadHealth(Engine::StateStream& stream) {
  // Gear that is put on anew scales a copy's health down and up again. What that loses must come back.
  constexpr float rounding = 0.01f;
  const auto current = stream.Read<float>();
  const auto max = stream.Read<float>();
  HealthComponent& health = *Health();
  // Both floats have left the stream by now, so refusing them doesn't shift what is read next. The
  // comparisons below would mean nothing with a NaN.
  if (!std::isfinite(current) || !std::isfinite(max) || max <= 0) return;

  const auto mute = SLog::Mute();
  const auto synchronize = [&](float shown) {
    health.ApplyOwnEffect(GameplayEffects::NetworkSynchronizeHealthEffect(shown, max));
  };
  // The maximum goes first and keeps the health shown here, so it gets through even if the raise
  // is then refused. Say a copy at 40 of 100 was hit a second ago and its owner reports 60 of 120:
  // the maximum is synchronized to 120, but 60 is above 40.01 and has to wait.
  if (max != health[GameplayEffects::GameplayStat::HealthMax].Base) synchronize(health.Current());
  // Only a rise is held back. A lower value passes at once, and so does a rise of up to 0.01.
  if (current > health.Current() + rounding && !MayBeRaised()) return;
  if (current != health.Current()) synchronize(current);
}

// A hit counts here before its victim's owner has heard of it. Until he must have, what he says may be too much.
bool CharacterComponent::MayBeRaised() const {
  constexpr double hitOnItsWay = 1.5;
  // The dead are not raised by the stream at all, however long ago the hit was.
  return Health()->Alive() && Engine::Time::Now() > lastHitAt_ + hitOnItsWay;
}

void CharacterComponent::ReceiveEmoji(EmojiType type, float duration) {
  constexpr float longest = 30;
  const bool isKnown = Engine::NamesOf<EmojiType>().NameOf(static_cast<int64_t>(type)).has_value();
  // std::min would hand a NaN on, hence the check for finite values before it. A duration of 45
  // seconds is shown for 30.
  if (isKnown && std::isfinite(duration)) ShowEmojiWithDuration(type, std::min(duration, longest));
}

void CharacterComponent::SynchTarget(int id) {
  const Engine::NetworkView* view = Engine::RoomClient::Main().Objects().FindView(id);
  // With an unknown id the character keeps the target it had.
  if (!view) return SLog::Error(LogCat::Synch, "Couldn't find the view for id {0}", id);
  SetCurrentTarget(view->Object().Get<ITargetable>());
}

bool CharacterComponent::ValidateCanBroadcastInventory() const {
  return IsShared() && IsMine() && Backpack;
}

Engine::Task<> CharacterComponent::BroadcastInventory() {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this);
  if (!ValidateCanBroadcastInventory()) co_return;
  const std::string snapshot = SyncBackpackData::CreateFromBackpack(*Backpack).ToJsonText();
  // Withdrawing the earlier call first leaves one snapshot of this character in the buffer instead
  // of all it has ever sent.
  View()->Withdraw<&CharacterComponent::BroadcastInventoryRPC>();
  View()->Call<&CharacterComponent::BroadcastInventoryRPC>(Engine::CallTarget::OthersBuffered, snapshot);
}

void CharacterComponent::BroadcastInventoryRPC(std::string snapshot) {
  if (!Backpack) return;
  // A newer snapshot replaces one that still waits, as each holds the whole backpack. If a
  // synchronization is running, its loop picks this one up; before isReady_ it just stays here.
  waitingSnapshot_ = std::move(snapshot);
  if (isReady_ && !isSynchronizing_) MoreAsync::FireAndForgetTask(SynchronizeInventory());
}

Engine::Task<> CharacterComponent::SynchronizeInventory() {
  // The flag holds across the awaits and keeps a second loop from starting. The slot is emptied
  // before each await, so new snapshots can land in it: if B and C arrive while A is applied, C
  // replaces B and is applied next.
  const Engine::Temporarily synchronizing(isSynchronizing_, true);
  while (waitingSnapshot_) co_await OnInventorySynchronize(*std::exchange(waitingSnapshot_, {}));
}

Engine::Task<> CharacterComponent::OnInventorySynchronize(std::string data) {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this, {data});
  SyncBackpackData::FromJsonText(data).ApplyTo(*Backpack);
  // Taken before the first await, so just one run sees itself as the first and ends the deferrals.
  const bool isFirst = std::exchange(isWaitingForSnapshot_, false);

  // The deferred equips run once the gear manager is initialized, and the deferred switches once
  // the weapons are loaded. Releasing them earlier would let them act on the state before this
  // snapshot.
  if (CharacterGearManagerComponent) co_await CharacterGearManagerComponent->Initialize();
  if (isFirst && CharacterGearManagerComponent) {
    co_await CharacterGearManagerComponent->DeferredSyncEquip.EndDeferAndExecute();
  }
  if (WeaponManager) co_await WeaponManager->LoadWeapons();
  if (isFirst && WeaponManager) co_await WeaponManager->DeferredSynchSwitchWeapon.EndDeferAndExecute();
}

}  // namespace Game
