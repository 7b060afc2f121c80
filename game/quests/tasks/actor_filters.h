#pragma once

#include <string>

#include "game/data/enumerations/target_class.h"

namespace Engine {
class GameObject;
}

namespace Game {

class EntityBaseComponent;
class QuestInstance;
class WeaponComponent;
struct DamageReceivedEventArgs;

// What objectives ask about a deed in a level: who did it, with what, and where.

inline constexpr TargetClass playerAndAllies = TargetClass::Player | TargetClass::Ally;

bool IsAmong(const EntityBaseComponent* actor, TargetClass classes, bool onlyLocalPlayer = false);  // none never is
WeaponComponent* KillingWeapon(const DamageReceivedEventArgs& death);                               // or none
Engine::GameObject* Victim(const DamageReceivedEventArgs& death);                                   // or none

bool IsInEncounterOrNone(const std::string& encounterID);  // an empty one is any
// As an objective's text calls it. The quests of events may name one that only their event knows.
std::string EncounterKeyword(const std::string& encounterID, const QuestInstance& quest);

}  // namespace Game
