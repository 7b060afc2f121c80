/*
 * Changes the player's goods with and without the proper ways and reads what App::Bookkeeper says
 * about it. ComplaintAfter does one deed under a new bookkeeper and answers its complaint. The
 * deeds build on one another, so their order and their amounts matter.
 */
#include "app/script/fumbling/bookkeeper.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "online_fixture.h"

namespace Game {
namespace {

class Bookkeeping : public OnlineFixture {
 protected:
  static std::string ComplaintAfter(const std::function<void()>& deed) {
    // Made before the deed, so that it knows the state from before. Being new each time, it
    // doesn't repeat the complaint about an earlier deed.
    App::Bookkeeper bookkeeper;
    deed();
    try {
      // Up to 100 checks over 25 s of game time, since a complaint needn't come at the first one.
      for (int frame = 0; frame < 100; ++frame) {
        bookkeeper.Check();
        Engine::FrameLoop::Step(0.25);
      }
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "";
  }
};

TEST_F(Bookkeeping, FindsWhatComesGoesOrDoublesBehindThePlayersBack) {
  LogIn();
  Settle();
  ResourceData *wood = MetaData().Resources.GetResource("Wood"), *gem = MetaData().Resources.HardCurrency;
  const auto stack = [] { return Profile().Inventories.GetBackpackItemByID("Wood"); };

  EXPECT_EQ(ComplaintAfter([&] { Profile().Stock.TryAddItemIntoBackpackAndStash(wood, 9); }),
            "The player has 9 Wood more than his deeds have brought.");
  EXPECT_EQ(ComplaintAfter([&] { stack()->RemoveQuantity(2); }),
            "The player has -2 Wood more than his deeds have brought.");
  // A deed of the player, so nothing is missed. The stack is now at 9 - 2 - 2 = 5, the number in
  // the last complaint.
  EXPECT_EQ(ComplaintAfter([&] { Profile().Equipment.ApplyItemDestroyAction(stack(), 2); }), "");
  EXPECT_EQ(ComplaintAfter([] { Profile().Stock.PayHardCurrency(10); }), "");

  // Read after the payment, so this is what the backend holds too.
  const int gems = Profile().Resources.GetCurrencyAmount(gem);
  EXPECT_EQ(ComplaintAfter([&] { Profile().Resources.Currencies.AddResource(gem, 1); }),
            Engine::Format("The purse holds {0} Gem, the backend {1}.", gems + 1, gems));
  // The deed before left gems + 1 in the purse. Setting it back agrees with the backend again, but
  // the step of -1 was never announced.
  EXPECT_EQ(ComplaintAfter([&] { Profile().Resources.Currencies.SetQuantity(gem, gems); }),
            "The purse holds -1 Gem more than it has announced.");
  EXPECT_EQ(ComplaintAfter([&] { Profile().Inbox.InboxInventoryMessages.push_back(stack()); }),
            "A stack of 5 Wood is there twice.");
}

}  // namespace
}  // namespace Game
