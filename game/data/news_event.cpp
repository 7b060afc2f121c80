#include "game/data/news_event.h"

#include "engine/reflect/description.h"
#include "game/data/player_facts.h"

namespace Game {

static const Engine::Described<EventRequirements> requirements("Game.EventRequirements");
static const Engine::Described<NewsEvent> newsEvent("Game.NewsEvent");
static const Engine::Described<RemoteNewsData> remoteNews("Game.RemoteNewsData");

void EventRequirements::Describe(Engine::ClassDescription<EventRequirements>& about) {
  about.Field<&EventRequirements::LevelRange>("LevelRange");
}

void NewsEvent::Describe(Engine::ClassDescription<NewsEvent>& about) {
  about.Field<&NewsEvent::Enabled>("Enabled")
      .Field<&NewsEvent::Requirements>("Requirements")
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
    if (!event || !event->Requirements || event->Requirements->LevelRange.size() < 2) continue;
    const std::vector<int>& range = event->Requirements->LevelRange;
    event->Enabled = range[0] <= profile.HQLevel() && profile.HQLevel() <= range[1];
  }
  return *this;
}

void NewsEvent::ParseData() {
  Overrides.clear();
  for (const Engine::Json& data : Data) Overrides.emplace_back(data);
}

// Empty when it is no text.
static std::string TextUnder(const char* key, const Engine::Json& data) {
  const auto text = data.find(key);
  return text != data.end() && text->is_string() ? text->get<std::string>() : std::string();
}

OverrideInfo::OverrideInfo(Engine::Json data)
    : Data(std::move(data)), ID(TextUnder("$ID", Data)), DataType(TextUnder("$__Type", Data)) {}

}  // namespace Game
