/*
 * Ties the stored classes to the keys under which their members stand in JSON. The static objects
 * give each class a name, and its Describe lists the members, beginning with its base where it has
 * one. The same descriptions serve the database, the tool's files and ConvertToData, so changing a
 * key affects all three.
 */
#include "app/upload/documents/model_documents.h"

#include "engine/base/find.h"
#include "engine/json/serializer.h"
#include "engine/reflect/described.h"
#include "game/data/records/world/custom_live_encounter_data.h"
#include "game/data/records/world/encounter_data.h"

namespace Upload {

// There is one for each class with a Describe in here, the nested ModuleInfo and the abstract
// ModelDocument included. ModuleInfo goes by a name without the class around it.
static const Engine::Described<EventItemRequirements> eventItemRequirementsClass("Upload.EventItemRequirements");
static const Engine::Described<EventRequirements> eventRequirementsClass("Upload.EventRequirements");
static const Engine::Described<ModelContent> modelContentClass("Upload.ModelContent");
static const Engine::Described<ModelBigContent> modelBigContentClass("Upload.ModelBigContent");
static const Engine::Described<ModelStoreContent> modelStoreContentClass("Upload.ModelStoreContent");
static const Engine::Described<ModelNewsContent> modelNewsContentClass("Upload.ModelNewsContent");
static const Engine::Described<ModelEncounterData::ModuleInfo> moduleInfoClass("Upload.ModuleInfo");
static const Engine::Described<ModelEncounterData> modelEncounterDataClass("Upload.ModelEncounterData");
static const Engine::Described<ModelDocument> modelDocumentClass("Upload.ModelDocument");
static const Engine::Described<ModelEventDocument> modelEventDocumentClass("Upload.ModelEventDocument");
static const Engine::Described<ModelStoreDocument> modelStoreDocumentClass("Upload.ModelStoreDocument");
static const Engine::Described<ModelNewsDocument> modelNewsDocumentClass("Upload.ModelNewsDocument");

void EventItemRequirements::Describe(Engine::ClassDescription<EventItemRequirements>& about) {
  about.Field<&EventItemRequirements::Level>("Level")
      .Field<&EventItemRequirements::Category>("Category")
      .Field<&EventItemRequirements::SubCategory>("SubCategory");
}

// LevelRange goes through two private accessors, while Items is a plain field. Read as a plain
// field, a stored 5 and 20 would follow the default and give 0, 100, 5, 20; through SetLevels it
// gives 5, 20.
void EventRequirements::Describe(Engine::ClassDescription<EventRequirements>& about) {
  // A list that is read into would keep its default before what comes.
  about.Property<&EventRequirements::Levels, &EventRequirements::SetLevels>("LevelRange")
      .Field<&EventRequirements::Items>("Items");
}

// The keys are texts of their own, so a member can be renamed freely, but a renamed key no longer
// finds the values that are already stored.
void ModelContent::Describe(Engine::ClassDescription<ModelContent>& about) {
  about.Field<&ModelContent::ID>("ID")
      .Field<&ModelContent::From>("From")
      .Field<&ModelContent::To>("To")
      .Field<&ModelContent::Enabled>("Enabled")
      .Field<&ModelContent::Title>("Title")
      .Field<&ModelContent::EncounterID>("EncounterID")
      .Field<&ModelContent::QuestID>("QuestID")
      .Field<&ModelContent::Requirements>("Requirements");
}

// Base refers to ModelContent's own description, so a key added there reaches store and news
// content without a change here.
void ModelBigContent::Describe(Engine::ClassDescription<ModelBigContent>& about) {
  about.Base<ModelContent>()
      .Field<&ModelBigContent::Description>("Description")
      .Field<&ModelBigContent::ButtonLabel>("ButtonLabel")
      .Field<&ModelBigContent::Image>("Image")
      .Field<&ModelBigContent::PriorityOrder>("PriorityOrder")
      .Field<&ModelBigContent::PlayerLevelRequired>("PlayerLevelRequired")
      .Field<&ModelBigContent::ShowLockedEvent>("ShowLockedEvent");
}

void ModelStoreContent::Describe(Engine::ClassDescription<ModelStoreContent>& about) {
  about.Base<ModelBigContent>().Field<&ModelStoreContent::CostHC>("CostHC");
}

void ModelNewsContent::Describe(Engine::ClassDescription<ModelNewsContent>& about) {
  about.Base<ModelBigContent>()
      .Field<&ModelNewsContent::ThumbnailImage>("ThumbnailImage")
      .Field<&ModelNewsContent::ThumbnailTitle>("ThumbnailTitle")
      .Field<&ModelNewsContent::Redirection>("Redirection");
}

void ModelEncounterData::ModuleInfo::Describe(Engine::ClassDescription<ModuleInfo>& about) {
  about.Field<&ModuleInfo::ID>("ID")
      .Field<&ModuleInfo::EncounterPopulation>("EncounterPopulation")
      .Field<&ModuleInfo::HarvestablePopulation>("HarvestablePopulation")
      .Field<&ModuleInfo::Position>("Position");
}

// ConvertToData writes an encounter with these keys and reads it as Game::CustomLiveEncounterData,
// so a key must stay one that this class knows if its value is to arrive.
void ModelEncounterData::Describe(Engine::ClassDescription<ModelEncounterData>& about) {
  about.Field<&ModelEncounterData::SceneToLoad>("SceneToLoad")
      .Field<&ModelEncounterData::ShellToLoad>("ShellToLoad")
      .Field<&ModelEncounterData::Size>("Size")
      .Field<&ModelEncounterData::RegionID>("RegionID")
      .Field<&ModelEncounterData::POI>("POI")
      .Field<&ModelEncounterData::Name>("Name")
      .Field<&ModelEncounterData::Description>("Description")
      .Field<&ModelEncounterData::EncounterType>("EncounterType")
      .Field<&ModelEncounterData::PanelBannerImage>("PanelBannerImage")
      .Field<&ModelEncounterData::PanelEncounterImage>("PanelEncounterImage")
      .Field<&ModelEncounterData::EncounterIcon>("EncounterIcon")
      .Field<&ModelEncounterData::SceneWeathers>("SceneWeathers")
      .Field<&ModelEncounterData::FootStepWeathers>("FootStepWeathers")
      .Field<&ModelEncounterData::SpawnPrefab>("SpawnPrefab")
      .Field<&ModelEncounterData::Difficulty>("Difficulty")
      .Field<&ModelEncounterData::Modules>("Modules");
}

// Here the keys differ from the members: ID is stored as "_id", by which the database knows a
// document, and ModelName as "name". The ID of a ModelContent keeps the key "ID" and has no such
// role.
void ModelDocument::Describe(Engine::ClassDescription<ModelDocument>& about) {
  about.Field<&ModelDocument::ID>("_id").Field<&ModelDocument::ModelName>("name");
}

// EncountersGUIOpened isn't named, so it is false again in a document that has just been read.
void ModelEventDocument::Describe(Engine::ClassDescription<ModelEventDocument>& about) {
  about.Base<ModelDocument>().Field<&ModelEventDocument::Events>("Events").Field<&ModelEventDocument::Encounters>(
      "Encounters");
}

void ModelStoreDocument::Describe(Engine::ClassDescription<ModelStoreDocument>& about) {
  about.Base<ModelDocument>().Field<&ModelStoreDocument::Events>("Events");
}

void ModelNewsDocument::Describe(Engine::ClassDescription<ModelNewsDocument>& about) {
  about.Base<ModelDocument>().Field<&ModelNewsDocument::Events>("Events");
}

// The pointer leads into Modules, so it holds only until that list changes or the encounter goes.
const ModelEncounterData::ModuleInfo* ModelEncounterData::GetModule(std::string_view id) const {
  return Engine::FirstOrNone(Modules, id, &ModuleInfo::ID);
}

// As the game will, once it is published.
std::unique_ptr<Game::EncounterData> ModelEncounterData::ConvertToData() const {
  // Goes by way of JSON instead of copying member by member: this encounter is written, read as
  // the game's class, and converted by that class's own ConvertToData. The caller owns the result.
  Engine::Serializer serializer;
  return serializer.Read<Game::CustomLiveEncounterData>(serializer.Write(*this)).ConvertToData();
}

}  // namespace Upload
