#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/reflect/described.h"

namespace Engine {
class Serializer;
}

namespace Game {

class CharacterBackpackComponent;
class ConsumableInstance;
class GearInstance;
class ToolInstance;
class WeaponInstance;

// What the other players of a room learn of a backpack: all but its resources.
//
//   view.Call<...>(..., SyncBackpackData::CreateFromBackpack(backpack).ToJsonText());
//   SyncBackpackData::FromJsonText(text).ApplyTo(backpackOfTheCopy);
struct SyncBackpackData {
  template <class Kind>
  using List = std::vector<std::shared_ptr<Kind>>;

  List<WeaponInstance> Weapons;
  List<ToolInstance> Tools;
  List<GearInstance> Gears;
  List<ConsumableInstance> Consumables;

  // What is equipped comes first.
  static List<WeaponInstance> GetAllCharacterWeapons(const CharacterBackpackComponent& backpack);
  static List<ToolInstance> GetAllCharacterTools(const CharacterBackpackComponent& backpack);
  static List<GearInstance> GetAllCharacterGears(const CharacterBackpackComponent& backpack);
  static List<ConsumableInstance> GetAllCharacterConsumables(const CharacterBackpackComponent& backpack);
  static SyncBackpackData CreateFromBackpack(const CharacterBackpackComponent& backpack);
  static std::unique_ptr<Engine::Serializer> GetSerializer();
  std::string ToJsonText() const;
  // Throws for a text that can't be read. An entry of a class that doesn't belong in its list is left out.
  static SyncBackpackData FromJsonText(const std::string& text);

  // The backpack gets these very items in place of what it held; what was equipped stays so.
  void ApplyTo(CharacterBackpackComponent& backpack) const;

  static void Describe(Engine::ClassDescription<SyncBackpackData>& about);
};

}  // namespace Game
