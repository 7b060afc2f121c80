#include "game/data/records/world/map_region_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/tutorial/dialog_menu.h"
#include "game/ui/navigation/redirection_manager.h"
#include "stand_in_screens.h"

namespace Game {
namespace {

class Redirections : public MenuFixture {
 protected:
  Redirections() {
    // The stack is emptied so that the menu opened next lies at the bottom and can serve as the
    // HUD.
    Menus().PopAll();
    hub.MetaHUD = hud = &Open<RecordingMenu>("UI/BaseHudOfTests");
    hub.MapUIManager = base;
  }
  // Works for redirections that end on a RecordingMenu; the dialogue below has to go through the
  // manager directly.
  static RecordingMenu& Goto(const std::string& redirection) {
    RedirectionManager::Goto(redirection);
    return Shown<RecordingMenu>();
  }

  StandInScreens screens;
  RecordingMenu* hud = nullptr;
  RecordingBase& base = Engine::Scenes::Active().Add("Base").Add<RecordingBase>();
  PendingRedirections& pending = RedirectionManager::Pending();
};

TEST_F(Redirections, OpenAMenuOverTheHudOrHandTheirArgumentsToIt) {
  Goto("InboxMenu");
  RedirectionManager::Goto("NEWSMENU_first_second");
  RecordingMenu& news = Shown<RecordingMenu>();
  EXPECT_EQ(Menus().TopKey(), UIManager::newsMenu);
  // The HUD and the news: the inbox was closed on the way. The menu's name was also found in spite
  // of its capitals.
  EXPECT_EQ(Menus().Count(), 2);

  // The menu is already open, so it is kept. The new argument arrives in Redirected, and Pushed
  // still holds the first two.
  EXPECT_EQ(&Goto("newsMenu_third"), &news);
  EXPECT_EQ(news.Pushed.As<PushParam>()->RedirectParams, (std::vector<std::string>{"first", "second"}));
  EXPECT_EQ(news.Redirected.As<PushParam>()->RedirectParams, std::vector<std::string>{"third"});
}

TEST_F(Redirections, SomeMenusGetARecordOfTheirOwn) {
  EXPECT_EQ(Goto("ShopMenu_ShopHC").Pushed.As<ShopMenuPushParam>()->TabsTypeRedirection, TabsType::ShopHC);
  EXPECT_EQ(Goto("ShopMenu_Nonsense").Pushed.As<ShopMenuPushParam>()->TabsTypeRedirection, TabsType::Unavailable);
  // The quest's id keeps its underscore instead of being split into two arguments.
  EXPECT_EQ(Goto("JournalMenu_Story_01").Pushed.As<JournalMenuPushParam>()->questID, "Story_01");
  // In small letters the name still opens the shop, but the argument stays a plain list and
  // doesn't become the shop's own record.
  EXPECT_EQ(Goto("shopmenu_ShopHC").Pushed.As<PushParam>()->RedirectParams, std::vector<std::string>{"ShopHC"});

  const Building well = Place("Well_1"), sawpit = Place("Sawpit_1");
  EXPECT_EQ(Goto("UpgradeMenu_Well").Pushed.As<UpgradeMenuPushParam>()->buildingInstance, well);
  // The upgrade menu is still open from the line before, so the sawpit reaches it as a
  // redirection.
  EXPECT_EQ(Goto("UpgradeMenu_Sawpit").Redirected.As<UpgradeMenuPushParam>()->buildingInstance, sawpit);
  EXPECT_EQ(Goto("TransformMenu_Sawpit").Pushed.As<TransformMenuPushParam>()->buildingInstance, sawpit);
}

TEST_F(Redirections, ThatLeadNowhereStillGoBackToTheHud) {
  for (const char* nowhere :
       {"", "Nonsense_1", "UpgradeMenu", "RepairMenu_Well", "StartEncounter", "StartEncounter_X"}) {
    // Reopened in each round, so that coming back to the HUD is a real change.
    Goto("InboxMenu");
    EXPECT_EQ(&Goto(nowhere), hud) << nowhere;
  }
}

TEST_F(Redirections, ADialogueOpensOverWhatIsThere) {
  Goto("InboxMenu");
  RedirectionManager::Goto("DialogMenu_Dialog_Hearth");
  EXPECT_EQ(Shown<DialogMenu>().MessageText->Text(),
            Data().Quests.GetDialog("Dialog_Hearth")->FirstOrNone()->TextLocalized());
  // The HUD, the inbox and the dialogue: unlike the other menus, this one leaves what was open in
  // place.
  EXPECT_EQ(Menus().Count(), 3);
}

TEST_F(Redirections, ToTheMapDependOnTheView) {
  const auto camp = Profile().Places.CreateEncounter(**Data().Encounters.GetEncounters().begin());
  // The 3 comes back in "world at 3" and "walk to 3", which ties those calls to this encounter.
  camp->EncounterPosition = {3, 0, 0};
  const std::string region = (*Data().WorldMap.GetRegions().begin())->ID();
  Profile().Map.GetMapRegion(region);

  Goto("MapMenu_" + camp->EncounterID());
  Goto("MapRegionMenu_" + region);
  Goto("MapExploreMenu_Old_Mill");
  EXPECT_EQ(base.Take(), "world at 3, world at 7");
  EXPECT_EQ(hud->MapOpenings, 1);
  EXPECT_EQ(pending.MapRedirectionString, "Old_Mill");

  // With the world map in view, the same encounter is walked to instead of being opened from the
  // base.
  Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
  Goto("MapMenu_" + camp->EncounterID());
  Goto("MapUnlockMenu_Fens");
  EXPECT_EQ(base.Take(), "walk to 3, map handles it, map handles it");
  EXPECT_EQ(pending.MapRegionRedirectionString, "Fens");
}

TEST_F(Redirections, OneThatWaitsForTheHudRunsOnce) {
  pending.MetaHudIdleRedirectionString = "InboxMenu";
  RedirectionManager::ApplyMetaIdleRedirection();
  RedirectionManager::ApplyMetaIdleRedirection();
  // The first call uses the waiting string up, so the second has nothing to push.
  EXPECT_EQ(Menus().GetActionCount(), 1);
}

}  // namespace
}  // namespace Game
