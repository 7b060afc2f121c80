#include "engine/json/converter.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

namespace {
// A reward's identifier. Its loot tables are chosen while the row is read, for the player as he is then.
class StringToLootTableConverter final : public Engine::ConverterFor<std::shared_ptr<LootTableGroup>> {
 public:
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, std::shared_ptr<LootTableGroup>& target, Engine::Serializer&) override {
    if (!token.is_string()) return Reading::Declined;
    target = MetaData().Loot.LoadTable(token.get_ref<const std::string&>());
    return Reading::Converted;
  }

  // The identifiers of the rows. They tell what can be drawn, but don't lead back to the group.
  Engine::Json Write(const std::shared_ptr<LootTableGroup>& group, Engine::Serializer&) override {
    std::vector<std::string> ids;
    for (const LootTable& lootTable : group->LootTables()) {
      for (const LootTableData* loot : lootTable.Loots()) ids.push_back(loot->ID());
    }
    return Engine::Join(ids, ",");
  }
};
}  // namespace

static const Engine::BoundConverter<std::shared_ptr<LootTableGroup>, StringToLootTableConverter> lootTable;

}  // namespace Game
