/*
 * Carries out the commands that quest graphs give by name. A command arrives as an event, is
 * looked up in one table and runs with its words as parameters. Most of them switch pooled objects
 * on or off by name, and some then put the marker on one of them through the same path as other
 * highlights.
 */
#include <algorithm>

#include "engine/base/find.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

static UIManager& PresentersHub() {
  return Hub();
}

// All that the data of a graph can make it do.
TutorialManager::Command TutorialManager::FindCommand(const std::string& name) {
  using Self = TutorialManager;
  using enum HighlightType;
  // Built once, on the first call. The lookup is exact about case, unlike that of pooled targets,
  // and an unknown name gives null, which KnowsCommand reports and ExecuteUICommand ignores.
  static const std::map<std::string, Command> commands{
      {"ShowDialog", [](Self&, const Names& words) { PresentersHub().ShowDialog(words); }},
      {"CloseMenu",
       [](Self& self, const Names& words) {
         if (!words.empty()) self.OpenMenu(words.front());
       }},
      {"HideAllUI", [](Self& self, const Names&) { self.HideAllUI(); }},
      {"ShowAllUI", [](Self& self, const Names&) { self.ShowUI({}); }},
      {"ShowUI", [](Self& self, const Names& names) { self.ShowUI(names); }},
      {"HideUI", [](Self& self, const Names& names) { self.HideUI(names); }},
      {"HideAllUIGlowMove",
       [](Self& self, const Names&) {
         // The order matters: hiding goes over the whole pool, so what is to stay visible has to
         // be shown after it.
         self.HideAllUI();
         self.ShowUI({"HUD_JoystickContainer"});
         self.ShowAndGlow("HUD_MoveButton", GlowMove);
       }},
      {"ShowAndGlowShootButton", [](Self& self, const Names&) { self.ShowAndGlow("HUD_ShootButton", GlowShoot); }},
      {"ShowAndGlowRunButton", [](Self& self, const Names&) { self.ShowAndGlow("HUD_RunButton", GlowRun); }},
      {"ShowAndGlowInteract", [](Self& self, const Names&) { self.ShowAndGlow("HUD_InteractButton", Glow); }},
      {"ShowCallToAction",
       [](Self& self, const Names& words) {
         if (!words.empty()) self.ShowCallToAction(words.front());
       }},
      {"ToggleFTUEregisteredObject", [](Self& self, const Names&) { self.ToggleRegisteredNames(); }},
  };
  return Engine::ValueOrNone(commands, name);
}

bool TutorialManager::KnowsCommand(const std::string& command) {
  return FindCommand(command) != nullptr;
}

void TutorialManager::ExecuteUICommand(const std::string& command, const Names& parameters) {
  if (const Command run = FindCommand(command)) run(*this, parameters);
}

void TutorialManager::QuestEventHandler_OnUICommand(std::string command, Names parameters) {
  ExecuteUICommand(command, parameters);
}

void TutorialManager::SetPooledActive(const Names& names, bool active) {
  // The names are a list apart from the pool, so a target that joins or leaves the pool while it
  // is switched does not upset the loop. A name without a living target is skipped.
  for (const std::string& name : names) {
    if (Engine::GameObject* target = FindTarget(name)) target->SetActive(active);
  }
}

void TutorialManager::HideAllUI() {
  SetPooledActive(PooledNames(), false);
}

void TutorialManager::ShowUI(const Names& names) {
  SetPooledActive(names.empty() ? PooledNames() : names, true);
  if (names.empty()) OnShowAll.Raise();
}

void TutorialManager::HideUI(const Names& names) {
  // The word allButMove anywhere in the list outweighs the other names: the whole pool is hidden
  // and the one control is shown again. An empty list hides everything.
  const bool keepsMoving = std::ranges::count(names, "allButMove") > 0;
  SetPooledActive(names.empty() || keepsMoving ? PooledNames() : names, false);
  if (keepsMoving) ShowUI({"HUD_btn_move"});
}

void TutorialManager::ShowAndGlow(const std::string& name, HighlightType highlightType) {
  // Shown first, so that the marker gets a visible parent. The highlight is not saved in
  // requests_, so a later replay does not bring it back.
  ShowUI({name});
  HighlightTarget(name, {}, highlightType);
}

static HighlightType HighlightOfAction(std::string_view action) {
  const std::string name = Engine::ToLower(action);
  if (name == "uiglowmove") return HighlightType::GlowMove;
  if (name == "uiglowshoot") return HighlightType::GlowShoot;
  return name == "uiglowrun" ? HighlightType::GlowRun : HighlightType::dot;
}

// "UIClick(BuildingMenu_Production_UpgradeButton)": the menu, a category and the control.
void TutorialManager::ShowCallToAction(const std::string& text) {
  const size_t opening = text.find('('), closing = text.find(')');
  if (opening == std::string::npos || closing == std::string::npos || closing < opening) return;
  const std::string_view arguments = std::string_view(text).substr(opening + 1, closing - opening - 1);
  // Only the first argument counts. The example gives BuildingMenu, Production and UpgradeButton;
  // the name looked up is BuildingMenu_UpgradeButton, while production is kept for the category
  // test below. A single word is looked up as it is, without a test of the menu.
  const std::vector<std::string_view> path = Engine::Split(Engine::Split(arguments, ',').front(), '_');

  std::string name(path.front());
  if (path.size() > 1) {
    if (IsAnotherMenuOnTop(name)) return;
    name += "_" + std::string(path.back());
  }
  if (path.size() > 2) {
    const std::string category = Engine::ToLower(path[1]);
    const Menu* top = Menus().Top();
    // Either the category last reported by the screen or that of the top menu may match. If
    // neither does, the control is on another tab and gets no marker.
    if (category != activeMenuCategory_ && (!top || category != top->MenuCategory)) return;
  }
  PointAt(FindTarget(name), HighlightOfAction(text.substr(0, opening)));
}

void TutorialManager::ToggleRegisteredNames() {
  // Toggled before the refresh, because the refresh writes nothing while the text is inactive.
  if (RegisteredNameContainer) RegisteredNameContainer->SetActive(!RegisteredNameContainer->IsActiveSelf());
  RefreshRegisteredNames();
}

void TutorialManager::DisableAllUiInput() {
  // This is a switch and not a count: one call of EnableAllUiInput ends the block however often it
  // was set.
  PresentersHub().TopInputBlocker->SetActive(true);
}

void TutorialManager::EnableAllUiInput() {
  PresentersHub().TopInputBlocker->SetActive(false);
}

void TutorialManager::OpenMenu(const std::string& redirection) {
  RedirectionManager::Goto(redirection);
}

}  // namespace Game
