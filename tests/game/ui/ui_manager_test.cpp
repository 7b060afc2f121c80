#include "engine/device/browser.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/text/text_label.h"
#include "game/core/async/more_async.h"
#include "game/data/records/shops/store_data.h"
#include "game/levels/game_manager.h"
#include "game/levels/loot/chest_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/store/player_shop.h"
#include "game/ui/hub/unasked_screens.h"
#include "game/ui/popups/chapter_popup.h"
#include "game/ui/popups/scrolling_text_popup.h"
#include "log_lines.h"
#include "stand_in_screens.h"

namespace Game {
namespace {

// Writes both kinds of news into one string, so that a test can compare their order and would
// notice one that came twice.
struct StoryListener : Event::IDialogueEventHandler, Event::IMenuEventHandler {
  StoryListener() {
    Event::DialogueEventDispatcher::Register(*this);
    Event::MenuEventDispatcher::Register(*this);
  }
  void DialogueEventHandler_OnDialogueCompleted(std::string id) override { Heard += id + " completed;"; }
  void MenuEventHandler_OnChapterClosed() override { Heard += "chapter closed;"; }
  std::string Heard;
};

class TheHub : public MenuFixture {
 protected:
  // Clears the stack first, so that what lies on it afterwards was put there by the
  // initialisation.
  void Initialize() {
    Menus().PopAll();
    hub.HideAllMenu();
    Await(hub.PostAllScenesLoadedInitialize({}));
    Settle();
  }

  StandInScreens screens;
};

TEST_F(TheHub, WaitsForTheLevelAndThenOpensItsChests) {
  auto& level = Engine::Scenes::Active().Add("Level").Add<GameManager>();
  int loads = 0;
  // Subscribed before the initialisation, so that a signal which came too early would be counted
  // too.
  UIManager::onUIManagerLoaded().Subscribe(level, [&] { ++loads; });
  Initialize();
  // There is a level now, but its network isn't loaded, so the hub must have neither signalled
  // readiness nor opened a menu.
  EXPECT_FALSE(hub.IsLoaded || Menus().IsActive() || Menus().Count() > 0);

  Await(level.LoadNetwork());
  EXPECT_TRUE(hub.IsLoaded && Menus().IsActive());
  EXPECT_EQ(loads, 1);
  level.TriggerChestOpened(level.Object().Add<ChestComponent>());
  Settle();
  EXPECT_EQ(Menus().BottomKey(), UIManager::ActionHUD);
  EXPECT_EQ(Menus().TopKey(), UIManager::BackpackMenu);
}

TEST_F(TheHub, ShowsDialoguesAndChaptersForTheStory) {
  Initialize();
  const StoryListener story;
  const LogLines log;
  Event::DialogueEventDispatcher::RaiseStartDialogue("Unwritten");
  // An unknown dialogue is logged and also reported as completed, as the first entry of
  // story.Heard shows below; the story can go on.
  EXPECT_EQ(log.lines, std::vector<std::string>{"DIALOGUE ID:[Unwritten] NOT FOUND !"});

  Event::QuestEventDispatcher::RaiseUICommand("Dance", {"Dialog_Hearth"});
  // A command that the manager doesn't know leaves nothing waiting in the queue of the menus, even
  // with a valid dialogue as its argument.
  EXPECT_EQ(Menus().GetActionCount(), 0);
  Event::QuestEventDispatcher::RaiseUICommand("ShowDialog", {"Dialog_Hearth"});
  Settle();
  EXPECT_EQ(Menus().TopKey(), UIManager::DialogMenu);

  Event::MenuEventDispatcher::RaiseOpenChapter("Chapter I", "Embers");
  EXPECT_EQ(Shown<ChapterPopup>().SubtitleTxt->Text(), "Embers");
  // The tap closes the chapter alone. The dialogue under it stays open and has not reported
  // completion.
  Tap({5, 5});
  Settle();
  EXPECT_EQ(story.Heard, "Unwritten completed;chapter closed;");
  EXPECT_EQ(Menus().TopKey(), UIManager::DialogMenu);

  Event::MenuEventDispatcher::RaiseOpenChapter("Chapter II", "Ashes");
  Shown<ChapterPopup>();
  // Takes away the chapter and the dialogue without a tap. The chapter must still report its
  // closing, exactly once.
  Menus().PopAllAbove(Menus().BottomKey());
  Settle();
  EXPECT_EQ(story.Heard, "Unwritten completed;chapter closed;chapter closed;") << "The story would wait for ever.";
}

// The key is taken by value, because the coroutine outlives the call and needs its own copy after
// the wait.
static Engine::Task<> OpenInItsTurn(Unasked screen, std::string key) {
  co_await TurnOf(screen);
  Menus().Push(key);
}

TEST_F(TheHub, WhatOpensByItselfComesOneByOneAndOverNothingElse) {
  Initialize();
  Menus().Push(UIManager::InboxMenu);
  Settle();
  // News asks before Story, yet Story gets its turn first: the kind of screen decides, not the
  // time of asking.
  MoreAsync::FireAndForgetTask(OpenInItsTurn(Unasked::News, UIManager::AboutPopup));
  MoreAsync::FireAndForgetTask(OpenInItsTurn(Unasked::Story, UIManager::ChapterPopup));
  std::vector<std::string> seen;
  // Each round waits a second, notes the top and closes it. The inbox holds both back in the first
  // round, then the chapter comes, then the news.
  for (int step = 0; step < 3; ++step) {
    Engine::FrameLoop::StepThrough(1);
    seen.push_back(Menus().TopKey());
    Menus().Pop();
  }
  EXPECT_EQ(seen, (std::vector<std::string>{UIManager::InboxMenu, UIManager::ChapterPopup, UIManager::AboutPopup}));

  ASSERT_EQ(Menus().Count(), 1);
  Menus().Top()->FreezeVisibility = true;  // as while the player places a building
  // This request is made only once, and waits through both the frozen menu and the writing in the
  // chat below.
  MoreAsync::FireAndForgetTask(OpenInItsTurn(Unasked::News, UIManager::AboutPopup));
  Engine::FrameLoop::StepThrough(1);
  EXPECT_EQ(Menus().Count(), 1);

  Menus().Top()->FreezeVisibility = false;
  StandInChat chat;
  hub.ChatInterface = chat;
  // While the player writes, the count stays 1; when the writing is over, the waiting popup opens
  // and makes it 2.
  for (const bool isWriting : {true, false}) {
    chat.HasBegunToWrite = isWriting;
    Engine::FrameLoop::StepThrough(1);
    EXPECT_EQ(Menus().Count(), isWriting ? 1 : 2);
  }
}

TEST_F(TheHub, ATapOnALinkInALongTextOpensItsPage) {
  std::vector<std::string> pages;
  // The comma operator drops the result of emplace_back and returns true, the answer that the
  // browser expects.
  Engine::Browser::Connect([&](const std::string& address) { return pages.emplace_back(address), true; });
  const ScrollingTextPopupPushParam text{.Content = "See <link=\"https://example.org\">the rules</link>."};
  Engine::TextLabel& label = *Open<ScrollingTextPopup>(UIManager::ScrollingTextPopup, text).ContextTxt;
  // Letter 1 lies in "See" and opens nothing; letter 6 lies within the link. One page for two taps
  // shows that only the link reacts.
  for (const size_t letter : {1, 6}) {
    // The centre is given in the label's own space. With w at 1 the matrix also applies the
    // label's position, which turns it into a point to tap.
    const Engine::Vector4 middle(label.Letters()[letter].Cell.Centre(), 0, 1);
    Tap(Engine::Vector2(label.Object().Transform.Matrix() * middle));
  }
  EXPECT_EQ(pages, std::vector<std::string>{"https://example.org"});
}

TEST_F(TheHub, TheConnectionPopupCanAskAgainFromItsOwnAnswer) {
  int tries = 0;
  // The outer answer opens the popup anew while the first tap is still being handled. The second
  // tap must therefore find a button, and the inner answer.
  hub.ShowNoConnection([&] { hub.ShowNoConnection([&] { ++tries; }); });
  for (int tap = 0; tap < 2; ++tap) {
    Frames(20);
    EXPECT_TRUE(TapControl("ConfirmButton"));
  }
  // Only the inner answer counts, so two taps give one try, and after it no button is left.
  EXPECT_EQ(tries, 1);
  EXPECT_FALSE(TapControl("ConfirmButton"));
}

TEST_F(TheHub, RemembersHudActionsUntilASecondAfterTheLast) {
  hub.UpdateBtnPressed(HUDActionType::RunBtnPressed);
  Frames(48);
  hub.UpdateBtnPressed(HUDActionType::JoystickMoved);
  // By now the run button is 105 frames old and the joystick 57. Both are remembered, as the later
  // action renewed the time for the earlier one.
  Frames(57);
  EXPECT_TRUE(hub.RunBtnPressed() && hub.JoystickMoved() && !hub.ShootBtnPressed());
  // At 63 frames after the last action the second is over, and both are forgotten together.
  Frames(6);
  EXPECT_FALSE(hub.RunBtnPressed() || hub.JoystickMoved());
}

TEST_F(TheHub, AnswersForThePlayersBuildingsResourcesAndOffers) {
  // No tool shed has been placed: until the onboarding is completed the answer is yes all the
  // same.
  EXPECT_TRUE(UIManager::IsToolShedAvailble());
  Profile().Quests.IsOnboardingCompleted = true;
  EXPECT_FALSE(UIManager::IsToolShedAvailble());

  const Building gunsmith = Place("Gunsmith_1");
  EXPECT_TRUE(UIManager::IsGunsmithAvailble());
  gunsmith->SetRevealed(false);
  EXPECT_FALSE(UIManager::IsGunsmithAvailble());
  // The upgrade to the second level makes the building count again, though the test doesn't set it
  // to revealed.
  gunsmith->ApplyUpgrade(Plan("Gunsmith_2"), {});
  EXPECT_TRUE(UIManager::IsGunsmithAvailble());

  Give(backpack, "Wood", 3);
  Give(stash, "Wood", 4);
  // Adds up both places: 3 in the backpack and 4 in the stash.
  EXPECT_EQ(UIManager::GetResourceTotalQuantity("Wood"), 7);

  StoreData offer;
  offer.SetBundleID("Hamper");
  const Engine::DateTime now = ServerClock::GetServerTime();
  // An offer that the player hasn't seen has no time left to count, so the result is 0.
  EXPECT_EQ(UIManager::GetRemainingOfferNotification(offer, now), 0);
  // 1439 minutes are one short of a day, which leaves 60 seconds.
  Profile().Shop.LastTimeSawOffer["Hamper"] = now - std::chrono::minutes(1439);
  EXPECT_EQ(UIManager::GetRemainingOfferNotification(offer, now), 60);
}

}  // namespace
}  // namespace Game
