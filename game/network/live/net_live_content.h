#pragma once

#include "game/network/client/net_area.h"

namespace Game {

class EncounterInstance;
struct LiveEvent;
class NetConfiguration;
class NewsEvent;
struct RemoteEventEncounters;

// The news, and the live events: those that ship with the game, with the backend's merged over them.
class NetLiveContent : public NetArea {
 public:
  NetLiveContent(NetConnection& connection, NetConfiguration& configuration)
      : NetArea(connection), configuration_(configuration) {}

  using LiveEvents = std::vector<std::shared_ptr<LiveEvent>>;

  Engine::Event<> OnNewsFetched;
  void FetchNews();
  const std::vector<std::shared_ptr<NewsEvent>>& NewsEvents() const { return newsEvents_; }

  Engine::Event<> OnEventsFetched;
  void FetchEvents();
  void FetchEventsAnew();     // the answer is merged over those that ship with the game; until then, all stays as it is
  void FetchEventsLocally();  // begins again with those that ship with the game

  LiveEvents Events() const;
  LiveEvents WorldMapEvents() const;            // the enabled ones
  LiveEvents WorldMapEncounters() const;        // those that name an encounter
  LiveEvents WorldMapCustomEncounters() const;  // those that bring one
  std::shared_ptr<LiveEvent> GetEventFromEncounterID(std::string_view encounterID) const;  // an enabled one
  std::shared_ptr<LiveEvent> GetEventRelatedToEncounter(const EncounterInstance& encounterInstance) const;

 private:
  void MergeEvents(const Engine::Json& incoming);
  void UseEvents(Engine::Json document);

  NetConfiguration& configuration_;
  std::vector<std::shared_ptr<NewsEvent>> newsEvents_;
  Engine::Json localEventEncounters_;  // with every merge so far
  std::shared_ptr<RemoteEventEncounters> remoteEventEncounters_;
  bool beginsAnew_ = false;
};

}  // namespace Game
