#pragma once

#include <optional>

#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/records/items/item_data.h"

namespace Game {

// What an encounter has beyond its title and texts. Encounters that come from no table are made of it.
struct EncounterFields {
  std::string SpawnPrefab;
  ResourcePath PanelBannerImage;
  ResourcePath PanelMiddleImage;  // only of a boss
  ResourcePath PanelEncounterImage;
  ResourcePath EncounterIcon;
  int LiveEndScore = 0;
  std::string LeaderboardName;
  std::string FlashLight;
  std::vector<std::string> CameraWeathers;
  std::vector<std::string> SceneWeathers;
  std::optional<std::string> FootStepWeathers;
  std::optional<std::string> SprintWeathers;
  EncounterGenerationType EncounterGeneration = EncounterGenerationType::randomEncounter;
  bool Unique = false;
  int Weight = 0;
  int MinimumPlayerLevel = 0;
  int MaximumPlayerLevel = 0;
  TimerDuration EncounterTimeExpire;
  Game::EncounterType EncounterType = Game::EncounterType::normal;
  ResourceList PotentialLoots;
  BiomeType Biome = BiomeType::Tundra;
  std::vector<ShellTag> Tags;
  GameplayEffects::GameplayTagCollection GameplayTags;
  std::string ShellToLoad;
  std::string Size;
  std::string SceneToLoad;
  bool SpawnInside = false;
  std::string RegionID;
  std::string POI;
  bool OnlineEncounter = false;
  bool FromServer = false;
  std::vector<std::string> Names;
  std::optional<ResourceList> OverrideExploreEntry;

  static void Describe(Engine::ClassDescription<EncounterFields>& about);
};

// An action level that the player starts from the world map: what to load, where it stands, who may meet it.
class EncounterData : public MenuItemData, public virtual ISpawnableItem {
 public:
  EncounterData() = default;
  explicit EncounterData(EncounterFields encounter) : encounter_(std::move(encounter)) {}

  const std::string& SpawnPrefab() const override { return encounter_.SpawnPrefab; }  // the marker on the map
  void SetSpawnPrefab(const std::string& prefab) override { encounter_.SpawnPrefab = prefab; }

  // Its panel
  const ResourcePath& PanelBannerImage() const { return encounter_.PanelBannerImage; }
  const ResourcePath& PanelMiddleImage() const { return encounter_.PanelMiddleImage; }
  const ResourcePath& PanelEncounterImage() const { return encounter_.PanelEncounterImage; }
  const ResourcePath& EncounterIcon() const { return encounter_.EncounterIcon; }
  const ResourceList& PotentialLoots() const { return encounter_.PotentialLoots; }
  const std::string& LeaderboardName() const { return encounter_.LeaderboardName; }
  int LiveEndScore() const { return encounter_.LiveEndScore; }  // at which its leaderboard's progress is full

  // Its place on the map
  EncounterGenerationType EncounterGeneration() const { return encounter_.EncounterGeneration; }
  Game::EncounterType EncounterType() const { return encounter_.EncounterType; }
  bool Unique() const { return encounter_.Unique; }  // the player meets only one at a time
  int Weight() const { return encounter_.Weight; }
  int MinimumPlayerLevel() const { return encounter_.MinimumPlayerLevel; }
  int MaximumPlayerLevel() const { return encounter_.MaximumPlayerLevel; }
  TimerDuration EncounterTimeExpire() const { return encounter_.EncounterTimeExpire; }  // 0: it stays
  const std::string& RegionID() const { return encounter_.RegionID; }
  const std::string& POI() const { return encounter_.POI; }
  std::string Position() const { return encounter_.RegionID + "." + encounter_.POI; }
  const std::vector<std::string>& Names() const { return encounter_.Names; }  // keys; one is drawn for each instance
  std::string DrawName();
  // What exploring costs in place of the cost for the encounter's level. Empty is free, none changes nothing.
  const std::optional<ResourceList>& OverrideExploreEntry() const { return encounter_.OverrideExploreEntry; }
  bool OnlineEncounter() const { return encounter_.OnlineEncounter; }  // shared with other players
  bool FromServer() const { return encounter_.FromServer; }            // described by a live event, by no table

  // Its level
  const std::string& SceneToLoad() const { return encounter_.SceneToLoad; }
  const std::string& ShellToLoad() const { return encounter_.ShellToLoad; }
  void SetShellToLoad(const std::string& shell) { encounter_.ShellToLoad = shell; }
  const std::string& Size() const { return encounter_.Size; }  // of the shell: "50x40", width and depth
  BiomeType Biome() const { return encounter_.Biome; }
  const std::vector<ShellTag>& Tags() const { return encounter_.Tags; }
  const GameplayEffects::GameplayTagCollection& GameplayTags() const { return encounter_.GameplayTags; }
  bool SpawnInside() const { return encounter_.SpawnInside; }
  const std::string& FlashLight() const { return encounter_.FlashLight; }
  const std::vector<std::string>& CameraWeathers() const { return encounter_.CameraWeathers; }
  const std::vector<std::string>& SceneWeathers() const { return encounter_.SceneWeathers; }
  // Addresses of what characters kick up. With an empty one it is nothing, with none each keeps his own.
  const std::optional<std::string>& FootStepWeathers() const { return encounter_.FootStepWeathers; }
  const std::optional<std::string>& SprintWeathers() const { return encounter_.SprintWeathers; }
  void SetWeather(const EncounterFields& from);  // and the light; test scenes choose their own

  static void Describe(Engine::ClassDescription<EncounterData>& about);

 private:
  EncounterFields encounter_;
};

std::string ToText(const EncounterData& encounter);

}  // namespace Game
