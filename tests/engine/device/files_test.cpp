/*
 * Checks that files keep their exact bytes, are replaced as a whole, are listed in a fixed order
 * and stay inside their folder. Paths may use either slash, and missing folders on the way are
 * created. The tests count on a data folder that is empty at the start, as some of them compare
 * its complete list. Failures arrive as std::system_error.
 */
#include "engine/device/files.h"

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

TEST(Files, OutlastTheGame) {
  // The explicit length keeps the zero byte, where a plain literal would end. With the line ends
  // and the invalid \xFF, it shows that nothing is converted.
  const std::string bytes("text\r\n\0\xFF", 8);
  DataFiles().Write("Data/Meta/profile.json", "old, and longer than the new one");
  DataFiles().Write("Data\\Meta\\profile.json", bytes);
  DataFiles().Copy("Data/Meta/profile.json", "Data/Meta/profile.json.bak");
  EndGame();
  EXPECT_EQ(DataFiles().Read("Data/Meta/profile.json.bak"), bytes);

  DataFiles().Delete("Data/Meta/profile.json");
  // Deleting a file that is already gone is no error, whereas reading it is.
  DataFiles().Delete("Data/Meta/profile.json");
  EXPECT_FALSE(DataFiles().Exists("Data/Meta/profile.json"));
  EXPECT_THROW(DataFiles().Read("Data/Meta/profile.json"), std::system_error);
  EXPECT_THROW(DataFiles().Read("Data"), std::system_error);
}

TEST(Files, AreListedInOrder) {
  for (const char* path : {"DB/b.json", "DB/a/z.json", "DB/B.json", "DB/a.json", "other.json"}) {
    DataFiles().Write(path, "");
  }
  EXPECT_EQ(DataFiles().List("DB"), (std::vector<std::string>{"DB/B.json", "DB/a.json", "DB/a/z.json", "DB/b.json"}));
  EXPECT_EQ(DataFiles().List("").size(), 5u);
  EXPECT_TRUE(DataFiles().List("nowhere").empty());
}

TEST(Files, KeepTheOldContentUntilTheNewIsComplete) {
  DataFiles().Write("save.json", "old");
  {
    // It goes out of scope without being completed, so what was written is dropped and the old
    // content stays.
    NewFile abandoned = DataFiles().Create("save.json");
    abandoned.Write("half of the n");
    EXPECT_EQ(DataFiles().Read("save.json"), "old");
  }
  EXPECT_EQ(DataFiles().Read("save.json"), "old");
  DataFiles().Write("folder/file", "");
  // The name belongs to a folder, so the new file can't take its place. The list below shows that
  // no temporary file remains either.
  EXPECT_THROW(DataFiles().Write("folder", "new"), std::system_error);
  EXPECT_EQ(DataFiles().List(""), (std::vector<std::string>{"folder/file", "save.json"}))
      << "nothing else is left over";
}

TEST(Files, NeverLeaveTheirFolder) {
  const Files outer(DataFiles().Folder());
  const Files inner(outer.Folder() / "inner");
  outer.Write("secret", "key");
  // This folder's name begins with inner, so comparing paths as mere text would take it for a part
  // of the inner folder.
  outer.Write("inner-too/secret", "key");
  inner.Write("kept", "");
  fs::create_directory_symlink(outer.Folder(), inner.Folder() / "up");
  fs::create_symlink(outer.Folder() / "secret", inner.Folder() / "link");
  fs::create_symlink(outer.Folder() / "new", inner.Folder() / "dangling");

  const std::string absolute = outer.Folder() / "secret";
  // Each path leads out in another way: by dots, through a link, as an absolute path or with a
  // zero byte inside.
  for (const std::string& path : {std::string("../secret"), std::string("..\\secret"), std::string("a/../../secret"),
                                  std::string("../inner-too/secret"), std::string("up/secret"), std::string("link"),
                                  absolute, std::string("..\0/x", 5)}) {
    EXPECT_THROW(inner.Read(path), std::system_error) << path;
    EXPECT_THROW(inner.Write(path, "mine"), std::system_error) << path;
    EXPECT_THROW(inner.Delete(path), std::system_error) << path;
    EXPECT_THROW(inner.List(path), std::system_error) << path;
  }
  // The link's target doesn't exist yet. Writing must put a real file in the link's place, not
  // create the target outside.
  inner.Write("dangling", "mine");
  EXPECT_FALSE(outer.Exists("new"));
  EXPECT_EQ(outer.Read("secret"), "key");
  EXPECT_EQ(inner.List(""), (std::vector<std::string>{"dangling", "kept"}));
  // Dots and absolute paths are fine as long as they end up inside the folder.
  EXPECT_EQ(inner.Read("a/../kept"), "");
  EXPECT_EQ(inner.Read((inner.Folder() / "kept").string()), "");
}

}  // namespace
}  // namespace Engine
