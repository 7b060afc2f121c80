#pragma once

#include "game/network/client/net_area.h"

namespace Game {

// What the backend's configuration document says.
class NetConfiguration : public NetArea {
 public:
  explicit NetConfiguration(NetConnection& connection) : NetArea(connection) {}

  Engine::Event<> OnConfigReceived;   // after each document that lets this version play
  Engine::Event<> OnUpgradeRequired;  // after each that doesn't
  // With the default quality level (true), then with the device profiles (false).
  Engine::Event<const Engine::Json&, bool> OnQualityFetched;

  std::string ServerAddress;    // of remote content
  std::string AvailableString;  // for the player whose version is refused
  std::string AndroidMarketURL;
  std::string IosMarketURL;
  std::string BuildLetter;
  std::string TradePostPlayerId;  // whose offers the trade post shows; may be empty
  bool DebugRemoteEvents = false;
  bool AdsTestMode = false;

  bool IsVersionAvailable() const { return available_ && !isServerOlder_; }
  bool IsServerOlder() const { return isServerOlder_; }
  bool CheatsEnabled() const { return cheats_; }
  void SetCheatsEnabled(bool enabled);
  bool DeltaLive() const { return deltaLive_; }  // analytics count as those of real players
  const std::string& TitleID() const { return connection_.Title(); }
  const std::string& RealtimeID() const { return realtimeID_; }
  const std::string& ChatID() const { return chatID_; }

  const std::string& BackendAppID() const { return backendAppID_; }  // the game's title
  float RetryInterval() const { return retryInterval_; }             // seconds
  float KeepAliveInterval() const { return keepAliveInterval_; }     // seconds

  // Applies key after key; false, and a line in the log, at a required one that is missing.
  bool ParseConfig(const Engine::Json& document);
  void RefuseOlderServer();  // until it has a document for this version

 private:
  void ReadAddresses(const Engine::Json& document);
  void ReadAvailability(const Engine::Json& document);
  void ReadSwitches(const Engine::Json& document);
  void TellQuality(const Engine::Json& document);

  float retryInterval_ = 5;
  float keepAliveInterval_ = 30;
  std::string backendAppID_;
  std::string realtimeID_;
  std::string chatID_;
  bool available_ = true;
  bool isServerOlder_ = false;
  bool cheats_ = false;
  bool deltaLive_ = false;
};

}  // namespace Game
