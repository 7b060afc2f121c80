/*
 * Follows tables from their files to the rows and indexes of the database. Shipped and downloaded
 * files are written first, then Initialized() prepares the database, and GetTable reads a table
 * when it is first asked for. The tests check which file wins, what the indexes by identifier and
 * category contain, how errors name their place, and how records compare by the serial number they
 * get on reading.
 */
#include "game/data/database.h"

#include <linux/capability.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "engine/device/files.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "log_lines.h"
#include "table_fixture.h"

namespace Game {
namespace {

class DatabaseTest : public TableFixture {};

TEST_F(DatabaseTest, PrefersDownloadedTablesWhereverTheyLie) {
  Ship("ResourceData", R"([{"ID": "Shipped"}])");
  Ship("Other", R"([{"ID": "Kept"}])");
  Download("Items/ResourceData.json", R"([{"ID": "Downloaded"}])");
  Database& database = Initialized();
  // The downloaded file is found by its name, although it lies in a subfolder. A table without a
  // file is empty and not null, so callers can loop over it.
  EXPECT_EQ((*database.GetTable<ResourceData>("ResourceData"))[0]->ID(), "Downloaded");
  EXPECT_EQ((*database.GetTable<ResourceData>("Other"))[0]->ID(), "Kept");
  EXPECT_TRUE(database.GetTable<ResourceData>("Nowhere")->empty());
}

// The administrator, as whom tests may run, could else read everything.
static void UsePrivileges(bool uses) {
  __user_cap_header_struct process{.version = _LINUX_CAPABILITY_VERSION_3, .pid = 0};
  // This version of the interface splits the capabilities over two structures. The rights to pass
  // over file permissions are in the first.
  std::array<__user_cap_data_struct, 2> rights{};
  syscall(SYS_capget, &process, rights.data());
  // The permitted set is left as it is, so that a later call with true can take the rights back.
  rights[0].effective = uses ? rights[0].permitted : 0;
  syscall(SYS_capset, &process, rights.data());
}

TEST_F(DatabaseTest, GoesOnWithoutAFolderThatCannotBeRead) {
  Ship("ResourceData", R"([{"ID": "Shipped"}])");
  Download("Locked/ResourceData.json", R"([{"ID": "Locked"}])");
  Download("Open/Other.json", R"([{"ID": "Downloaded"}])");
  const std::filesystem::path locked = Engine::DataFiles().Folder() / "DB/Locked";
  const LogLines log;
  permissions(locked, std::filesystem::perms::none);
  UsePrivileges(false);
  EXPECT_NO_THROW(Initialized());
  // Rights and permissions are restored before the checks, because a failed ASSERT_EQ leaves the
  // test at once and the folder would stay locked.
  UsePrivileges(true);
  permissions(locked, std::filesystem::perms::owner_all);
  // The locked table falls back to the shipped one, while the open folder beside it is still read.
  EXPECT_EQ((*metaData_->Database.GetTable<ResourceData>("ResourceData"))[0]->ID(), "Shipped");
  EXPECT_EQ((*metaData_->Database.GetTable<ResourceData>("Other"))[0]->ID(), "Downloaded");
  ASSERT_EQ(log.lines.size(), 1u);
  EXPECT_NE(log.lines[0].find("Locked can't be read"), std::string::npos);
}

TEST_F(DatabaseTest, IndexesEnabledRowsByIdentifierAndCategory) {
  Ship("First",
       R"([{"ID": "Wood", "Category": "Resource", "SubCategory": "Raw", "HCValue": "0.5", "MaximumStack": "20"},
           {"ID": "Ash", "Enabled": "False"},
           {"ID": "Gold", "Category": "Resource", "Unknown": 3, "Quantity": null}])");
  Ship("Second", R"([{"ID": "Wood", "HCValue": 2}])");
  Database& database = Initialized();
  Table<ResourceData>* first = database.GetTable<ResourceData>("First");
  // The disabled Ash stays in the table and is missing only from the index by identifier, as
  // checked below.
  ASSERT_EQ(first->size(), 3u);
  // A second call returns the same table, so pointers to its rows stay valid.
  EXPECT_EQ(database.GetTable<ResourceData>("First"), first);
  EXPECT_EQ(database.GetTable<CategoryData>("First"), nullptr) << "it was read into another class";

  ResourceData* wood = database.GetObjectAs<ResourceData>("Wood");
  EXPECT_EQ(wood, (*first)[0]);
  EXPECT_EQ(wood->HCValue(), 0.5f);
  EXPECT_EQ(wood->MaximumStack(), 20);
  EXPECT_EQ((*first)[2]->Quantity(), 1) << "null keeps the default";
  EXPECT_EQ(database.GetObjectAs<ResourceData>("Ash"), nullptr);
  EXPECT_EQ(database.GetObjectAs<CategoryData>("Wood"), nullptr);
  // Gold has the same category but no subcategory, and so is not in this list.
  const auto* raw = database.GetBaseItemData(metaData_->GetCategory("Resource"), metaData_->GetCategory("Raw"));
  ASSERT_NE(raw, nullptr);
  EXPECT_EQ(*raw, std::vector<BaseItemData*>{wood});

  // The second table is read only now. Until this call "Wood" led to the row of the first one, and
  // the order of reading decides which row the index gives.
  database.GetTable<ResourceData>("Second");
  EXPECT_EQ(database.GetObjectAs<ResourceData>("Wood")->HCValue(), 2) << "the table that was read last wins";
}

TEST_F(DatabaseTest, NamesThePlaceOfAnError) {
  Ship("Broken", R"([{"ID": "Wood"}, {"ID": "Stone", "MaximumStack": "many"}])");
  Ship("Cut", R"([{"ID": "Wood")");
  Ship("Loose", R"([null, "Wood"])");
  Ship("Empty", " ");
  Database& database = Initialized();
  // Only DataError is caught, so an exception of another type fails the test instead of passing as
  // a message.
  const auto errorOf = [&](const std::string& table) -> std::string {
    try {
      database.GetTable<ResourceData>(table);
    } catch (const DataError& error) {
      return error.what();
    }
    return "no error";
  };
  EXPECT_TRUE(errorOf("Broken").starts_with("Table \"Broken\", row 2: MaximumStack")) << errorOf("Broken");
  // The text has 14 characters, so column 15 is the place just after its end.
  EXPECT_EQ(errorOf("Cut"), "Table \"Cut\": line 1, column 15: this is no valid JSON");
  // Rows are counted from 1. The null in row 1 is let through, and the text in row 2 is the error.
  EXPECT_TRUE(errorOf("Loose").starts_with("Table \"Loose\", row 2")) << errorOf("Loose");
  EXPECT_EQ(errorOf("Empty"), "no error");
  // The new file needs another Initialized() to be seen. Identifiers that come twice are refused
  // for a dictionary.
  Ship("Twins", R"([{"ID": "Wood"}, {"ID": "Wood"}])");
  EXPECT_THROW(Initialized().GetDictionary<ResourceData>("Twins", &ResourceData::ID), DataError);
}

TEST_F(DatabaseTest, RecordsCompareBySerialNumber) {
  Ship("First", R"([{"ID": "Wood"}, {"ID": "Stone"}])");
  Ship("Second", R"([{"ID": "Wood"}])");
  Database& database = Initialized();
  // The numbers are given while reading, so swapping these two lines would turn the order checked
  // below around.
  Table<ResourceData>& first = *database.GetTable<ResourceData>("First");
  Table<ResourceData>& second = *database.GetTable<ResourceData>("Second");
  EXPECT_FALSE(SameRecord(first[0], second[0]));
  EXPECT_FALSE(SameRecord(first[0], nullptr));
  EXPECT_TRUE(SameRecord(nullptr, nullptr));
  EXPECT_TRUE(*first[0] < *first[1] && *first[1] < *second[0]) << "in the order in which they were read";
  // CompareTo runs against the order of <: the record that was read earlier gives 1, the later one
  // -1.
  EXPECT_EQ(first[0]->CompareTo(*first[1]), 1);
  EXPECT_EQ(second[0]->CompareTo(first[1]->InternalID()), -1);
  // By character codes "Wood" would come before "stone", since capitals have the lower codes.
  // Ignoring case it comes after.
  EXPECT_GT(first[0]->CompareTo("stone"), 0) << "texts as people sort them";
  const ResourceData copy = *first[0];
  EXPECT_TRUE(SameRecord(&copy, first[0]));
  first[0]->SetID("Oak");
  EXPECT_TRUE(SameRecord(&copy, first[0])) << "the number stays";
}

}  // namespace
}  // namespace Game
