#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/base/ordered_map.h"
#include "engine/json/json.h"
#include "engine/reflect/described.h"
#include "engine/reflect/value.h"

namespace Game {

class IPlayerFacts;

// What a live event makes of one row of static data as long as it runs.
struct OverrideInfo {
  explicit OverrideInfo(Engine::Json data);

  Engine::Json Data;     // the new values by their members' names; what begins with "$" is no member
  std::string ID;        // of the row
  std::string DataType;  // the class of the row, without namespace

  bool NewTable = false;  // no table has rows of that class, so nobody would see the row
  bool Added = false;     // the row is there only because of this
  Engine::OrderedMap<std::string, Engine::Value> DefaultData;  // the values that were overwritten
};

GAME_ENUM(EventRequirementRules, MustHave, CannotBe, CanOnlyHaveOne)

// What the player must bring to a live event, or leave at home.
struct EventItemRequirements {
  EventRequirementRules Rule = EventRequirementRules::MustHave;
  int Level = 0;  // the lowest that counts
  std::string Category;
  std::string SubCategory;

  EventItemRequirements Clone() const { return *this; }

  static void Describe(Engine::ClassDescription<EventItemRequirements>& about);
};

// Whom a live event is for.
struct EventRequirements {
  std::vector<int> LevelRange;         // the lowest and the highest level of the headquarters
  std::vector<std::string> QuestsIDs;  // that must be completed
  std::vector<EventItemRequirements> Items;

  bool AllowsLevel(int level) const;  // without a range, any
  EventRequirements Clone() const { return *this; }

  static void Describe(Engine::ClassDescription<EventRequirements>& about);
};

// An entry of the news, or a live event that changes static data.
class NewsEvent {
 public:
  bool Enabled = true;
  std::string ID;
  std::string Title;
  std::string Description;
  std::string Image;  // pictures are names of remote files
  std::string SubImage;
  std::string ThumbnailImage;
  std::string ThumbnailTitle;
  std::string ButtonLabel;
  std::string Redirection;  // where the button leads
  int CostHC = 0;
  int PriorityOrder = 0;
  int PlayerLevelRequired = 1;  // below this level of the headquarters it is locked
  bool ShowLockedEvent = true;
  std::optional<EventRequirements> Requirements;
  std::string QuestID;
  Engine::DateTime From;
  Engine::DateTime To;
  std::vector<Engine::Json> Data;
  std::vector<OverrideInfo> Overrides;  // one for each entry of Data

  bool IsRunning(Engine::DateTime serverTime) const { return Enabled && From <= serverTime && serverTime <= To; }
  // Whether the news show it: always when it has no end.
  bool IsActive(Engine::DateTime serverTime) const { return To == Engine::DateTime() || IsRunning(serverTime); }
  void ParseData();  // runs by itself when an event has been read

  static void Describe(Engine::ClassDescription<NewsEvent>& about);
};

// The document with the news. The one with the live events has the same form.
struct RemoteNewsData {
  std::string _id;
  std::string _t;
  std::string name;
  std::vector<std::shared_ptr<NewsEvent>> News;

  // Enables the events that are for players of this level, and no others of those that ask for one.
  RemoteNewsData& FilterEvents(const IPlayerFacts& profile);

  static void Describe(Engine::ClassDescription<RemoteNewsData>& about);
};

}  // namespace Game
