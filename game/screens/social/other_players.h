#pragma once

#include <optional>
#include <string>

#include "engine/base/date.h"
#include "game/core/owned_things.h"

namespace Game {

struct PublicPlayerData;

// What the screens make of another player's records. His own game wrote those, so anything may stand in them.
namespace OtherPlayers {

bool IsFriend(const PublicPlayerData& player);
bool IsInTeam(const PublicPlayerData& player);
std::string Presence(bool isOnline, Engine::DateTime lastOnline);  // in words; none when nobody knows

struct Equipment {
  Items Weapons, Gear;
};
std::optional<Equipment> EquipmentOf(const PublicPlayerData& player);  // none when it can't be read

}  // namespace OtherPlayers
}  // namespace Game
