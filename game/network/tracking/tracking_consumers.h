#pragma once

#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "engine/json/json.h"

namespace Game {

class NetManager;

// Passes tracked events on to one service.
class TrackingConsumer : public virtual Engine::Referable {
 public:
  const std::string Name;

  virtual bool ShouldTrack(const std::string& eventName) const;
  virtual void TrackEvent(const std::string& eventName, Engine::Json& parameters) = 0;

 protected:
  explicit TrackingConsumer(std::string name, std::vector<std::string> observedEvents = {})
      : Name(std::move(name)), observedEvents_(std::move(observedEvents)) {}

 private:
  std::vector<std::string> observedEvents_;  // without any, all
};

// The analytics service. It begins once the player's test group is known, and adds what all events have in common.
class DeltaDNATrackingConsumer : public TrackingConsumer {
 public:
  explicit DeltaDNATrackingConsumer(NetManager& client);
  void TrackEvent(const std::string& eventName, Engine::Json& parameters) override;

 private:
  void OnBackendConnected(bool isConnected);
  void OnBackendABGroupFetched();
  Engine::Json CommonParameters() const;

  Engine::Ref<NetManager> client_;
  bool isInitialized_ = false;
};

// The backend's own store of player events, from the login on.
class BackendAnalyticsTrackingConsumer : public TrackingConsumer {
 public:
  explicit BackendAnalyticsTrackingConsumer(NetManager& client);
  void TrackEvent(const std::string& eventName, Engine::Json& parameters) override;

 private:
  Engine::Ref<NetManager> client_;
};

// The attribution service cares for purchases with real money, and the game has none.
class AttributionTrackingConsumer : public TrackingConsumer {
 public:
  AttributionTrackingConsumer() : TrackingConsumer("Attribution", {"transaction"}) {}
  void TrackEvent(const std::string&, Engine::Json&) override {}
};

// The engine's own analytics.
// Waiting: for programmers.
class EngineAnalyticTrackingConsumer : public TrackingConsumer {
 public:
  EngineAnalyticTrackingConsumer() : TrackingConsumer("Engine analytics") {}
  void TrackEvent(const std::string& eventName, Engine::Json& parameters) override;
};

}  // namespace Game
