#pragma once

#include <map>
#include <string>

#include "engine/base/random.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/resource_data.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// Does to the profile whatever a player could, allowed or not, and keeps books of its own: by the tables' prices and
// by what each operation has answered.
class RandomPlayer : public Event::IBuildingEventHandler {
 public:
  explicit RandomPlayer(uint64_t seed);

  std::string Step();                 // answers what it has tried
  std::string Discrepancies() const;  // between its books and the profile; empty when they agree

  std::map<std::string, int> Successes;  // by what was tried

 private:
  using Books = std::map<std::string, int64_t>;  // units by item, whatever its level

  static Books CountAllThatIsOwned();  // wherever it lies

  // Each answers whether something was done.
  bool Wait();
  bool BeRewarded();
  bool ClaimQuest();
  bool EmptyInbox();
  bool BuyResources();
  bool Build();
  bool UpgradeBuilding();
  bool SkipBuilding();
  bool RevealBuilding();
  bool Research();
  bool SkipResearch();
  bool Craft();
  bool Transform();
  bool Repair();
  bool UpgradeItem();
  bool SkipQueue();
  bool CollectQueue();
  bool CollectProduction();
  bool LoseItem();
  bool Recover();
  bool Recycle();
  bool ThrowAway();
  bool Equip();
  bool MoveItem();
  bool Travel();
  bool UnlockRegion();
  bool PlayEncounter();

  void BuildingEventHandler_OnRevealBuilding(Building building) override;
  void BookGiftOfWater();

  void Book(const std::string& id, int64_t units);
  template <class Amounts>
  void Gain(const Amounts& amounts, int sign = 1) {
    for (const auto& [item, units] : amounts) Book(item->ID(), int64_t{units} * sign);
  }
  void Pay(const ResourceList& price) { Gain(price, -1); }
  void Pay(const CraftableItemData& record, bool instant);
  void PayGems(int price) { Book("Gem", -price); }

  int Below(size_t count) { return random_.Range(0, static_cast<int>(count)); }
  bool OneIn(int count) { return Below(static_cast<size_t>(count)) == 0; }
  template <class List>
  auto AnyOf(const List& list) {
    using Element = std::remove_cvref_t<decltype(list[0])>;
    return list.empty() ? Element() : list[static_cast<size_t>(Below(list.size()))];
  }
  template <class T>
  std::shared_ptr<T> AnyBuilding();
  Item AnyCarriedItem();

  Engine::Random random_;
  Books books_;
  int largestGiftOfWater_ = 0;  // in this step
};

}  // namespace Game
