/*
 * Checks the upload handler against an in-memory database that records each insertion, replacement
 * and deletion as text. The handler gets the database from a factory and reads a collection into
 * typed documents. The test edits that list and gives it back, then compares both the recorded
 * changes and the stored JSON. A second test converts an encounter document to game data with no
 * database at all.
 */
#include "app/upload/documents/document_db_handler.h"
#include "game/data/records/world/encounter_data.h"

namespace Upload {
namespace {

// One collection, and a note of each change.
struct NotingDatabase final : IDocumentDatabase {
  void Select(const std::string&) override {}
  std::vector<Engine::Json> FindAll(const std::string&) override { return Stored; }
  void Insert(const std::string& collection, const Engine::Json& document) override {
    Changes.push_back(collection + " +" + document["_id"].get<std::string>());
    Stored.push_back(document);
  }
  // Needs a document with the same _id to be stored already, because the search result is assigned
  // through directly.
  void Replace(const std::string& collection, const Engine::Json& document) override {
    Changes.push_back(collection + " =" + document["_id"].get<std::string>());
    *std::ranges::find_if(Stored, [&](const Engine::Json& each) { return each["_id"] == document["_id"]; }) = document;
  }
  void Delete(const std::string& collection, const std::string& id) override {
    Changes.push_back(collection + " -" + id);
    std::erase_if(Stored, [&](const Engine::Json& each) { return each["_id"] == id; });
  }
  // Counting begins at 1, and "1" and "2" are already stored, so the expected "news +3" takes a
  // third call.
  std::string NewIdentifier() override { return Engine::ToText(++LastIdentifier); }

  std::vector<Engine::Json> Stored;
  std::vector<std::string> Changes;
  int LastIdentifier = 0;
};

TEST(TheUploadTool, MakesACollectionHoldExactlyWhatItIsGiven) {
  auto owned = std::make_unique<NotingDatabase>();
  // Taken before the factory moves the pointer into the handler; the test reads the database
  // through it afterwards.
  NotingDatabase& database = *owned;
  database.Stored = {Engine::ParseJson(R"({"_id": "1", "name": "Old"})"),
                     Engine::ParseJson(R"({"_id": "2", "Events": [{"Requirements": {"LevelRange": [2, 4]}}, {}]})")};
  DocumentDBHandler handler;
  handler.Init({}, [&](const ConnectionSettings&) { return std::move(owned); });

  DocumentDBHandler::Documents documents = handler.GetCollection(CollectionType::news).value();
  auto& kept = dynamic_cast<ModelNewsDocument&>(*documents[1]);
  EXPECT_EQ(kept.Events[0].Requirements.LevelRange, (std::vector{2, 4}));
  EXPECT_EQ(kept.Events[1].Requirements.LevelRange, (std::vector{0, 100}));
  kept.Events[0].Redirection = "ShopMenu";
  // Document 1 drops out of the list here, so the upload has to delete it.
  documents[0] = std::make_unique<ModelNewsDocument>();
  handler.GenerateID(CollectionType::news, *documents[0]);

  handler.UploadCollection(CollectionType::news, documents);
  EXPECT_EQ(Engine::Join(database.Changes, ", "), "news =2, news +3, news -1");
  // With document 1 erased, index 0 is the replaced document 2.
  EXPECT_EQ(database.Stored[0]["Events"][0]["Redirection"], "ShopMenu");
  EXPECT_EQ(database.Stored[0]["_t"], "ModelNewsDocument");
  EXPECT_FALSE(database.Stored[0].contains("EventsGUIOpened"));
  EXPECT_FALSE(handler.GetCollection(static_cast<CollectionType>(3)));
}

TEST(TheUploadTool, AnEncounterBecomesANormalOnlineOneWhateverItSays) {
  ModelEncounterData written;
  written.EncounterType = "boss";
  written.ShellToLoad = "ForestShell";
  written.Modules.emplace_back();
  const std::unique_ptr<Game::EncounterData> encounter = written.ConvertToData();
  EXPECT_EQ(encounter->ShellToLoad(), "ForestShell");
  EXPECT_TRUE(encounter->OnlineEncounter() && encounter->EncounterType() == Game::EncounterType::normal);
}

}  // namespace
}  // namespace Upload
