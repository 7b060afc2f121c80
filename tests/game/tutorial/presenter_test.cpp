/*
 * Checks where the tutorial's marker appears and when it goes. A small menu made for these tests
 * offers buttons, item cells and a slot; the tests raise highlight events or call Tutorial()
 * directly, let frames pass and ask which control the marker hangs on. Requests of objectives and
 * those of the guide share the one marker, so several tests are about which of them wins. Others
 * measure where the dot lies on the screen and whether touches get through it.
 */
#include "content/theme/item_cells.h"
#include "content/theme/marker_target.h"
#include "engine/device/screen.h"
#include "engine/ui/events/seen_controls.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/items/inventory_slot.h"
#include "quest_fixture.h"

namespace Game {
namespace {

using Event::MenuEventDispatcher;

class LessonMenu final : public Menu {
 public:
  Engine::Ref<Engine::GameObject> Go, Equip, Gift, Reveal;
  std::vector<Engine::Ref<InventoryItem>> Cells;
  Engine::Ref<InventorySlot> Slot;
};

// MarkerTarget makes a control known under its menu's name, as in "LessonMenu_GoButton", while
// PlainMarkerTarget uses the bare name "EquipButton". The tests rely on both forms.
const Engine::Template lessonMenu("Tests/LessonMenu", [](Engine::GameObject& root) {
  auto& menu = root.Add<LessonMenu>();
  const Theme::Piece screen = Theme::Overlay(menu), row = screen.Row().Cover();
  menu.Go = Theme::MarkerTarget(row.Button("GoButton", "UI_Btn_OK"));
  menu.Equip = Theme::PlainMarkerTarget(row.Button("EquipButton", "UI_Btn_OK"));
  const Theme::Piece gift = Theme::MarkerTarget(row.RoundButton("GiftButton", Theme::Symbol::Box));
  // The badge sits in the top right corner, just where Highlight asks for the dot, so the dot has
  // to make way for the word.
  gift.Badge(Theme::Tone::Bad).Says("REWARD").Pin(Engine::Anchor::topRight);
  menu.Gift = gift;
  menu.Reveal = Theme::MarkerTarget(
      screen.MainButton("RevealButton", "UI_HUD_BuildingReveal", Theme::Symbol::Eye).Padded(Theme::Space::usual, 0));
  Theme::Piece(*menu.Reveal).Pin(Engine::Anchor::bottom, {0, 20});
  for (int cell = 0; cell < 3; ++cell) menu.Cells.push_back(Theme::ItemCell(row));
  menu.Slot = Theme::DragSlot(row);
});

class Presenter : public QuestFixture {
 protected:
  static LessonMenu& OpenLesson() { return Open<LessonMenu>(lessonMenu.Address()); }
  // Lets 0.3 seconds pass before it looks, since a marker needn't be there in the frame of its
  // request. The answer is the control that the marker is a child of, or null if there is no
  // marker. Each call moves time on, so tests of a single frame don't use it.
  static Engine::GameObject* Marked() {
    Engine::FrameLoop::StepThrough(0.3);
    return Tutorial().Marker() ? Tutorial().Marker()->Parent() : nullptr;
  }
  static void Highlight(const std::string& target, const std::string& category = {}) {
    MenuEventDispatcher::RaiseHighlightUI(target, category, HighlightType::dot, HighlightAnchorType::TopRight);
  }
  // The event takes the id before the operation. An empty id leaves the choice to the subcategory.
  static void HighlightItem(ItemOperation operation, const std::string& id, const std::string& subCategory = {}) {
    MenuEventDispatcher::RaiseHighlightUIByItemOperation(id, operation, {}, subCategory, HighlightType::dot,
                                                         HighlightAnchorType::TopRight);
  }
};

TEST_F(Presenter, LeadsATrackedQuestToItsButtonThroughMenusAndScenes) {
  // The target is written in lower case on purpose, as names are matched without regard to case.
  const Quest quest = Begin(WaitFor("lessonmenu_gobutton", R"("HighlightUpgradeButton": true)"));
  Profile().Quests.TrackQuest(quest);
  EXPECT_EQ(OpenLesson().Go, Marked()) << "the request waits for its menu";
  Menus().Pop();
  Settle();
  const LessonMenu& menu = OpenLesson();
  EXPECT_EQ(menu.Go, Marked()) << "its first target has taken the marker along";
  // With no quest tracked the marker goes, though the quest itself runs on and can be tracked
  // again.
  Profile().Quests.TrackQuest(nullptr);
  EXPECT_FALSE(Marked());

  Profile().Quests.TrackQuest(quest);
  MenuEventDispatcher::RaiseClearHighlight();  // as a new UI knows of no request
  // The cleared request isn't raised again by the test. The loaded scene must make the tracked
  // quest ask once more.
  Event::SceneEventDispatcher::RaiseSceneLoaded("Somewhere");
  EXPECT_EQ(menu.Go, Marked());
  ASSERT_TRUE(TapControl("GoButton"));
  EXPECT_FALSE(Marked());
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(Presenter, ShowsOnlyTheLatestRequestAndOnlyInItsCategoryAndMenu) {
  const LessonMenu& menu = OpenLesson();
  Highlight("LessonMenu_GoButton");
  Highlight("equipbutton");
  EXPECT_EQ(menu.Equip, Marked());
  // The two buttons are built alike, so the only difference in images is the marker on Equip. Had
  // a dot been left behind on Go, the counts would no longer differ this way.
  EXPECT_TRUE(menu.Go->GetAllBelow<Engine::Image>().size() < menu.Equip->GetAllBelow<Engine::Image>().size());

  // A request for another category is kept and not dropped: "Garden" shows nothing under "Well",
  // but appears without a new request as soon as the category fits.
  Tutorial().ChangeCategoryRestriction("Well");
  Highlight("LessonMenu_GoButton", "Garden");
  EXPECT_FALSE(Marked());
  Tutorial().ChangeCategoryRestriction("GARDEN");
  EXPECT_EQ(menu.Go, Marked());

  // Registering again replaces the old name, so Go can't be found under it any more. The new name
  // belongs to ShopMenu, and as LessonMenu is on top no marker may show.
  menu.Go->Get<TutorialObjectComponent>()->RegisterForTutorial("ShopMenu_Buy", UIClickCallbackType::SubCategory);
  EXPECT_FALSE(Tutorial().FindTarget("LessonMenu_GoButton"));
  Highlight("ShopMenu_Buy");
  EXPECT_FALSE(Marked()) << "that menu isn't on top";
}

// The guide goes before the objectives. The request for the gift is kept meanwhile and shown after
// Release; clearing the objectives' request, on the other hand, leaves the guide's marker alone,
// and then Release has nothing to give back.
TEST_F(Presenter, GivesAnObjectiveItsMarkerBackOnceTheGuideIsDone) {
  const LessonMenu& menu = OpenLesson();
  Highlight("LessonMenu_GoButton");
  Tutorial().LeadTo("EquipButton", HighlightType::dot);
  EXPECT_EQ(menu.Equip, Marked());
  Highlight("LessonMenu_GiftButton");
  EXPECT_EQ(menu.Equip, Marked());
  Tutorial().Release();
  EXPECT_EQ(menu.Gift, Marked());
  Tutorial().LeadTo("LessonMenu_GoButton", HighlightType::dot);
  MenuEventDispatcher::RaiseClearHighlight();  // that objective is over
  EXPECT_EQ(menu.Go, Marked());
  Tutorial().Release();
  EXPECT_FALSE(Marked());
}

TEST_F(Presenter, CountsAChosenItemForItsObjectiveAlsoWhileTheGuideLeadsElsewhere) {
  const Quest quest = Begin(R"({"action": "QuestObjectiveSelectItem", "UID": "it",
                                "ItemID": "Billhook_01", "HighlightItem": true})");
  Profile().Quests.TrackQuest(quest);
  const LessonMenu& menu = OpenLesson();
  Tutorial().LeadTo("LessonMenu_GoButton", HighlightType::dot);
  // The slot must show its item and hold the billhook before the tutorial is told that the
  // inventory has loaded. The marker stays with the guide, yet choosing the item still completes
  // the objective.
  menu.Slot->SetItemIsDisplayed(true);
  menu.Slot->Item->SetupUsableData(MakeItem("Billhook_01"));
  Tutorial().InventoryLoaded(std::span(&menu.Slot, 1));
  EXPECT_EQ(menu.Go, Marked());
  menu.Slot->Item->SetSelected(true);
  RunGraphs();
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(Presenter, AControlWithoutANameCanBeMarkedItself) {
  const LessonMenu& menu = OpenLesson();
  // The middle cell is taken, so a presenter that simply marked the first one would fail.
  MenuEventDispatcher::RaiseHighlightGameObject(&menu.Cells[1]->Object(), {}, HighlightType::dot);
  EXPECT_EQ(&menu.Cells[1]->Object(), Marked());
}

TEST_F(Presenter, ADotHidesNoWord) {
  const LessonMenu& menu = OpenLesson();
  for (const auto& button : {menu.Gift, menu.Reveal}) {
    Highlight("LessonMenu_" + button->Name);
    ASSERT_EQ(button, Marked());
    Engine::FrameLoop::StepThrough(0.1);
    const auto dot = Engine::RectTransform::Of(*Tutorial().Marker()).ScreenArea();
    const auto words = button->GetBelow<Engine::TextLabel>()->WordsOnScreen();
    ASSERT_TRUE(dot && words);
    // Clamping the dot's centre to the rectangle of the words gives their nearest point. A centre
    // inside the words gives 0 and fails.
    const float distance = glm::distance(dot->Centre(), glm::clamp(dot->Centre(), words->Minimum, words->Maximum));
    // Half the width would only keep the plain circle off the words. A dot 40 wide must have its
    // centre more than 25.6 away, which leaves 5.6 beyond its radius of 20 for edge and shine.
    EXPECT_GT(distance, 0.64f * dot->Width()) << button->Name << ": it has an edge and shines";
  }
}

TEST_F(Presenter, ADotLiesWhereItsButtonIsFree) {
  const LessonMenu& menu = OpenLesson();
  const Engine::Rect whole = Engine::RectTransform::Of(*menu.Go).ScreenArea().value();
  Engine::RectTransform& cover = menu.Object().AddChild("Cover").Add<Engine::Image>().Rectangle();
  // The cover reaches from the middle of the button to the right edge over the full height. With a
  // centre at 480 on a screen 1920 wide it starts at 0.25. The top right corner, where the dot is
  // asked for, is therefore hidden, and the dot must lie elsewhere.
  cover.SetAnchors({whole.Centre().x / Engine::Screen::Size().x, 0}, {1, 1});
  cover.SetOffsets({0, 0}, {0, 0});
  Highlight("LessonMenu_GoButton");
  ASSERT_EQ(menu.Go, Marked());
  const auto dot = Engine::RectTransform::Of(*Tutorial().Marker()).ScreenArea();
  EXPECT_TRUE(Engine::IsReachedAt(dot->Centre(), *menu.Go));
}

TEST_F(Presenter, NoDotShowsWhileTouchesAreBlocked) {
  OpenLesson();
  Highlight("LessonMenu_GoButton");
  ASSERT_TRUE(Marked());
  for (const bool isBlocked : {true, false}) {
    hub.TopInputBlocker->SetActive(isBlocked);
    // One short frame has to be enough both to hide the dot and to bring it back. The marker stays
    // on its button all the while; only its alpha changes.
    Engine::FrameLoop::Step(0.02);
    EXPECT_EQ(Tutorial().Marker()->Get<Engine::CanvasGroup>()->Alpha, isBlocked ? 0 : 1);
  }
}

TEST_F(Presenter, WhoTouchesTheDotTouchesItsButton) {
  OpenLesson();
  for (const char* name : {"GoButton", "GiftButton"}) {
    Highlight(std::string("LessonMenu_") + name);
    auto& button = *Marked()->Get<Engine::Button>();
    int clicks = 0;
    button.Clicked.Subscribe(button, [&clicks] { ++clicks; });
    // The press lands on the centre of the dot and not on that of the button, so the click counts
    // only if the dot lets it through.
    Press(Engine::RectTransform::Of(*Tutorial().Marker()).ScreenArea()->Centre());
    Engine::FrameLoop::StepThrough(0.3);  // it gives under the finger
    Release();
    EXPECT_EQ(clicks, 1) << name;
  }
}

// Goes frame by frame until the marker exists, as Marked would step past the moment in question.
// The outline must have the button's size already then, without growing into it.
TEST_F(Presenter, ADotOutlinesItsButtonFromTheFirstFrame) {
  const LessonMenu& menu = OpenLesson();
  Highlight("LessonMenu_GoButton");
  while (!Tutorial().Marker()) Engine::FrameLoop::Step(0.02);
  Engine::GameObject& outline = *Tutorial().Marker()->FindChild("Outline");
  EXPECT_EQ(Engine::RectTransform::Of(outline).Size(), Engine::RectTransform::Of(*menu.Go).Size());
}

// Go takes over the name while Equip still has it. When Equip is destroyed, its leaving must not
// remove the entry that is now Go's. DestroyNow makes that happen before the name is looked up.
TEST_F(Presenter, ANameStaysWithItsLatestOwner) {
  const LessonMenu& menu = OpenLesson();
  menu.Go->Get<TutorialObjectComponent>()->RegisterForTutorial("EquipButton", UIClickCallbackType::SubCategory);
  Engine::DestroyNow(*menu.Equip);
  EXPECT_EQ(menu.Go, Tutorial().FindTarget("EquipButton"));
}

TEST_F(Presenter, FindsItemsByWhatIsToBeDoneWithThem) {
  const LessonMenu& menu = OpenLesson();
  for (const int cell : {0, 1, 2}) {
    const Item billhook = MakeItem("Billhook_01");
    // The cells hold a billhook at full durability, one 9 below it and one 4 below it. Recycling
    // picks the second, while a plain search by id picks the first.
    WearDown(billhook, billhook->Durability() - std::array{0, 9, 4}[cell]);
    menu.Cells[cell]->SetupUsableData(billhook);
  }
  HighlightItem(ItemOperation::Recycle, {}, "Billhook");
  EXPECT_EQ(&menu.Cells[1]->Object(), Marked()) << "the most worn one";
  HighlightItem(ItemOperation::None, "Billhook_01");
  EXPECT_EQ(&menu.Cells[0]->Object(), Marked());
  // No cell holds Wood, so the marker of the request before must go as well.
  HighlightItem(ItemOperation::None, "Wood");
  Tutorial().showCtaInDelay(0);
  EXPECT_FALSE(Marked());
}

TEST_F(Presenter, ObeysItsCommandsAndNoOthers) {
  const LessonMenu& menu = OpenLesson();
  // "Nothing" names no control and must not keep the next name from being shown. The blocker stays
  // off because DisableAllUiInput isn't among the commands obeyed.
  Tutorial().ExecuteUICommand("HideUI", {});
  Tutorial().ExecuteUICommand("ShowUI", {"Nothing", "equipButton"});
  Tutorial().ExecuteUICommand("DisableAllUiInput", {});
  EXPECT_TRUE(!menu.Go->IsActiveSelf() && menu.Equip->IsActiveSelf() && !hub.TopInputBlocker->IsActiveSelf());

  Tutorial().ExecuteUICommand("ShowAllUI", {});
  // The first four are empty or malformed and must simply do nothing. The last is well formed, but
  // its middle part asks for the category Garden, which isn't chosen yet.
  for (const char* text : {"", ")(", "UIClick(", "UIClick()", "UIClick(LessonMenu_Garden_GoButton)"}) {
    Tutorial().ExecuteUICommand("ShowCallToAction", {text});
    EXPECT_FALSE(Marked()) << text;
  }
  Tutorial().ChangeCategoryRestriction("Garden");
  Tutorial().ExecuteUICommand("ShowCallToAction", {"UIGlowMove(LessonMenu_Garden_GoButton,2)"});
  ASSERT_EQ(menu.Go, Marked());
  EXPECT_EQ(menu.Go->Children().front().get(), Tutorial().Marker()) << "a glow lies behind the rest";
}

}  // namespace
}  // namespace Game
