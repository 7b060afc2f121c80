#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/data/news_event.h"
#include "game/data/records/quests/fsm_quest_data.h"
#include "game/data/records/world/custom_live_encounter_data.h"

namespace Game {

class QuestData;

// The events document. Its keys are the names of the members.

// The quest that a live event has for players of some levels.
struct EventTier {
  std::optional<EventRequirements> Requirements;  // only their levels count
  std::shared_ptr<Game::QuestData> QuestData;
  Game::FSMQuestData FSMQuestData;

  bool IsEventTierForLevel(int level) const { return !Requirements || Requirements->AllowsLevel(level); }
  bool IsQuestId(std::string_view questId) const;

  static void Describe(Engine::ClassDescription<EventTier>& about);
};

// An encounter or a row of quests that is published for a time, without a new build.
struct LiveEvent {
  std::string ID;
  std::string From;  // dates, kept as they were written: the identifiers of its quests hold this text
  std::string To;
  bool Enabled = false;
  std::string Title;
  std::string EncounterID;
  std::string QuestID;  // what the identifiers of its quests begin with
  std::optional<EventRequirements> Requirements;
  std::vector<EventTier> EventTiers;
  std::optional<CustomLiveEncounterData> EncounterCustomData;

  bool HasQuestRequirements() const { return Requirements && !Requirements->QuestsIDs.empty(); }
  std::unique_ptr<EncounterData> GetConvertedEncounterData() const;  // none without an encounter of its own
  std::string ToString() const;

  static void Describe(Engine::ClassDescription<LiveEvent>& about);
};

struct RemoteEventEncounters {
  std::string _id;
  std::string _t;
  std::string name;
  std::vector<std::shared_ptr<LiveEvent>> Events;

  static RemoteEventEncounters Read(const Engine::Json& document);  // throws Engine::JsonError

  std::vector<std::shared_ptr<LiveEvent>> GetEncounters() const;              // the events that bring one of their own
  RemoteEventEncounters& FilterEvents(const IPlayerFacts&) { return *this; }  // everybody learns of every event

  static void Describe(Engine::ClassDescription<RemoteEventEncounters>& about);
};

}  // namespace Game
