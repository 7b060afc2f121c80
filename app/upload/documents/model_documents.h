/*
 * Models the three collections as plain values: a document has a list of events, offers or news,
 * and one of events has encounters too. Content grows by inheritance, from ModelContent through
 * ModelBigContent to the store's and the news' own kinds, while the documents share an abstract
 * base. The Describe of a class decides which members are stored and under which keys.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/vectors.h"
#include "engine/json/json.h"
#include "engine/reflect/description.h"
#include "game/data/enumerations/encounter_enumerations.h"

namespace Game {
// A declaration is enough for ConvertToData's return type, but its callers need the full class,
// because the unique_ptr destroys it.
class EncounterData;
}

// Events, offers and news as they are kept in the database in which they are edited, before they are published.
namespace Upload {

struct EventItemRequirements {
  int Level = 0;
  std::string Category, SubCategory;

  EventItemRequirements Clone() const { return *this; }
  static void Describe(Engine::ClassDescription<EventItemRequirements>& about);
};

struct EventRequirements {
  // It starts as 0 and 100; a list that is read replaces both numbers, whatever its length.
  std::vector<int> LevelRange{0, 100};
  std::vector<EventItemRequirements> Items;

  EventRequirements Clone() const { return *this; }
  static void Describe(Engine::ClassDescription<EventRequirements>& about);

 private:
  // Describe is a member, so it may name these although they are private. get_to sets the whole
  // list at once, which keeps the default from staying in front.
  Engine::Json Levels() const { return LevelRange; }
  void SetLevels(const Engine::Json& levels) { levels.get_to(LevelRange); }
};

struct ModelContent {
  std::string ID, From, To;
  bool Enabled = false;
  std::string Title, EncounterID, QuestID;
  EventRequirements Requirements;

  ModelContent Clone() const { return *this; }
  static void Describe(Engine::ClassDescription<ModelContent>& about);
};

struct ModelBigContent : ModelContent {
  std::string Description, ButtonLabel, Image;
  int PriorityOrder = 0;
  int PlayerLevelRequired = 0;
  bool ShowLockedEvent = false;

  static void Describe(Engine::ClassDescription<ModelBigContent>& about);
};

struct ModelStoreContent : ModelBigContent {
  float CostHC = 0;

  static void Describe(Engine::ClassDescription<ModelStoreContent>& about);
};

struct ModelNewsContent : ModelBigContent {
  std::string ThumbnailImage, ThumbnailTitle, Redirection;

  static void Describe(Engine::ClassDescription<ModelNewsContent>& about);
};

struct ModelEncounterData {
  struct ModuleInfo {
    std::string ID, EncounterPopulation, HarvestablePopulation;
    Engine::Vector3 Position{0, 0, 0};

    static void Describe(Engine::ClassDescription<ModuleInfo>& about);
  };

  std::string SceneToLoad, ShellToLoad, Size, RegionID, POI, Name, Description, EncounterType;
  std::string PanelBannerImage, PanelEncounterImage, EncounterIcon;
  std::vector<std::string> SceneWeathers;
  std::string FootStepWeathers, SpawnPrefab;
  Game::EncounterDifficulty Difficulty{};
  std::vector<ModuleInfo> Modules;

  ModelEncounterData Clone() const { return *this; }
  const ModuleInfo* GetModule(std::string_view id) const;      // the first; may be none
  std::unique_ptr<Game::EncounterData> ConvertToData() const;  // always a normal, online one
  static void Describe(Engine::ClassDescription<ModelEncounterData>& about);
};

// The members that tell what an editing view has opened are not stored.
struct ModelDocument {
  // Documents are destroyed through pointers to this base, and TypeTagOf tells them apart by
  // dynamic_cast; both need a virtual member here.
  virtual ~ModelDocument() = default;

  std::string ID;  // twelve bytes, as 24 hexadecimal digits
  std::string ModelName;
  bool EventsGUIOpened = false;

  // Copies the whole derived document for a caller that knows only the base. The lists are copied
  // by value, so the two share nothing.
  virtual std::unique_ptr<ModelDocument> Clone() const = 0;
  static void Describe(Engine::ClassDescription<ModelDocument>& about);
};

struct ModelEventDocument final : ModelDocument {
  std::vector<ModelContent> Events;
  std::vector<ModelEncounterData> Encounters;
  bool EncountersGUIOpened = false;

  // The class is final, so *this is the whole object and no member is lost. The ID is copied too,
  // so an uploaded clone replaces the stored document it came from.
  std::unique_ptr<ModelDocument> Clone() const override { return std::make_unique<ModelEventDocument>(*this); }
  static void Describe(Engine::ClassDescription<ModelEventDocument>& about);
};

struct ModelStoreDocument final : ModelDocument {
  std::vector<ModelStoreContent> Events;

  std::unique_ptr<ModelDocument> Clone() const override { return std::make_unique<ModelStoreDocument>(*this); }
  static void Describe(Engine::ClassDescription<ModelStoreDocument>& about);
};

struct ModelNewsDocument final : ModelDocument {
  std::vector<ModelNewsContent> Events;

  std::unique_ptr<ModelDocument> Clone() const override { return std::make_unique<ModelNewsDocument>(*this); }
  static void Describe(Engine::ClassDescription<ModelNewsDocument>& about);
};

}  // namespace Upload
