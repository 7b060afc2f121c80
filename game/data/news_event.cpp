/*
 * Tells the reflection which members the news and live events have, and prepares events for use
 * once they are read. When the fields of an event are filled, ParseData turns its raw Data into
 * Overrides, which OverwriteDataFields later applies to rows. FilterEvents then decides by
 * headquarters level which events are enabled, and IsRunning relies on that flag.
 */
#include "game/data/news_event.h"

#include "engine/reflect/description.h"
#include "game/data/player_facts.h"

namespace Game {

static const Engine::Described<EventItemRequirements> eventItemRequirementsClass("Game.EventItemRequirements");
static const Engine::Described<EventRequirements> requirements("Game.EventRequirements");
static const Engine::Described<NewsEvent> newsEvent("Game.NewsEvent");
static const Engine::Described<RemoteNewsData> remoteNews("Game.RemoteNewsData");

void EventItemRequirements::Describe(Engine::ClassDescription<EventItemRequirements>& about) {
  about.Field<&EventItemRequirements::Rule>("Rule")
      .Field<&EventItemRequirements::Level>("Level")
      .Field<&EventItemRequirements::Category>("Category")
      .Field<&EventItemRequirements::SubCategory>("SubCategory");
}

void EventRequirements::Describe(Engine::ClassDescription<EventRequirements>& about) {
  about.Field<&EventRequirements::LevelRange>("LevelRange")
      .Field<&EventRequirements::QuestsIDs>("QuestsIDs")
      .Field<&EventRequirements::Items>("Items");
}

// Both ends belong to the range: 5 and 10 allow levels 5 to 10, but not 11. A list with fewer than
// two entries sets no bounds, and entries after the second are ignored.
bool EventRequirements::AllowsLevel(int level) const {
  return LevelRange.size() < 2 || (LevelRange[0] <= level && level <= LevelRange[1]);
}

// Overrides isn't listed because it is derived from Data. The step after loading builds it, when
// Data is already filled.
void NewsEvent::Describe(Engine::ClassDescription<NewsEvent>& about) {
  about.Field<&NewsEvent::Enabled>("Enabled")
      .Field<&NewsEvent::ID>("ID")
      .Field<&NewsEvent::Title>("Title")
      .Field<&NewsEvent::Description>("Description")
      .Field<&NewsEvent::Image>("Image")
      .Field<&NewsEvent::SubImage>("SubImage")
      .Field<&NewsEvent::ThumbnailImage>("ThumbnailImage")
      .Field<&NewsEvent::ThumbnailTitle>("ThumbnailTitle")
      .Field<&NewsEvent::ButtonLabel>("ButtonLabel")
      .Field<&NewsEvent::Redirection>("Redirection")
      .Field<&NewsEvent::CostHC>("CostHC")
      .Field<&NewsEvent::PriorityOrder>("PriorityOrder")
      .Field<&NewsEvent::PlayerLevelRequired>("PlayerLevelRequired")
      .Field<&NewsEvent::ShowLockedEvent>("ShowLockedEvent")
      .Field<&NewsEvent::Requirements>("Requirements")
      .Field<&NewsEvent::QuestID>("QuestID")
      .Field<&NewsEvent::From>("From")
      .Field<&NewsEvent::To>("To")
      .Field<&NewsEvent::Data>("Data")
      .AfterLoad<[](NewsEvent& event, const Engine::Value&) { event.ParseData(); }>();
}

void RemoteNewsData::Describe(Engine::ClassDescription<RemoteNewsData>& about) {
  about.Field<&RemoteNewsData::_id>("_id")
      .Field<&RemoteNewsData::_t>("_t")
      .Field<&RemoteNewsData::name>("name")
      .Field<&RemoteNewsData::News>("News");
}

RemoteNewsData& RemoteNewsData::FilterEvents(const IPlayerFacts& profile) {
  for (const std::shared_ptr<NewsEvent>& event : News) {
    // Events without a full level range keep the flag they were read with. AllowsLevel would
    // return true for them, so calling it here would switch on an event that came disabled.
    if (!event || !event->Requirements || event->Requirements->LevelRange.size() < 2) continue;
    // The flag is set both ways, so another call after the player's level has risen can enable
    // what an earlier one disabled. Quests and items aren't considered here.
    event->Enabled = event->Requirements->AllowsLevel(profile.HQLevel());
  }
  return *this;
}

void NewsEvent::ParseData() {
  // Clearing first keeps a second run from doubling the entries. It also discards their
  // DefaultData, so it must not run while the overrides are applied, or the old values of the rows
  // are lost.
  Overrides.clear();
  for (const Engine::Json& data : Data) Overrides.emplace_back(data);
}

// Empty when it is no text.
static std::string TextUnder(const char* key, const Engine::Json& data) {
  // A missing key and a value of another type give the same empty text. OverwriteDataFields takes
  // an empty identifier or class as nothing to do.
  const auto text = data.find(key);
  return text != data.end() && text->is_string() ? text->get<std::string>() : std::string();
}

// The texts are read from the member Data, as the parameter has been moved from by then. This
// needs Data to be declared before ID and DataType, since members are initialised in the order of
// their declaration.
OverrideInfo::OverrideInfo(Engine::Json data)
    : Data(std::move(data)), ID(TextUnder("$ID", Data)), DataType(TextUnder("$__Type", Data)) {}

}  // namespace Game
