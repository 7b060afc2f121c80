/*
 * Turns the backend's configuration document into the settings that other code reads, and raises
 * events where others must react. ParseConfig runs the readers in a fixed order, and each stores
 * its values as it goes. A missing required key ends the parse by an exception, and what was
 * stored before it stays. Optional keys fall back to the value held so far or to a fixed default.
 */
#include "game/network/client/net_configuration.h"

#include "engine/base/log.h"
#include "game/core/events/cheat_event_dispatcher.h"
#include "game/core/json/json_token_extentions.h"

namespace Game {

namespace {

struct MissingSetting : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Settings are texts; a number or a flag counts as the text that it is written with.
std::optional<std::string> FindSetting(const Engine::Json& document, std::string_view key) {
  // A JSON null counts as absent, so a required key that is null fails like a missing one.
  const Engine::Json* value = JsonTokenExtentions::FindMember(document, key);
  if (!value || value->is_null()) return std::nullopt;
  // Printing lets 5 and "5", or true and "true", read alike. A string is taken directly, as
  // printing would put quotes around it.
  return value->is_string() ? value->get<std::string>() : Engine::PrintJson(*value);
}

std::string NeedSetting(const Engine::Json& document, const char* key) {
  const std::optional<std::string> text = FindSetting(document, key);
  if (!text) throw MissingSetting(key);
  return *text;
}

// Three answers: " True " gives true, "false" gives false, and "1" or an absent text gives none,
// so that each caller picks its own fallback.
std::optional<bool> AsSwitch(const std::optional<std::string>& text) {
  const std::string word = Engine::ToLower(Engine::Trim(text.value_or("")));
  if (word != "true" && word != "false") return std::nullopt;
  return word == "true";
}

// An interval of 0 would mean a request in every frame.
void ReadInterval(const Engine::Json& document, const char* key, float& interval) {
  // Only a missing key fails the parse. "abc" becomes 0 and "-1" stays negative, and both leave
  // the interval as it was.
  const float seconds = Engine::Parse<float>(NeedSetting(document, key)).value_or(0);
  if (seconds > 0) interval = seconds;
}

}  // namespace

void NetConfiguration::SetCheatsEnabled(bool enabled) {
  // The new value is stored before the event goes out, so handlers that ask CheatsEnabled see it.
  // Setting the same value again raises nothing.
  if (std::exchange(cheats_, enabled) != enabled) Event::CheatEventDispatcher::RaiseEnableDebugger(enabled);
}

bool NetConfiguration::ParseConfig(const Engine::Json& document) {
  try {
    ReadInterval(document, "retryInterval", retryInterval_);
    ReadInterval(document, "keepAlive", keepAliveInterval_);
    ReadAddresses(document);
    ReadAvailability(document);
    ReadSwitches(document);
  } catch (const MissingSetting& key) {
    Engine::Log::Error("NetManager: The configuration lacks \"{0}\".", key.what());
    return false;
  }
  // Reached only when no required key was missing, so a refused document changes no quality
  // settings.
  TellQuality(document);
  return true;
}

void NetConfiguration::RefuseOlderServer() {
  isServerOlder_ = true;
  OnUpgradeRequired.Raise();
}

void NetConfiguration::ReadAddresses(const Engine::Json& document) {
  ServerAddress = NeedSetting(document, "webserver");
  backendAppID_ = NeedSetting(document, "backendAppID");
  connection_.SetTitle(backendAppID_);
  realtimeID_ = NeedSetting(document, "roomServiceRealtimeID");
  chatID_ = NeedSetting(document, "roomServiceChatID");
  // Unlike the market addresses, an absent ID clears the earlier one.
  TradePostPlayerId = FindSetting(document, "TradePostPlayerId").value_or("");
}

void NetConfiguration::ReadAvailability(const Engine::Json& document) {
  const std::optional<std::string> buildLetter = FindSetting(document, "buildLetter");
  if (!buildLetter) Engine::Log::Error("NetManager: The configuration lacks \"buildLetter\".");
  BuildLetter = buildLetter.value_or(BuildLetter);
  AvailableString = FindSetting(document, "availableText").value_or(AvailableString);
  // A document that gets this far lifts an earlier RefuseOlderServer.
  isServerOlder_ = false;
  // Text that is neither true nor false closes the game to this version, whereas for cheats it
  // keeps the current state.
  available_ = AsSwitch(NeedSetting(document, "available")).value_or(false);
  AndroidMarketURL = FindSetting(document, "androidMarketURL").value_or(AndroidMarketURL);
  IosMarketURL = FindSetting(document, "iosMarketURL").value_or(IosMarketURL);
}

void NetConfiguration::ReadSwitches(const Engine::Json& document) {
  SetCheatsEnabled(AsSwitch(NeedSetting(document, "cheats")).value_or(cheats_));
  DebugRemoteEvents = AsSwitch(FindSetting(document, "debugRemoteEvents")).value_or(DebugRemoteEvents);
  AdsTestMode = AsSwitch(FindSetting(document, "adsTestMode")).value_or(AdsTestMode);
  deltaLive_ = AsSwitch(NeedSetting(document, "deltaLive")).value_or(false);
}

void NetConfiguration::TellQuality(const Engine::Json& document) {
  if (const Engine::Json* level = JsonTokenExtentions::FindMember(document, "defaultQualityLevel")) {
    OnQualityFetched.Raise(*level, true);
  }
  const Engine::Json* profiles = JsonTokenExtentions::FindMember(document, "deviceProfiles");
  // An empty list or object, or a plain value, raises nothing.
  if (profiles && profiles->is_structured() && !profiles->empty()) OnQualityFetched.Raise(*profiles, false);
}

}  // namespace Game
