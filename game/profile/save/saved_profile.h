#pragma once

#include "game/items/gacha/gacha_kinds.h"
#include "game/items/loot/reward_context.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/save/persistent_data.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/store/player_shop.h"

namespace Game {

// What the rewards of this player are drawn with.
struct SavedDraws {
  int seed = 0;
  GachaKinds Gachas;
  LootCounters LootTablesGuaranteed;
};

// All that the save file holds of the player, as a new player has it. The parts of the profile are made of the same
// structures.
class SavedProfile : public IPersistentData {
 public:
  SavedIdentity Identity;
  SavedExperience Experience;
  SavedHomebase Homebase;
  SavedInventories Inventories;
  SavedResources Resources;
  SavedStock Stock;
  SavedInbox Inbox;
  SavedCrafting Crafting;
  SavedQuests Quests;
  SavedShop Shop;
  SavedMap Map;
  SavedPlaces Places;
  SavedPeople People;
  SavedOuting Outing;
  SavedClock Clock;
  SavedDraws Draws;
  std::string Account;  // a digest of what the player logs in with

  std::string_view SaveFolderName() const final { return "Meta"; }
  std::string_view SaveFileName() const final { return "profile"; }

  static void Describe(Engine::ClassDescription<SavedProfile>& about);

 private:
  void DropWhatIsUnusable(const Engine::Value&);  // of what a file has brought: afterwards no list holds a null
};

}  // namespace Game
