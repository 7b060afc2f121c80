#pragma once

#include "game/data/enumerations/gacha_type.h"
#include "game/data/records/items/item_data.h"
#include "game/data/values/loot_list.h"

namespace Game {

// A box of surprises. The player owns it like any item until it is opened.
class GachaData : public UsableItemData {
 public:
  const std::string& Title() const { return title_; }  // a localisation key, like the message
  const std::string& Message() const { return message_; }
  std::string TitleLocalized() const;
  std::string MessageLocalized() const;
  const std::string& MetaID() const { return metaID_; }  // of the meta loot table that it draws from
  const std::string& TableID() const { return tableID_; }
  GachaType Type() const { return type_; }
  bool MatchPlayerLevel() const { return matchPlayerLevel_; }  // gives each item at a level that suits the player

  static void Describe(Engine::ClassDescription<GachaData>& about);

 private:
  std::string title_;
  std::string message_;
  std::string metaID_;
  std::string tableID_;
  GachaType type_ = GachaType::Default;
  bool matchPlayerLevel_ = false;
};

// The levels, both ends included, at which gacha boxes give items to a player whose headquarters have PlayerLevel.
class GachaItemLevelData : public OverridableData {
 public:
  int PlayerLevel() const { return playerLevel_; }
  int MinLevel() const { return minLevel_; }
  int MaxLevel() const { return maxLevel_; }

  static void Describe(Engine::ClassDescription<GachaItemLevelData>& about);

 private:
  int playerLevel_ = 0;
  int minLevel_ = 0;
  int maxLevel_ = 0;
};

// What came out of a gacha box.
struct GachaRewardData {
  GachaData* Data = nullptr;
  Game::LootList LootList;
};

}  // namespace Game
