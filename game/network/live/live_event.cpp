/*
 * Tells the serializer how the events document maps to its types, reads it, and derives encounters
 * from it. Read prepares a serializer of its own for each document and cleans the list of events.
 * Afterwards GetEncounters picks the events that bring an encounter, and GetConvertedEncounterData
 * makes that encounter's data.
 */
#include "game/network/live/live_event.h"

#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "game/core/log/slog.h"
#include "game/data/cells/table_converters.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/quests/quest_data.h"

namespace Game {

static const Engine::Described<EventTier> eventTierClass("Game.EventTier");
static const Engine::Described<LiveEvent> liveEventClass("Game.LiveEvent");
static const Engine::Described<RemoteEventEncounters> remoteEventEncountersClass("Game.RemoteEventEncounters");

void EventTier::Describe(Engine::ClassDescription<EventTier>& about) {
  // The texts are keys of the document: renaming a member must leave its text alone, and a new
  // member needs a line here to be read.
  about.Field<&EventTier::Requirements>("Requirements")
      .Field<&EventTier::QuestData>("QuestData")
      .Field<&EventTier::FSMQuestData>("FSMQuestData");
}

bool EventTier::IsQuestId(std::string_view questId) const {
  // A tier without a quest matches no identifier.
  return QuestData && QuestData->ID() == questId;
}

void LiveEvent::Describe(Engine::ClassDescription<LiveEvent>& about) {
  about.Field<&LiveEvent::ID>("ID")
      .Field<&LiveEvent::From>("From")
      .Field<&LiveEvent::To>("To")
      .Field<&LiveEvent::Enabled>("Enabled")
      .Field<&LiveEvent::Title>("Title")
      .Field<&LiveEvent::EncounterID>("EncounterID")
      .Field<&LiveEvent::QuestID>("QuestID")
      .Field<&LiveEvent::Requirements>("Requirements")
      .Field<&LiveEvent::EventTiers>("EventTiers")
      .Field<&LiveEvent::EncounterCustomData>("EncounterCustomData");
}

std::unique_ptr<EncounterData> LiveEvent::GetConvertedEncounterData() const {
  if (!EncounterCustomData) return nullptr;
  // The caller owns the result. The event's own ID and switch replace whatever the custom data
  // brought, so the encounter goes by the event's identity.
  std::unique_ptr<EncounterData> data = EncounterCustomData->ConvertToData();
  data->SetID(ID);
  data->SetEnabled(Enabled);
  return data;
}

std::string LiveEvent::ToString() const {
  return Engine::Format("[ID={0}, EncounterID={1}]", SLog::P(ID), SLog::P(EncounterID));
}

void RemoteEventEncounters::Describe(Engine::ClassDescription<RemoteEventEncounters>& about) {
  about.Field<&RemoteEventEncounters::_id>("_id")
      .Field<&RemoteEventEncounters::_t>("_t")
      .Field<&RemoteEventEncounters::name>("name")
      .Field<&RemoteEventEncounters::Events>("Events");
}

RemoteEventEncounters RemoteEventEncounters::Read(const Engine::Json& document) {
  Engine::Serializer serializer;
  // Converters and context must be in place before Read, which needs them for the quests within
  // the tiers.
  RegisterTableConverters(serializer);  // a tier's quest is written like a row of the table
  serializer.SetContext(FindMetaData());
  auto read = serializer.Read<RemoteEventEncounters>(document);
  // GetEncounters dereferences each event without a check, so empty pointers must go here.
  std::erase(read.Events, nullptr);
  return read;
}

std::vector<std::shared_ptr<LiveEvent>> RemoteEventEncounters::GetEncounters() const {
  // Copies the list but shares the events, so Events stays complete while a change to a returned
  // event shows in both. An event that merely names an EncounterID is left out.
  std::vector<std::shared_ptr<LiveEvent>> encounters = Events;
  std::erase_if(encounters, [](const auto& event) { return !event->EncounterCustomData; });
  return encounters;
}

}  // namespace Game
