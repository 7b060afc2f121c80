/*
 * Writes a small folder of shipped files and reads it back through Assets. Addresses leave out the
 * extension and take either slash, and a file of an unsuitable kind counts as absent.
 */
#include "engine/device/assets.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"

namespace Engine {
namespace {

TEST(Assets, AreFoundByAddressAndByFolder) {
  const Files shipped(DataFiles().Folder() / "shipped");
  shipped.Write("DB/Weapons.json", "[1]");
  shipped.Write("DB/Graphics/Models.v2.json", "{}");
  shipped.Write("DB/notes.cpp", "int x;");
  shipped.Write("version.txt", "main.1.4.2.815");
  Assets::SetFolder(shipped.Folder());

  EXPECT_EQ(Assets::Text("version"), "main.1.4.2.815");
  EXPECT_EQ(Assets::Text("DB\\Graphics\\Models.v2"), "{}");
  EXPECT_EQ(Assets::Text("DB/notes"), std::nullopt);
  EXPECT_EQ(Assets::Text("DB"), std::nullopt);

  std::string all;
  // Only the last extension is dropped from a name, and the order follows the entire path, so
  // Graphics/Models.v2 precedes Weapons.
  for (const TextAsset& asset : Assets::All("DB")) all += asset.Name + "=" + asset.Text + " ";
  EXPECT_EQ(all, "Models.v2={} Weapons=[1] ");
  EXPECT_TRUE(Assets::All("nowhere").empty());
}

}  // namespace
}  // namespace Engine
