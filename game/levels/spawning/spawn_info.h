#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/data/encounter_spawnable_entity_info.h"

namespace Engine {
class GameObject;
}

namespace Game {

class EncounterSpawnableEntityData;

// What a thing in a level was placed as. Its loot follows from that.
struct EncounterSpawnableEntityDataContainer final : IEncounterSpawnableEntityInfo {
  std::string ID;
  BiomeType Biome = BiomeType::Any;
  int Level = 0;
  Game::Rarity Rarity = Game::Rarity::None;
  EncounterSpawnableEntityData* Data = nullptr;

  // With the level and the rarity of the encounter that is being played.
  static EncounterSpawnableEntityDataContainer Of(EncounterSpawnableEntityData& record);
  // Of an object that no spawner of this device has placed: by the identifier of its targetable component.
  static std::optional<EncounterSpawnableEntityDataContainer> FindFor(const Engine::GameObject& object);

  std::string EncounterSpawnableEntityID() const override { return ID; }
  BiomeType EncounterSpawnableEntityBiome() const override { return Biome; }
  Game::Rarity EncounterSpawnableEntityRarity() const override { return Rarity; }
};

// Letter case and a leading "NET_" don't count. May be none.
EncounterSpawnableEntityData* GetEncounterSpawnableEntityData(std::string_view targettableID);

// The template of which the master makes a room object.
inline std::string SharedAddress(std::string_view address) {
  return "NET_" + std::string(address);
}

}  // namespace Game
