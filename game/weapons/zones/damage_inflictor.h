#pragma once

#include "engine/base/event.h"
#include "game/characters/health/damage.h"

namespace Game {

class CharacterComponent;
class HealthComponent;
class ITargetable;

// A source of damage that is no weapon's hit.
class IDamageInflictor : public virtual Engine::Referable {
 public:
  Engine::Event<HealthComponent&, const Damage&> OnDamage;  // after it was dealt
};

struct DamageDealtEventArgs {
  DamageDealtEventArgs(CharacterComponent& inflictor, Engine::GameObject* receiver, float amount, Damage::Type type,
                       Engine::Vector3 direction, Engine::Vector3 sourcePosition, bool isCriticalHit);

  Damage::Type DamageType;
  float Amount;
  Engine::Ref<Engine::GameObject> Inflictor, Receiver;
  Engine::Ref<CharacterComponent> InflictorCharacter, ReceiverCharacter;
  Engine::Vector3 Direction, SourcePosition;
  bool IsCriticalHit;
};

Damage PhysicalDamage(Engine::GameObject& inflictor, float amount);
void HurtDirectly(const ITargetable& target, Engine::GameObject& inflictor, float amount);  // if he has a health

}  // namespace Game
