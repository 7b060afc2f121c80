// Objectives that teach the screens.
#include "engine/async/waits.h"
#include "engine/base/type_name.h"
#include "engine/reflect/description.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/quests/tasks/highlighting_objective.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/hub/unasked_screens.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {
namespace {

// Objectives met by what happens in the menus: a tap, a menu that opens, or a chapter card that is
// closed. The shared base subscribes to the menu dispatcher and reduces changes of the menu stack
// to one hook, OnMenuPushed, which gets the class name of the new menu. The tasks fill in their
// record, override the handler they need and call Count when the event fits. Two of them also act
// in Execute once the base has run: one redirects to a menu, the other raises a chapter card in
// its turn.
class MenuObjective : public HighlightingObjective, public Event::IMenuEventHandler {
 public:
  static void Describe(Engine::ClassDescription<MenuObjective>& about) { about.Base<HighlightingObjective>(); }

 protected:
  // Empty by default, for tasks that wait for a tap or a closed card instead.
  virtual void OnMenuPushed(const std::string& /*className*/) {}

 private:
  // Final, so that no derived task can lose the subscription by overriding it.
  void Listen() final { ListenTo<Event::MenuEventDispatcher>(*this); }
  void MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams& change) final {
    const Menu* menu = change.Target.Get();
    // Changes other than a push are ignored, as is a push whose menu can no longer be reached.
    if (menu && change.Action == MenuStackChangeParams::ActionType::Push) {
      // The dereferenced pointer makes typeid name the menu's own class and not Menu.
      OnMenuPushed(Engine::ShortTypeName(typeid(*menu)));
    }
  }
};

// Ignores case: "HeroMenu" and "heromenu" are the same name.
bool IsSameName(std::string_view a, std::string_view b) {
  return Engine::ToLower(a) == Engine::ToLower(b);
}

// A tap on one control.
// Waiting: for graph authors.
class QuestObjectiveUIClicked final : public MenuObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveUIClicked>& about) {
    about.Base<MenuObjective>()
        .Field<&QuestObjectiveUIClicked::UITargetID>("UITargetID")
        .Field<&QuestObjectiveUIClicked::CategoryRestriction>("CategoryRestriction")
        .Field<&QuestObjectiveUIClicked::HighlightUpgradeButton>("HighlightUpgradeButton");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override { record.ObjectiveType = EObjectiveType::HighlightUI; }
  void MenuEventHandler_OnUIClicked(std::string id, std::string category) override {
    const std::string restriction = CategoryRestriction.Get();
    // An empty restriction accepts the control in whatever category it is tapped; otherwise both
    // names must match.
    if (IsSameName(id, UITargetID.Get()) && (restriction.empty() || IsSameName(category, restriction))) Count();
  }
  void ShowHighlight() override {
    // The parameter decides only about the pointer. The tap counts with or without it.
    if (HighlightUpgradeButton.Get()) PointAt(UITargetID.Get(), CategoryRestriction.Get());
  }

  Engine::GraphParameter<std::string> UITargetID, CategoryRestriction;
  Engine::GraphParameter<bool> HighlightUpgradeButton = false;
};

// Points at a control until a menu opens.
// Waiting: for graph authors.
class QuestObjectiveHighlightUI final : public MenuObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveHighlightUI>& about) {
    about.Base<MenuObjective>()
        .Field<&QuestObjectiveHighlightUI::UITargetID>("UITargetID")
        .Field<&QuestObjectiveHighlightUI::UITargetCategory>("UITargetCategory")
        .Field<&QuestObjectiveHighlightUI::RequirementMenuOpen>("RequirementMenuOpen");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::HighlightUI;
    record.ObjectiveKeyWordID = {UITargetID.Get(), UITargetCategory.Get()};
  }
  void OnMenuPushed(const std::string& className) override {
    // Case matters here, unlike in QuestObjectiveRedirectionMenu, so the graph must spell the
    // class name exactly.
    if (className == RequirementMenuOpen.Get()) Count();
  }
  void ShowHighlight() override { PointAt(UITargetID.Get(), UITargetCategory.Get()); }

  Engine::GraphParameter<std::string> UITargetID, UITargetCategory, RequirementMenuOpen;
};

// Opens a menu for the player.
// Waiting: for graph authors.
class QuestObjectiveRedirectionMenu final : public MenuObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveRedirectionMenu>& about) {
    about.Base<MenuObjective>().Field<&QuestObjectiveRedirectionMenu::Redirection>("Redirection");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::RedirectionMenu;
    record.ShowCompleteNotification = true;
  }
  void Execute() override {
    // Runs first, so that the task already listens when Goto pushes the menu.
    MenuObjective::Execute();
    // Not listening after the base has run means there is nothing to wait for, so the player is
    // not sent anywhere.
    if (!IsListening()) return;
    // Asked before Goto, which may change the top of the stack. FindHub comes first because
    // Menus() is only of use with a hub.
    const bool isOnTop = FindHub() && Menus().IsTopMenu(TargetMenu());
    RedirectionManager::Goto(Redirection.Get());
    // A menu that was already on top may not be pushed again, and then OnMenuPushed would not be
    // called; so it is counted here.
    if (isOnTop) Count();
  }
  void OnMenuPushed(const std::string& className) override {
    if (IsSameName(className, TargetMenu())) Count();
  }
  std::string TargetMenu() const {
    // The menu is the part before the first underscore: "DialogMenu_Intro" gives "DialogMenu".
    // Without an underscore, find returns npos and substr keeps the whole string.
    const std::string redirection = Redirection.Get();
    return redirection.substr(0, redirection.find('_'));
  }

  Engine::GraphParameter<std::string> Redirection;
};

// Shows the card of a chapter until it is closed.
class QuestObjectiveOpenChapter final : public MenuObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveOpenChapter>& about) {
    about.Base<MenuObjective>()
        .Field<&QuestObjectiveOpenChapter::TitleID>("TitleID")
        .Field<&QuestObjectiveOpenChapter::ChapterDescriptionID>("ChapterDescriptionID");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::Chapter;
    record.ObjectiveKeyWordID = {TitleID.Get(), ChapterDescriptionID.Get()};
  }
  void Execute() override {
    MenuObjective::Execute();
    // An objective that is already over raises no card.
    if (IsListening()) MoreAsync::FireAndForgetTask(OpenInItsTurn());
  }
  // Its turn comes again only when the card has gone unread, with the UI of a scene that was left.
  Engine::Task<> OpenInItsTurn() {
    // IsListening is tested after each wait, since the objective may have ended while others had
    // their turn.
    for (co_await TurnOf(Unasked::Story); IsListening(); co_await TurnOf(Unasked::Story)) {
      // Translated at the moment of showing; the record holds the bare IDs.
      Event::MenuEventDispatcher::RaiseOpenChapter(LocalizationManager::Localize(TitleID.Get()),
                                                   LocalizationManager::Localize(ChapterDescriptionID.Get()));
      // Lets a frame pass before the next turn is asked for, so the card is not raised twice in
      // one frame.
      co_await Engine::NextFrame{};
    }
  }
  // The event does not say which chapter was closed, so the closing of any card counts while the
  // task listens.
  void MenuEventHandler_OnChapterClosed() override { Count(); }

  Engine::GraphParameter<std::string> TitleID, ChapterDescriptionID;
};

const Engine::Described<MenuObjective> menuObjectiveClass("Game.MenuObjective");
const Engine::Described<QuestObjectiveUIClicked> uiClickedClass("Game.QuestObjectiveUIClicked");
const Engine::Described<QuestObjectiveHighlightUI> highlightUIClass("Game.QuestObjectiveHighlightUI");
const Engine::Described<QuestObjectiveRedirectionMenu> redirectionMenuClass("Game.QuestObjectiveRedirectionMenu");
const Engine::Described<QuestObjectiveOpenChapter> openChapterClass("Game.QuestObjectiveOpenChapter");

}  // namespace
}  // namespace Game
