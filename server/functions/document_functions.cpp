/*
 * Answers what the game asks about its configuration, news, events, gachas and the player's
 * segment. The functions read the documents of the call and store nothing. News and events take
 * the same way through CurrentEntries, which gives repeating entries the dates of their round at
 * the time of the call.
 */
#include "engine/device/digest.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

static Json GetConfig(Call& call, const CheckedJson&) {
  Json answer;
  Json& configuration = answer["Data"]["configuration"] = call.Documents.Configuration;
  configuration.emplace("webserver", call.FilesAddress);  // unless the operator names another
  // Replaces what the operator has set, unlike the line above.
  if (call.IsFromOlderGame) configuration["available"] = "false";
  return answer;
}
static const CloudFunction getConfigFunction("getConfig", &GetConfig, Access::AnyTicket);

static Json CurrentEntries(const Call& call, const std::string& name, const std::vector<Scheduled>& entries) {
  Json document{{"name", name}, {name, Json::array()}};
  // Nothing is left out by date: entries that haven't begun and those that are over go out too.
  for (const Round<Scheduled>& round : RoundsAround(entries, call.Now)) document[name].push_back(round.Entry());
  return AsDocument(name, std::move(document));
}

static Json FetchNews(Call& call, const CheckedJson&) {
  return CurrentEntries(call, "News", call.Documents.News);
}
static const CloudFunction fetchNewsFunction("fetchNews", &FetchNews);

static Json FetchEvents(Call& call, const CheckedJson&) {
  return CurrentEntries(call, "Events", call.Documents.Events);
}
static const CloudFunction fetchEventsFunction("fetchEvents", &FetchEvents);

static Json FetchGachaData(Call& call, const CheckedJson&) {
  return AsDocument("Gacha", {{"GachaData", call.Documents.GachaTable}});
}
static const CloudFunction fetchGachaDataFunction("fetchGachaData", &FetchGachaData);

static Json FetchPlayerCommonData(Call& call, const CheckedJson&) {
  return AsDocument("Common", {{"isDeveloper", call.Documents.Developers.contains(call.Player)}});
}
static const CloudFunction fetchPlayerCommonDataFunction("fetchPlayerCommonData", &FetchPlayerCommonData);

static Json GetABSegment(Call& call, const CheckedJson&) {
  const std::vector<std::string>& segments = call.Documents.Segments;
  // Eight hex digits fit into 32 bits, so stoul can take them on every platform. The same player
  // gets the same lot each time, and so the same segment while the list stays as it is. With 3
  // segments a lot of 10 gives index 1.
  const size_t lot = std::stoul(Engine::Sha256Text(call.Player).substr(0, 8), nullptr, 16);
  // An empty list must be caught before the remainder, which would divide by zero.
  return {{"abGroup", segments.empty() ? "" : segments[lot % segments.size()]}};
}
static const CloudFunction getABSegmentFunction("getABSegment", &GetABSegment);

}  // namespace Server
