/*
 * Checks how published tables and pictures reach the device. The table tests run one start of the
 * game after another and look at what each leaves among the data files, since a start builds its
 * component anew. They then damage files or manifests and expect the table to be fetched again or
 * refused. The picture tests collect the answers to their requests in one string, which shows both
 * the order and the width of what arrived.
 */
#include "engine/device/digest.h"
#include "engine/device/files.h"
#include "engine/gpu/sprite.h"
#include "engine/online/line/line.h"
#include "game/network/remote/file_manager.h"
#include "game/network/remote/meta_data_content_component.h"
#include "game/network/remote/remote_sprite_manager.h"
#include "online_fixture.h"

namespace Game {

using namespace Manifests;

class PublishedTables : public OnlineFixture {
 protected:
  // What each start of the game does.
  static void Start() {
    MetaDataContent& content = Engine::Scenes::Load("Tests/PublishedTables").Add("Start").Add<MetaDataContent>();
    Await(content.ProcessManifest());
  }
  static std::optional<std::string> Download(const ManifestContentElement& element) {
    return Await(
        Engine::Scenes::Load("Tests/PublishedTables").Add("Start").Add<MetaDataContent>().DownloadMetaData(element));
  }
  static std::string AddressOf(const std::string& file) { return Engine::PublishedFilesAddress() + "/" + file; }
};
static const Engine::SceneContent publishedTablesScene("Tests/PublishedTables", [](Engine::Scene&) {});

TEST_F(PublishedTables, ArriveWithTheSecondStartAndAreNotFetchedAgain) {
  server_.Publish("DB/More/Extra.json", "[1]");
  Start();
  EXPECT_FALSE(Engine::DataFiles().Exists("DB/More/Extra.json"));
  Start();
  EXPECT_EQ(Engine::DataFiles().Read("DB/More/Extra.json"), "[1]");

  // The new text is a marker: a table fetched again would read "[1]". It survives a start as long
  // as the table's own manifest is there, and deleting that manifest brings the download back.
  Engine::DataFiles().Write("DB/More/Extra.json", "untouched");
  Start();
  EXPECT_EQ(Engine::DataFiles().Read("DB/More/Extra.json"), "untouched");
  Engine::DataFiles().Delete("Manifest/DB/More/Extra.manifest");
  Start();
  EXPECT_EQ(Engine::DataFiles().Read("DB/More/Extra.json"), "[1]");
}

TEST_F(PublishedTables, CountAsMissingWhenTheyAreDamagedAndAreFetchedAgain) {
  const Engine::Files& files = Engine::DataFiles();
  constexpr const char *table = "DB/Extra.json", *manifest = "Manifest/DB/Extra.manifest";
  constexpr const char* database = "Manifest/database.manifest";
  server_.Publish(table, "[1]");
  Start();
  Start();
  for (const char* damaged : {table, manifest}) {
    // Each round spoils one file of the pair, and either way the table is gone as soon as
    // ProcessMetaData returns. The table is read once the manifest exists, so it has to be in
    // place by then.
    files.Write(damaged, "[3]");
    Engine::Scenes::Load("Tests/PublishedTables").Add("Start").Add<MetaDataContent>().ProcessMetaData();
    EXPECT_FALSE(files.Exists(table)) << "for the load that follows";
    RunUntil([&] { return files.Exists(manifest); });
    EXPECT_EQ(files.Read(table), "[1]");
  }

  // Spoils the table's hash inside the stored database manifest, so that what is listed no longer
  // fits what is published. Two starts have to be enough to recover from that.
  files.Write(database, Engine::Replace(files.Read(database), Engine::ContentHash("[1]"), "damaged"));
  files.Delete(manifest);
  Start();
  Start();
  EXPECT_TRUE(files.Exists(manifest));
}

TEST_F(PublishedTables, AManifestThatIsNotWhatItSaysStopsTheCheck) {
  server_.Publish("DB/Extra.json", "[1]");
  Start();
  // The hash does not fit the manifest, so the second start neither fetches the table nor stores
  // version 9.
  server_.Publish("database.manifest", R"({"Version": {"Major": 9}, "Hash": "wrong"})");
  Start();
  EXPECT_FALSE(Engine::DataFiles().Exists("DB/Extra.json"));
  EXPECT_LT(MetaDataContent::LoadDatabaseManifest("Manifest/database.manifest")->Version.Major, 9);
}

TEST_F(PublishedTables, OnlyWhatMatchesBothHashesAndStaysAmongTheTablesIsWritten) {
  const std::string hash = Engine::ContentHash("[1]");
  // The chain has two links: the listed element leads to "about", whose manifest leads to "file".
  // The inner manifest holds the hash of "[1]", so a different listedHash breaks the first link
  // and a different text the second.
  const auto tryWith = [&](std::string directory, std::string name, std::string listedHash, std::string text) {
    server_.Publish("file", text);
    server_.Publish("about",
                    FileManager::Serialize(ManifestContentElement{name, {}, AddressOf("file"), hash, directory}));
    return Download({name, {}, AddressOf("about"), listedHash, directory}).has_value();
  };
  EXPECT_FALSE(tryWith("DB", "A.json", "other", "[1]"));
  EXPECT_FALSE(tryWith("DB", "A.json", hash, "[2]"));
  // Beginning with DB is not enough: DBX is another directory, and steps upwards are refused with
  // either kind of slash.
  for (const char* directory : {"Meta", "", "DB/../Meta", "DB\\..\\Meta", "/DB", "DBX"}) {
    EXPECT_FALSE(tryWith(directory, "profile.json", hash, "[1]")) << directory;
  }
  EXPECT_FALSE(tryWith("DB", "../Meta/profile.json", hash, "[1]"));
  // Has to come before the last attempt, which does write a table.
  EXPECT_TRUE(Engine::DataFiles().List("DB").empty());
  EXPECT_TRUE(tryWith("DB\\More", "A.json", hash, "[1]"));
}

TEST(Manifests, VersionsCompareAsNumbers) {
  // Compared as text, 1.10.0 would come before 1.2.10.
  EXPECT_LT((Version{1, 2, 10}), (Version{1, 10, 0}));
}

class RemotePictures : public OnlineFixture {
 protected:
  RemotePictures() {
    PublishPicture("News 1_EN.png", 3);
    LogIn();
  }
  void PublishPicture(const std::string& name, int width) {
    server_.Publish(name, Engine::EncodePng(Engine::Picture({width, 2})));
  }
  RemoteSpriteManager::Request Ask(const std::string& name, const std::string& who) {
    return RemoteSprites().StartRequest(
        name,
        [=, this](const auto& request) {
          // Adds the asker and the picture's width, or 0 for a failure, so "a3" means that a
          // received a picture 3 wide.
          answers_ += Engine::Format("{0}{1} ", who, request.Success ? request.Content->Area.Width : 0);
        },
        true);
  }
  std::string answers_;
};

TEST_F(RemotePictures, AreDownloadedOnceAndThenAnswerAtOnce) {
  const auto first = Ask("News 1_EN.png", "a");
  // The request of b is dropped while the download is under way. It gets no answer, and those of a
  // and c are not disturbed.
  RemoteSprites().AbortRequest(Ask("News 1_EN.png", "b"));
  Ask("News 1_EN.png", "c");
  RunUntil([&] { return first->IsCompleted; });
  // The server now has a picture 5 wide, but d gets the content already loaded. After the clean-up
  // e gets a new content object that is still 3 wide, so it was not downloaded anew.
  PublishPicture("News 1_EN.png", 5);
  EXPECT_EQ(Ask("News 1_EN.png", "d")->Content, first->Content);
  RemoteSprites().CleanUpContent();
  EXPECT_NE(Ask("News 1_EN.png", "e")->Content, first->Content);
  EXPECT_EQ(answers_, "a3 c3 d3 e3 ");
}

TEST_F(RemotePictures, WhatIsMissingBrokenOrElsewhereFails) {
  server_.Publish("Broken.png", "no picture");
  // A proper picture, 2 wide: if the name with the step upwards led to it, the answer would be x2.
  Engine::DataFiles().Write("Secret.png", Engine::EncodePng(Engine::Picture({2, 2})));
  for (const char* name : {"Missing.png", "Broken.png", "../Secret.png", ""}) {
    const auto request = Ask(name, "x");
    RunUntil([&] { return request->IsCompleted; });
  }
  EXPECT_EQ(answers_, "x0 x0 x0 x0 ");
}

}  // namespace Game
