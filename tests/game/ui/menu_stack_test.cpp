/*
 * Exercises the stack's queue of pushes and pops, what the menus hear of it, and what stays
 * visible and open to touch. A screen, Pantry, and a popup, Notice, share a base that writes their
 * steps into menuStory, and Told hands over that story and empties it, so an expectation covers
 * only what came since the last reading. Requests wait in a queue: Settle, Shown and Open let them
 * run, while GetActionCount looks at what is still waiting. The HUD lies at the bottom and counts
 * as one menu.
 */
#include "engine/ui/text/text_label.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/ui/popups/scrolling_text_popup.h"
#include "log_lines.h"
#include "menu_fixture.h"

namespace Game {
namespace {

using Story = std::vector<std::string>;
// Both test menus write into this one list, so it keeps the order of events across menus.
Engine::GameStatic<Story> menuStory;
Engine::GameStatic<Engine::Event<>> knock;

// A template over the base, so that a screen and a popup tell their steps in the same way.
template <class Base>
class Telling : public Base {
 public:
  void OnPush(const MenuArgument& param) override {
    Base::OnPush(param);
    Tell("pushed");
    // Asks whether the argument holds a bool, not whether it is true, so a false would throw as
    // well. By then the base has run and "pushed" is told: the failure strikes in the middle of a
    // push.
    if (param.As<bool>()) throw std::runtime_error("broken");
  }
  void OnPop() override {
    Base::OnPop();
    Tell("popped");
  }
  void OnCancelled() override { Tell("cancelled"); }

 private:
  // Bound to the menu's time on the stack, so it still hears while covered. The subscription below
  // is bound to its time on top and falls silent when another menu covers it.
  void RegisterBaseListeners() override { knock->Subscribe<&Telling::OnKnock>(*this, this->WhileStacked); }
  void RegisterFocusedListeners() override {
    Tell("focused");
    knock->Subscribe(*this, this->WhileOnTop, [this] { Tell("listens"); });
  }
  void OnKnock() { Tell("hears"); }
  void Tell(const std::string& what) const { menuStory->push_back(this->MenuName + " " + what); }
};
class Pantry final : public Telling<Menu> {};
class Notice final : public Telling<Popup> {};

const Engine::Template pantry("Tests/Pantry",
                              [](Engine::GameObject& root) { Theme::ScreenFrame(root.Add<Pantry>(), {}); });
const Engine::Template notice("Tests/Notice",
                              [](Engine::GameObject& root) { Theme::PopupFrame(root.Add<Notice>(), {}); });
const Engine::Template triptych("Tests/Triptych", [](Engine::GameObject& root) {
  const Theme::ScreenFrame frame(root.Add<Pantry>(), {});
  for (const float width : {300.f, 0.f, 300.f}) frame.NextPanel(width);
});
// Builds an object without a menu in it, for the test of failures.
const Engine::Template noMenu("Tests/NoMenu", [](Engine::GameObject&) {});

struct MenuChanges : Event::IMenuEventHandler {
  MenuChanges() { Event::MenuEventDispatcher::Register(*this); }
  void MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams& change) override {
    // Whatever isn't a push is written with a minus.
    Heard.push_back((change.Action == MenuStackChangeParams::ActionType::Push ? "+" : "-") + change.Target->MenuName);
  }
  Story Heard;
};

class TheMenuStack : public MenuFixture {
 protected:
  static Story Told() { return std::exchange(*menuStory, {}); }
};

TEST_F(TheMenuStack, RunsWhatOneFrameAsksInOrder) {
  const MenuChanges changes;
  Menus().Push("Tests/Pantry");
  Menus().Push("Tests/Notice");
  Menus().PopAllAbove("Tests/Pantry");
  // None of the three has run yet; the calls above have merely queued them.
  EXPECT_EQ(Menus().GetActionCount(), 3);
  Settle();
  // The pop waits until Notice has been fully pushed and focused. Pantry is focused twice because
  // it comes to the top a second time.
  EXPECT_EQ(Told(), (Story{"Pantry pushed", "Pantry focused", "Notice pushed", "Notice focused", "Notice popped",
                           "Pantry focused"}));
  EXPECT_EQ(changes.Heard, (Story{"+Pantry", "-Notice", "+Notice"}));  // what waits runs inside a push's completion
  EXPECT_TRUE(Menus().IsTopMenu("Pantry"));
}

TEST_F(TheMenuStack, GoesNoDeeperWithEachPushThatWaits) {
  Open<Notice>("Tests/Notice");
  Told();
  Menus().Push("Tests/Pantry");  // what follows waits for its template
  // So many that a nested call kept for each waiting push would exhaust the call stack.
  constexpr int pushes = 15'000;
  for (int push = 0; push < pushes; ++push) Menus().Push("Tests/Notice");
  Settle();
  EXPECT_EQ(std::ranges::count(Told(), "Notice pushed"), pushes);
  // The HUD and Notice. Notice was already below Pantry, so pushing it again pops Pantry, and the
  // pushes after that find it on top and merely call OnPush again.
  EXPECT_EQ(Menus().Count(), 2);
}

TEST_F(TheMenuStack, ThePanelsOfAScreenComeFromTheirOwnSidesAndRestInTheirPlaces) {
  const auto offsets = [] {
    Engine::Layouts::Update();
    std::vector<Engine::Vector2> all;
    for (const auto& place : Menus().Top()->Object().FindChild("Backdrop/SafeArea/Sliding/Page/Body")->Children()) {
      const auto& room = place->Children().front();
      // The distance between a panel's content and the room laid out for it: zero at rest, and
      // otherwise how far it still has to slide.
      all.emplace_back(room->Children().front()->Transform.Position() - room->Transform.Position());
    }
    return all;
  };
  Menus().Push("Tests/Triptych");
  Settle();
  Frames(2);
  const std::vector<Engine::Vector2> early = offsets();
  // After two frames the left panel is still to the left of its place, the right one to the right,
  // and the middle one is displaced along y.
  EXPECT_TRUE(early[0].x < -10 && early[1].y < -10 && early[2].x > 10);
  Frames(30);
  for (const Engine::Vector2 offset : offsets()) EXPECT_LT(glm::length(offset), 0.01f);
  Menus().Pop();
  Shown<EmptyHud>();
}

TEST_F(TheMenuStack, TheChatComesBackWithTheHudOnlyIfItWasOpen) {
  StandInChat chat;
  hub.ChatInterface = chat;
  hub.emojiList = hub.Object().AddChild("Gestures");
  for (const bool wasOpen : {true, false}) {
    chat.IsOpen = wasOpen;
    hub.emojiList->SetActive(true);
    Open<Pantry>("Tests/Pantry");
    EXPECT_FALSE(hub.emojiList->IsActive());
    // Going back from the popup to the screen must not reopen the chat; that is left to the return
    // of the HUD.
    Open<Notice>("Tests/Notice");
    Menus().Pop();
    Shown<Pantry>();
    EXPECT_FALSE(chat.IsOpen);
    Menus().Pop();
    Shown<EmptyHud>();
    EXPECT_EQ(chat.IsOpen, wasOpen);
  }
}

TEST_F(TheMenuStack, AScreenHidesWhatIsBelowAndAPopupDoesNot) {
  const auto& screen = Open<Pantry>("Tests/Pantry");
  Open<Notice>("Tests/Notice");
  EXPECT_FALSE(Menus().Bottom()->MenuCanvas->IsEnabled());
  EXPECT_TRUE(screen.MenuCanvas->IsEnabled());
  EXPECT_FALSE(TapControl("BackButton"));  // behind the popup's blocker

  Menus().PopAllAbove(Menus().Bottom());
  EXPECT_TRUE(Shown<EmptyHud>().MenuCanvas->IsEnabled());
}

TEST_F(TheMenuStack, AScreenAlsoHidesWhatAPopupBelowItHasLeftInSight) {
  const auto& hud = Shown<EmptyHud>();
  const auto& popup = Open<Notice>("Tests/Notice");
  EXPECT_TRUE(hud.MenuCanvas->IsEnabled());
  Open<Pantry>("Tests/Pantry");
  // The HUD isn't directly below the screen but showed through under the popup, so hiding the next
  // menu alone would not be enough.
  EXPECT_FALSE(hud.MenuCanvas->IsEnabled() || popup.MenuCanvas->IsEnabled());
  Menus().Pop();
  Shown<Notice>();
  EXPECT_TRUE(hud.MenuCanvas->IsEnabled() && popup.MenuCanvas->IsEnabled());
}

TEST_F(TheMenuStack, AMenuThatIsPushedAgainComesToTheTopAndHearsItsEventsOnce) {
  const auto& first = Open<Pantry>("Tests/Pantry");
  Open<Notice>("Tests/Notice");
  Told();
  knock->Raise();
  EXPECT_EQ(Told(), (Story{"Pantry hears", "Notice hears", "Notice listens"}));
  // The same object comes back, not a second copy. What lay above it is popped first, and "Pantry
  // hears" appears once although the menu has been pushed twice.
  EXPECT_EQ(&Open<Pantry>("Tests/Pantry"), &first);
  knock->Raise();
  EXPECT_EQ(Told(), (Story{"Notice popped", "Pantry focused", "Pantry pushed", "Pantry listens", "Pantry hears"}));
}

TEST_F(TheMenuStack, ATapBesideAPopupCancelsItAndNothingIsTouchedWhileItSlidesOut) {
  const Engine::Ref<Notice> popup = Open<Notice>("Tests/Notice");
  // Fetched beforehand, because the popup no longer exists when the token is checked.
  const Engine::CancellationToken token = popup->CancellationToken();
  Told();
  Tap({20, 20});
  EXPECT_EQ(Told(), Story{"Notice cancelled"});
  EXPECT_TRUE(hub.TopInputBlocker->IsActive());
  // The input blocker swallows this tap; otherwise the story would hold a second "cancelled" or
  // the tap would reach the HUD.
  Tap({20, 20});

  Shown<EmptyHud>();
  EXPECT_EQ(Told(), Story{"Notice popped"});
  EXPECT_FALSE(hub.TopInputBlocker->IsActive());
  EXPECT_FALSE(popup);
  EXPECT_TRUE(token.IsCancelled());
}

TEST_F(TheMenuStack, PopsThatWaitCloseMenusButNeverTheHud) {
  Open<Pantry>("Tests/Pantry");
  Open<Notice>("Tests/Notice");
  // Three pops for two menus: the third finds only the HUD and must leave it.
  for (int pop = 0; pop < 3; ++pop) Menus().Pop();
  Shown<EmptyHud>();
  Menus().Pop();
  // With the HUD alone, a pop isn't even queued.
  EXPECT_EQ(Menus().GetActionCount(), 0);
  EXPECT_EQ(Menus().Count(), 1);
}

TEST_F(TheMenuStack, AnAnswerThatComesWhileItsMenuSlidesOutLeavesTheOneBelow) {
  Open<Pantry>("Tests/Pantry");
  auto& popup = Open<Notice>("Tests/Notice");
  Menus().Pop();
  // The popup named here is already on its way out, so this must not be carried over to Pantry.
  // Below, naming the screen itself closes it together with the popup above it.
  Menus().PopWithAllAbove(popup);
  auto& screen = Shown<Pantry>();

  Open<Notice>("Tests/Notice");
  Menus().PopWithAllAbove(screen);
  Shown<EmptyHud>();
}

TEST_F(TheMenuStack, AnAnimationThatEndsTwiceCompletesOneAction) {
  Open<Pantry>("Tests/Pantry");
  auto& popup = Open<Notice>("Tests/Notice");
  Menus().Pop();
  Menus().Pop();
  // Called by hand in place of the animation. The second call must not pass for the end of the
  // next pop, which would take Pantry away too.
  popup.prePopComplete();
  popup.prePopComplete();
  EXPECT_TRUE(Menus().IsTopMenu("Pantry"));
  EXPECT_EQ(Menus().GetActionCount(), 2);
}

TEST_F(TheMenuStack, GoesOnWhenAllMenusWereHiddenInTheMiddleOfAPop) {
  Open<Notice>("Tests/Notice");
  Menus().Pop();
  Frames(2);
  // The pop is half done when the menus are hidden. Once they are shown again it has to finish, or
  // the HUD would not come back.
  hub.HideAllMenu();
  Frames(2);
  hub.ShowAllMenu();
  Shown<EmptyHud>();
}

TEST_F(TheMenuStack, WhatGoesWrongIsLoggedAndLeavesItSound) {
  const LogLines log;
  Menus().Push("UI/Nowhere");
  Menus().Push("Tests/NoMenu");
  Menus().PopAllAbove("Tests/Pantry");
  Open<Notice>("Tests/Notice", /*throws*/ true);
  // The HUD and Notice, which stays on the stack although its OnPush threw. The two bad addresses
  // leave neither a menu nor a stray child object.
  EXPECT_EQ(Menus().Count(), 2);
  EXPECT_EQ(Menus().Object().Children().size(), 2);
  for (const char* line :
       {"There is no menu at the address \"UI/Nowhere\".", "There is no menu at the address \"Tests/NoMenu\".",
        "PopAllAbove :: menu doesnt exist", "Notice has failed: broken"}) {
    EXPECT_EQ(std::ranges::count(log.lines, line), 1) << line;
  }
}

TEST_F(TheMenuStack, FindsMenusByTheirExactClass) {
  auto& text = Open<ScrollingTextPopup>(UIManager::ScrollingTextPopup, ScrollingTextPopupPushParam{"Title", "Words"});
  EXPECT_EQ(text.ContextTxt->Text(), "Words");
  EXPECT_EQ(Menus().GetMenu<ScrollingTextPopup>(), &text);
  EXPECT_EQ(Menus().GetMenu("ScrollingTextPopup"), &text);
  // The base class finds nothing even with a popup open.
  EXPECT_EQ(Menus().GetMenu<Popup>(), nullptr);
  EXPECT_TRUE(TapControl("CloseButton"));
  Shown<EmptyHud>();
}

TEST_F(TheMenuStack, AnArgumentAnswersToItsTypeAndItsBases) {
  struct Derived : PushParam {};
  const MenuArgument record = Derived{{{"Weapon"}}}, plain = HomebaseType::OtherBase, component = &hub;
  EXPECT_EQ(record.As<PushParam>()->RedirectParams, Story{"Weapon"});
  EXPECT_EQ(*plain.As<HomebaseType>(), HomebaseType::OtherBase);
  EXPECT_EQ(component.As<UIManager>(), &hub);
  // An enum isn't readable as an int, a component not as an unrelated class, and an empty argument
  // as nothing at all.
  EXPECT_FALSE(record.As<HomebaseType>() || plain.As<int>() || component.As<Menu>() || MenuArgument().As<PushParam>());
}

}  // namespace
}  // namespace Game
