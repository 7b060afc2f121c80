#pragma once

#include <memory>
#include <vector>

#include "game/debug/galleries/gallery.h"

namespace Engine {
class Template;
}

namespace Game {

class EncounterData;
class EncounterTypeData;

// The landmarks, encounters and fillers of all biomes, in the order of their tables.
std::vector<EncounterTypeData*> PlaceableModules();

// The gallery of modules.
class ModuleSpawnerSceneManager final : public Gallery {
 public:
  std::vector<std::shared_ptr<const Engine::Template>> Areas;  // outlines, each with a size in its address: "Area2x2"

  static std::vector<EncounterTypeData*> GetModuleData(BiomeType biome);
  Engine::Task<> AddModules();

 private:
  void Init() override;
  float RoomFor(int longerSide) const override;
  void Decorate(Engine::GameObject& piece, const Exhibit& exhibit) const override;
};

// The gallery of the encounters' shells.
class ShellSpawnerSceneManager final : public Gallery {
 public:
  static std::vector<EncounterData*> GetEncounterData(BiomeType biome);
  Engine::Task<> AddShells();

 private:
  void Init() override;
  float StartOfColumn(float room) const override { return -room / 2; }
};

}  // namespace Game
