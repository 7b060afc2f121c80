/*
 * Loads the content folder in two steps and makes of it the settings that the backend runs on.
 * Read parses the files without asking what they mean; between the steps a caller can still allow
 * cheats or ask for purses; the constructor of Documents then checks the values and sorts them
 * into members. The shop comes before the contests and the keeper's offers, because these are
 * checked against it.
 */
#include "server/documents/documents.h"

#include "engine/base/text.h"
#include "engine/device/files.h"

namespace Server {

// The parser doesn't know the file, so its error is thrown again with the path in front.
static Engine::Json ParseDocument(const std::string& path, const std::string& text) {
  try {
    return Engine::ParseJson(text);
  } catch (const Engine::JsonError& error) {
    throw Engine::JsonError(path + ": " + error.what());
  }
}

DocumentFiles DocumentFiles::Read(const std::filesystem::path& contentFolder) {
  const Engine::Files content(contentFolder);
  const auto read = [&](const std::string& path) { return ParseDocument(path, content.Read(path)); };
  DocumentFiles files;
  // DocumentNamed looks names up with at(), which throws for one that isn't in this list.
  for (const std::string name : {"configuration", "catalogue", "stores", "seasons", "leaderboards", "news", "events"}) {
    files.ByName[name] = read("server/" + name + ".json");
  }
  files.GachaTable = read("tables/shops/GachaData.json");
  files.Characters = read("tables/characters/CharacterData.json");
  const std::string published = "server/published";
  for (auto& [path, bytes] : content.ReadAll(published)) {
    // The result is dropped: parsing here just finds broken JSON at loading. The bytes stay as
    // they were written, and it must happen before they are moved away.
    if (path.ends_with(".json")) ParseDocument(path, bytes);
    // The 1 is for the slash: "server/published/DB/a.json" is kept as "DB/a.json", the form in
    // which PublishedFiles looks for tables.
    files.Published[path.substr(published.size() + 1)] = std::move(bytes);
  }
  return files;
}

static CheckedJson DocumentNamed(const DocumentFiles& files, const std::string& name) {
  return {files.ByName.at(name), "server/" + name + ".json"};
}

Documents::Documents(const DocumentFiles& files)
    : Shop(DocumentNamed(files, "catalogue"), DocumentNamed(files, "stores")),
      GachaTable(files.GachaTable),
      Published(files.Published, DocumentNamed(files, "configuration")["server"]["tablesVersion"]) {
  const CheckedJson configuration = DocumentNamed(files, "configuration");
  Configuration = configuration.Token();
  // Erased from the copy that the game gets. The reads of "server" below go to the original in
  // `files`.
  Configuration.erase("server");
  ConfigurationTitle = configuration["server"]["configAppID"].Name();
  GameTitle = configuration["backendAppID"].Name();
  RoomApplication = configuration["roomServiceRealtimeID"].Name();
  ChatApplication = configuration["roomServiceChatID"].Name();
  // The document holds a text and not a flag, as AllowCheats writes it. Other texts, "True" among
  // them, mean no.
  AllowsCheats = configuration["cheats"].Text() == "true";
  AsksForPurses = files.AsksForPurses;
  for (const CheckedJson& segment : configuration["server"]["abGroups"].Elements()) Segments.push_back(segment.Name());
  for (const CheckedJson& id : configuration["server"]["developers"].Elements()) Developers.insert(id.Name());
  for (const CheckedJson& id : configuration["server"]["tradePostOffers"].Elements()) {
    KeepersOffers.push_back(Shop.KnownItem(id));
  }
  // Required just when something is on offer. IsKeeper compares in upper case, so it is stored
  // that way.
  if (!KeepersOffers.empty()) Keeper = Engine::ToUpper(configuration["TradePostPlayerId"].Name());

  const CheckedJson leaderboards = DocumentNamed(files, "leaderboards");
  for (const CheckedJson& entry : leaderboards["Leaderboards"].Elements()) Leaderboards.emplace_back(entry, Shop);
  for (const CheckedJson& name : leaderboards["ReplacedStatistics"].Elements()) ReplacedStatistics.insert(name.Name());
  // Starts from the replaced ones, so that they are known as statistics as well. The loop after it
  // needs Leaderboards to be filled already.
  Statistics = ReplacedStatistics;
  for (const LeaderboardEvent& event : Leaderboards) Statistics.insert(event.Counts.begin(), event.Counts.end());
  for (const CheckedJson& character :
       CheckedJson(files.Characters, "tables/characters/CharacterData.json").Elements()) {
    Statistics.insert(character["SubCategory"].Name());
  }
  // The elements point into `files` and not into the CheckedJson they were asked of, so that one
  // may be gone while the loop runs.
  for (const CheckedJson& entry : DocumentNamed(files, "seasons")["Seasons"].Elements()) {
    Seasons.emplace_back(entry, Shop);
  }
  for (const CheckedJson& entry : DocumentNamed(files, "news")["News"].Elements()) {
    News.emplace_back(entry, "From", "To");
  }
  for (const CheckedJson& entry : DocumentNamed(files, "events")["Events"].Elements()) {
    Events.emplace_back(entry, "From", "To");
  }
}

}  // namespace Server
