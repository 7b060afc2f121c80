#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/date.h"

namespace Game {

class UsableItemInstance;
struct PublicPlayerData;

// What the screens make of another player's records. His own game wrote those, so anything may stand in them.
namespace OtherPlayers {

bool IsFriend(const PublicPlayerData& player);
bool IsInTeam(const PublicPlayerData& player);
std::string Presence(bool isOnline, Engine::DateTime lastOnline);  // in words; none when nobody knows

struct Equipment {
  std::vector<std::shared_ptr<UsableItemInstance>> Weapons, Gear;
};
std::optional<Equipment> EquipmentOf(const PublicPlayerData& player);  // none when it can't be read

}  // namespace OtherPlayers
}  // namespace Game
