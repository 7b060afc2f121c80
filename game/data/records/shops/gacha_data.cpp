/*
 * Ties the members of gacha boxes and of their item level rows to their data keys, and turns a
 * box's title and message keys into text. The inherited members come in through Base, so each
 * Describe lists just what its own class adds.
 */
#include "game/data/records/shops/gacha_data.h"

#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

static const Engine::Described<GachaData> gacha("Game.GachaData");
static const Engine::Described<GachaItemLevelData> itemLevel("Game.GachaItemLevelData");

void GachaData::Describe(Engine::ClassDescription<GachaData>& about) {
  about.Base<UsableItemData>()
      .Field<&GachaData::title_>("Title")
      .Field<&GachaData::message_>("Message")
      .Field<&GachaData::metaID_>("MetaID")
      .Field<&GachaData::tableID_>("TableID")
      .Field<&GachaData::type_>("Type")
      .Field<&GachaData::matchPlayerLevel_>("MatchPlayerLevel");
}

void GachaItemLevelData::Describe(Engine::ClassDescription<GachaItemLevelData>& about) {
  about.Base<OverridableData>()
      .Field<&GachaItemLevelData::playerLevel_>("PlayerLevel")
      .Field<&GachaItemLevelData::minLevel_>("MinLevel")
      .Field<&GachaItemLevelData::maxLevel_>("MaxLevel");
}

std::string GachaData::TitleLocalized() const {
  // The member keeps the key and the text is looked up at every call, so no translated text is
  // stored with the record.
  return LocalizationManager::Localize(title_);
}
std::string GachaData::MessageLocalized() const {
  return LocalizationManager::Localize(message_);
}

}  // namespace Game
