/*
 * Holds one JSON document of live events together with the typed events read from it, and answers
 * queries on them. A fetch merges the backend's answer over a base document, and UseEvents reads
 * the result and puts both in place. The queries filter copies of that list, and give empty lists
 * or null until a first document has been read. News goes a shorter way, each usable answer
 * replacing the list whole.
 */
#include "game/network/live/net_live_content.h"

#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/client/net_configuration.h"
#include "game/network/live/live_event.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

static Engine::Json BuiltInEvents(std::string_view name) {
  const std::string address = "DB/Rovazoda_Remote_Events/" + std::string(name);
  const std::optional<std::string> text = Engine::Assets::Text(address);
  // Answers are merged over a built-in document, so an absent one is an exception rather than an
  // empty start.
  if (!text) throw std::runtime_error(address + " is missing.");
  return Engine::ParseJson(*text);
}

// Objects member by member, lists place by place. Null changes nothing.
static void MergeOver(Engine::Json& stored, const Engine::Json& incoming) {
  if (stored.is_object() && incoming.is_object()) {
    for (const auto& [name, value] : incoming.items()) MergeOver(stored[name], value);
  } else if (stored.is_array() && incoming.is_array()) {
    // Places are matched by index, so [1, 2] with [null, 5] over it becomes [1, 5]. A shorter list
    // leaves the tail of the stored one, and a merge can't remove entries.
    for (size_t place = 0; place < incoming.size(); ++place) MergeOver(stored[place], incoming[place]);
  } else if (!incoming.is_null()) {
    stored = incoming;
  }
}

template <class Test>
static NetLiveContent::LiveEvents EventsWhere(NetLiveContent::LiveEvents events, Test isWanted) {
  // The list came by value, so only this copy loses entries; the events themselves are shared with
  // the caller's list.
  std::erase_if(events, [&](const std::shared_ptr<LiveEvent>& event) { return !isWanted(*event); });
  return events;
}

template <class Test>
static std::shared_ptr<LiveEvent> FirstEventWhere(NetLiveContent::LiveEvents events, Test isWanted) {
  events = EventsWhere(std::move(events), isWanted);
  return events.empty() ? nullptr : events.front();
}

void NetLiveContent::FetchNews() {
  if (!connection_.ConnectedToBackend()) return Engine::Log::Warning("FetchNews: the backend is not connected.");
  connection_.StartCloudFunctionRequest("fetchNews", Engine::Json::object(), [this](const auto& answer) {
    const auto document = CloudAnswers::DocumentUnderResponse(answer.Result);
    // An answer without news keeps the old list and raises nothing.
    if (!document || CloudAnswers::Member(*document, "News").is_null()) return;
    newsEvents_ = Engine::Serializer().Read<RemoteNewsData>(*document).News;
    std::erase(newsEvents_, nullptr);
    OnNewsFetched.Raise();
  });
}

void NetLiveContent::FetchEventsLocally() {
  UseEvents(BuiltInEvents("Events-default"));
}

void NetLiveContent::FetchEventsAnew() {
  // The flag lasts until a document has been read, so if this request fails, the next merge still
  // starts from the built-in events.
  beginsAnew_ = true;
  FetchEvents();
}

void NetLiveContent::FetchEvents() {
  // Queries have the built-in events to show while the answer is on its way. In the debug setting
  // a built-in file takes the place of the request.
  if (!remoteEventEncounters_) FetchEventsLocally();
  if (configuration_.DebugRemoteEvents) return MergeEvents(BuiltInEvents("Events-debug"));
  if (!connection_.Connected()) return;
  connection_.StartCloudFunctionRequest("fetchEvents", Engine::Json::object(), [this](const auto& answer) {
    if (const auto document = CloudAnswers::DocumentUnderResponse(answer.Result)) MergeEvents(*document);
  });
}

void NetLiveContent::MergeEvents(const Engine::Json& incoming) {
  Engine::Json merged = beginsAnew_ ? BuiltInEvents("Events-default") : localEventEncounters_;
  MergeOver(merged, incoming);
  UseEvents(std::move(merged));
  OnEventsFetched.Raise();
}

// A document that can't be read throws, and leaves no trace in the later ones.
void NetLiveContent::UseEvents(Engine::Json document) {
  // Read before the move below empties the document, and before the flag is cleared.
  remoteEventEncounters_ = std::make_shared<RemoteEventEncounters>(RemoteEventEncounters::Read(document));
  localEventEncounters_ = std::move(document);
  beginsAnew_ = false;
}

NetLiveContent::LiveEvents NetLiveContent::Events() const {
  return remoteEventEncounters_ ? remoteEventEncounters_->Events : LiveEvents();
}

NetLiveContent::LiveEvents NetLiveContent::WorldMapEvents() const {
  return EventsWhere(Events(), [](const LiveEvent& event) { return event.Enabled; });
}

NetLiveContent::LiveEvents NetLiveContent::WorldMapEncounters() const {
  return EventsWhere(Events(), [](const LiveEvent& event) { return !event.EncounterID.empty(); });
}

NetLiveContent::LiveEvents NetLiveContent::WorldMapCustomEncounters() const {
  return remoteEventEncounters_ ? remoteEventEncounters_->GetEncounters() : LiveEvents();
}

std::shared_ptr<LiveEvent> NetLiveContent::GetEventFromEncounterID(std::string_view encounterID) const {
  return FirstEventWhere(WorldMapEvents(), [&](const LiveEvent& event) { return event.EncounterID == encounterID; });
}

std::shared_ptr<LiveEvent> NetLiveContent::GetEventRelatedToEncounter(
    const EncounterInstance& encounterInstance) const {
  // A custom encounter finds its event even when that is disabled; for others only enabled events
  // count.
  if (encounterInstance.IsCustomLiveEncounter()) {
    return FirstEventWhere(Events(), [&](const LiveEvent& event) { return event.ID == encounterInstance.EventID; });
  }
  return GetEventFromEncounterID(encounterInstance.EncounterID());
}

}  // namespace Game
