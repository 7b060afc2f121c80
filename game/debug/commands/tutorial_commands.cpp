// The commands that do to the screens what the tutorial does.
#include "engine/reflect/commands.h"
#include "game/debug/commands/suggestions.h"
#include "game/tutorial/tutorial_manager.h"

namespace Game {
namespace {

// Calls one method of the tutorial manager, or does nothing when there is no manager. The argument
// types are deduced, and with none given the function has no parameters, so the table below can
// use it directly as a command, as it does for ClearFtueDot.
template <auto Operation, class... Arguments>
void OnPresenter(Arguments... arguments) {
  if (TutorialManager* presenter = FindTutorial()) (presenter->*Operation)(arguments...);
}

void Debug_HighlightUi(std::string tutorialObjectID, std::string categoryRestritionID) {
  // Held as the event interface, so the highlight takes the way of a menu event. A null manager
  // stays null in the conversion and is caught by the next line.
  Event::IMenuEventHandler* presenter = FindTutorial();
  if (!presenter) return;
  // The kind of highlight and its corner are fixed here; the command lets the user choose only the
  // object and the category.
  presenter->MenuEventHandler_OnHighlightUI(tutorialObjectID, categoryRestritionID, HighlightType::dot,
                                            HighlightAnchorType::TopRight);
}

void Debug_HighlightUi_InventorySlot(InventoryType inventoryType, int slotIndex) {
  // Slot and inventory come from the user, while the highlight is a dot as in Debug_HighlightUi.
  OnPresenter<&TutorialManager::HighlightUIInventorySlot>(inventoryType, slotIndex, HighlightType::dot);
}

void Debug_ToggleFTUEregisteredObject() {
  // The operation is picked by its text, which the compiler can't check, so it has to match what
  // ExecuteUICommand knows. The list of names is empty because the command isn't about one object.
  OnPresenter<&TutorialManager::ExecuteUICommand>("ToggleFTUEregisteredObject", TutorialManager::Names());
}

void Debug_ShowAllUI() {
  // Uses the same method as Debug_ShowUI, but with an empty list where that one passes a single
  // ID.
  OnPresenter<&TutorialManager::ShowUI>(TutorialManager::Names());
}

void Debug_HideUI(std::string id) {
  // Hiding goes through the command text, while showing has a method of its own. The braces make a
  // list that holds just this ID.
  OnPresenter<&TutorialManager::ExecuteUICommand>("HideUI", TutorialManager::Names{id});
}

void Debug_ShowUI(std::string id) {
  OnPresenter<&TutorialManager::ShowUI>(TutorialManager::Names{id});
}

// Shared by "HideUI" and "ShowUI", so what was hidden can be picked again to bring it back. The
// IDs are written out by hand and have to follow any renaming in the screens.
Suggestions ShowHideUITutorialObjectID() {
  return {"HUD_AutoplayButton", "HUD_MoveButton",        "HUD_RunButton",
          "HUD_ShootButton",    "METAHUD_JournalButton", "METAHUD_InventoryButton"};
}

std::span<const Engine::Command> TutorialCommands() {
  using Engine::CommandFor;
  // Operations without input are bound straight to OnPresenter. Those that need fixed arguments or
  // a list of names have a small function above.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_HighlightUi>("HighlightUi", "Show yellow Dot on UI tutorial object registered in menu",
                                     {{"tutorialObjectID", [] { return Suggestions{"CraftingMenu_buildButton"}; }},
                                      {"categoryRestritionID", [] { return Suggestions{"Axe", "Pickaxe", "Rope"}; }}}),
      CommandFor<&OnPresenter<&TutorialManager::ClearFtueDot>>("ClearDot", "Clear FTUE dot"),
      CommandFor<&Debug_HighlightUi_InventorySlot>(
          "HighlightUi_InventorySlot", "Hightlight UI InventorySlot",
          {{"inventoryType", &Engine::SuggestMembers<InventoryType>}, {"slotIndex"}}),
      CommandFor<&Debug_ToggleFTUEregisteredObject>("ToggleFTUEregisteredObject", "Tutorial UI IDs"),
      CommandFor<&OnPresenter<&TutorialManager::HideAllUI>>("HideAllUI", "Hide all UI"),
      CommandFor<&Debug_ShowAllUI>("ShowAllUI", "Show all UI"),
      CommandFor<&Debug_HideUI>("HideUI", "Hide Specific UI by TutorialObject ID",
                                {{"id", &ShowHideUITutorialObjectID}}),
      CommandFor<&Debug_ShowUI>("ShowUI", "", {{"id", &ShowHideUITutorialObjectID}}),
      CommandFor<&OnPresenter<&TutorialManager::DisableAllUiInput>>("DisableAllUiInput", "Disable all UI Input"),
      CommandFor<&OnPresenter<&TutorialManager::EnableAllUiInput>>("EnableAllUiInput", "Enable all UI Input"),
  };
  return commands;
}
const Engine::CommandList tutorialCommandList(&TutorialCommands);

}  // namespace
}  // namespace Game
