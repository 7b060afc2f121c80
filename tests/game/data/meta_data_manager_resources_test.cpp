/*
 * Checks the lookups of resources by category, subcategory, ID or name, which pass over disabled
 * rows. The lists they return are views: they read the table again on each walk, so a list
 * obtained earlier shows later changes. The second test relies on this by switching rows on and
 * off and appending one under a list it already holds.
 */
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "table_fixture.h"

namespace Game {
namespace {

class ResourceLookups : public TableFixture {
 protected:
  ResourceLookups() {
    // Ash differs from Wood in being disabled, and Gold has no subcategory.
    Ship("ResourceData", R"([
        {"ID": "Wood", "Category": "Resource", "SubCategory": "Raw", "Name": "Timber"},
        {"ID": "Ash", "Category": "Resource", "SubCategory": "Raw", "Enabled": "False"},
        {"ID": "Plank", "Category": "Resource", "SubCategory": "Refined"},
        {"ID": "Gold", "Category": "Currency"}])");
    metaData_->Resources.resourceData = Initialized().GetTable<ResourceData>("ResourceData");
  }

  static std::string IDs(const Rows<ResourceData>& resources) {
    std::string ids;
    for (const ResourceData* resource : resources) ids += resource->ID() + " ";
    return ids;
  }
  CategoryData* Category(const char* id) { return metaData_->GetCategory(id); }
};

TEST_F(ResourceLookups, FindEnabledOnes) {
  EXPECT_EQ(IDs(metaData_->Resources.GetResources()), "Wood Plank Gold ");
  EXPECT_EQ(IDs(metaData_->Resources.GetResourcesByCategory(Category("Resource"))), "Wood Plank ");
  EXPECT_EQ(IDs(metaData_->Resources.GetResourcesByCategory("Resource")), "Wood Plank ");
  EXPECT_EQ(IDs(metaData_->Resources.GetResourcesBySubCategory(Category("Raw"))), "Wood ");
  EXPECT_EQ(IDs(metaData_->Resources.GetResourcesBySubCategory("Refined")), "Plank ");
  EXPECT_EQ(IDs(metaData_->Resources.GetResourcesBySubCategory("Unheard of")), "") << "nor those without a subcategory";
  EXPECT_EQ(metaData_->Resources.GetFirstResourceByCategory("Currency")->ID(), "Gold");
  EXPECT_EQ(metaData_->Resources.GetFirstResourceByCategory("Unheard of"), nullptr);
  EXPECT_EQ(metaData_->Resources.GetResourceByIDOrLocName("Timber")->ID(), "Wood");
  // A disabled row stays hidden even when asked for by its exact ID.
  EXPECT_EQ(metaData_->Resources.GetResourceByIDOrLocName("Ash"), nullptr);
}

TEST_F(ResourceLookups, FollowTheTable) {
  const Rows<ResourceData> raw = metaData_->Resources.GetResourcesBySubCategory("Raw");
  Table<ResourceData>& table = *metaData_->Resources.resourceData;
  table[0]->SetEnabled(false);
  table[1]->SetEnabled(true);
  // The list was made while Wood was enabled and Ash was not; it now shows the opposite.
  EXPECT_EQ(IDs(raw), "Ash ");

  ResourceData late = *table[1];
  for (ResourceData* resource : raw) {
    // The walk meets Ash, which appends late. Being a copy of the enabled Ash, late matches as
    // well, so without this test reaching it would append again and the walk might not end.
    if (resource != &late) table.Append(&late);  // the table may move its rows meanwhile
  }
  EXPECT_EQ(IDs(raw), "Ash Ash ");

  // Lookups have to cope with a null table and return nothing.
  metaData_->Resources.resourceData = nullptr;
  EXPECT_EQ(IDs(metaData_->Resources.GetResources()), "") << "before the load there are none";
  EXPECT_EQ(metaData_->Resources.GetResourceByIDOrLocName("Wood"), nullptr);
}

}  // namespace
}  // namespace Game
