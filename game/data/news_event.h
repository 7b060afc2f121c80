#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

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

  bool Added = false;                                          // the row is there only because of this
  Engine::OrderedMap<std::string, Engine::Value> DefaultData;  // the values that were overwritten
};

// Whom a live event is for.
struct EventRequirements {
  std::vector<int> LevelRange;  // the lowest and the highest level of the headquarters

  static void Describe(Engine::ClassDescription<EventRequirements>& about);
};

// An entry of the news, or a live event that changes static data.
class NewsEvent {
 public:
  bool Enabled = true;
  std::optional<EventRequirements> Requirements;
  std::vector<Engine::Json> Data;
  std::vector<OverrideInfo> Overrides;  // one for each entry of Data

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
