#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/numbers.h"
#include "engine/online/rooms/room_client.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/effects/code_built_effects.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/network/rooms/net_rooms.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

using GameplayEffects::GameplayEvent;
using GameplayEffects::GameplayTags;

static constexpr float forcedKill = std::numeric_limits<float>::max();

static Engine::NetworkView* ViewOfInstigator(const GameplayEffects::EffectContext& context) {
  return context.Instigator ? context.Instigator->Get<Engine::NetworkView>() : nullptr;
}

static Engine::GameObject* InflictorOf(Engine::GameObject* instigator) {
  const auto* weapon = instigator ? instigator->GetBelow<WeaponComponent>() : nullptr;
  return weapon ? &weapon->Object() : instigator;
}

void HealthComponent::ApplyDamage(const Damage& damage) {
  auto* host = ParentActiveEffects();
  if (!host) return;
  const auto effect = GameplayEffects::GenericApplyDamageEffect(damage.Amount);
  host->ApplyEffect(GameplayEffects::EffectContext::Create(effect, damage.Inflictor.Get()));
}

void HealthComponent::Kill(bool forceKill) {
  if (Alive()) ApplyDamage({.Amount = forceKill ? forcedKill : Max(), .Inflictor = Object()});
}

// The burning ground is each device's own, and so are a boss's minions. What they do to a friend here may not happen to
// him there: that his state tells.
static bool IsGuess(const Engine::NetworkView* attacker, const CharacterComponent* victim) {
  const bool isOfFriend = victim && victim->TargetClass == TargetClass::Player && !victim->IsMine();
  return isOfFriend && (!attacker || attacker->Id() == 0);
}

void HealthComponent::PostEffectDamageToApplyChanged(const Context& context, float damage) {
  // First, or a hit that a listener deals would come on top of this one.
  InitializeStat(GameplayEffects::GameplayStat::DamageToApply, 0);
  if (context->Target && character_ != context->Target->Get<CharacterComponent>()) return;

  const Engine::NetworkView* attacker = ViewOfInstigator(*context);
  if (IsGuess(attacker, character_.Get()) || (attacker && !attacker->IsMine())) return;
  ReceiveDamageLocally(CreateDamageReceivedFrom(context, damage), damage);
}

void HealthComponent::RpcDamage(Context context, float damageAmount, Engine::CallSender sender) {
  const Engine::NetworkView* attacker = ViewOfInstigator(*context);
  const Engine::RoomPlayer* owner = attacker ? attacker->Owner() : nullptr;
  if (!owner || owner->ActorNumber != sender.ActorNumber) return;
  if (!std::isfinite(damageAmount) || damageAmount < 0) return;
  if (IsFriendOf(attacker->Object())) return;  // no weapon hits a friend, so a peer has made this up
  // Anybody may visit a base, and nobody fights there.
  if (attacker->Client()->RoomName().starts_with(NetRooms::GetHomeName(""))) return;
  ReceiveDamageLocally(CreateDamageReceivedFrom(context, damageAmount), damageAmount);
}

bool HealthComponent::IsFriendOf(const Engine::GameObject& attacker) const {
  constexpr TargetClass friends = TargetClass::Player | TargetClass::Ally;
  const auto isFriend = [](const CharacterComponent* character) {
    return character && (character->TargetClass & friends) != TargetClass::None;
  };
  return isFriend(character_.Get()) && isFriend(attacker.Get<CharacterComponent>());
}

void HealthComponent::RpcDeath(Context context, float damageAmount) {
  if (Alive()) BroadcastDeath(CreateDamageReceivedFrom(context, damageAmount), /*killer=*/nullptr);
}

DamageReceivedEventArgs HealthComponent::CreateDamageReceivedFrom(const Context& context, float damage) const {
  DamageReceivedEventArgs hit{.Context = context, .Inflictor = InflictorOf(context->Instigator.Get())};
  if (context->Instigator) hit.SourcePosition = context->Instigator->Transform.Position();
  if (context->Instigator && context->Target) {
    const Engine::Vector3 way = context->Target->Transform.Position() - hit.SourcePosition;
    if (length(way) > 0) hit.Direction = normalize(way);
  }

  hit.Amount = damage > 0 && damage <= 1 ? 1 : static_cast<float>(Engine::RoundToInteger(damage));
  if (damage != forcedKill && IsInvulnerable()) hit.Amount = 0;
  hit.IsLethalHit = Alive() && Current() - hit.Amount <= 0;
  const auto hidesImpact = [](const auto& tag) { return tag.Name() == "Event.Entity.NoImpactVFX"; };
  hit.ShouldDisplayVFX = !hit.IsMiss() && std::ranges::none_of(context->Effect->GrantedTags, hidesImpact);
  return hit;
}

void HealthComponent::ReceiveDamageLocally(DamageReceivedEventArgs hit, float damage) {
  if (hit.Amount <= 0 && !IsInvulnerable() && !hit.IsMiss() && !hit.IsResist()) return;
  const float previous = Current();
  ClampAndApplyHealth(previous - hit.Amount);
  UpdateProfileHealth();
  HealthChangedEvent.Raise(*this, {Current(), previous, /*IsHealedValue=*/false, Max(), /*MaxChanged=*/false});
  UpdateLifeSound();
  BroadcastDamage(hit);

  Engine::GameObject* instigator = hit.Context->Instigator.Get();
  // Its health may have been 0 already: a former owner has left before he heard of the last blow.
  if (Current() <= 0 && hit.Amount > 0 && Alive() && IsMine()) {
    SendDeath(hit.Context, damage);
    BroadcastDeath(hit, instigator);
  } else if (HealthRatio() <= LowHealthPercent) {
    GameplayEvent::Raise(Object(), instigator, GameplayTags::RequestTag("Event.Entity.Status.Health.Low.Initial"));
  }
}

void HealthComponent::BroadcastDamage(DamageReceivedEventArgs& hit) {
  const Engine::NetworkView* attacker = ViewOfInstigator(*hit.Context);
  if (view_ && view_->Id() != 0 && attacker && attacker->IsMine()) {
    view_->Call<&HealthComponent::RpcDamage>(Engine::CallTarget::Others, hit.Context->Clone(), hit.Amount);
  }
  DamageReceivedEvent.Raise(hit);
}

void HealthComponent::SendDeath(const Context& context, float damage) {
  if (!view_ || view_->Id() == 0) return;
  const Engine::NetworkView* attacker = ViewOfInstigator(*context);
  if (attacker && attacker->Id() != 0) {
    view_->Call<&HealthComponent::RpcDeath>(Engine::CallTarget::Others, context->Clone(), damage);
  }

  // Peers ignore a hit whose instigator they don't know: a thing of the level, or a killer who is gone by the time
  // that they join. For them it has killed itself.
  const Context ownDoing = context->Clone();
  ownDoing->Instigator = Object();
  view_->Call<&HealthComponent::RpcDeath>(Engine::CallTarget::OthersBuffered, ownDoing, damage);
}

void HealthComponent::BroadcastDeath(const DamageReceivedEventArgs& hit, Engine::GameObject* killer) {
  const Engine::Ref<Engine::GameObject> instigator = killer;  // a listener may destroy it
  isAliveOnServer_ = false;
  DeathEvent.Raise(*this, hit);
  Event::EntityEventDispatcher::RaiseDead(hit);
  GameplayEvent::Raise(Object(), instigator.Get(), GameplayTags::RequestTag("Event.Entity.Status.Died"));
}

}  // namespace Game
