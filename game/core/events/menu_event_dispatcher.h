/*
 * Carries menu events to the registered handlers: clicks, selections and menu changes on one side,
 * requests to highlight something or clear it on the other. Most events are Raise constants bound
 * to one handler method. The two forms of RaiseHighlightUI are written out as functions, but they
 * go through the same ForEachHandler and so behave alike.
 */
#pragma once

#include <string>

#include "engine/base/vectors.h"
#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/events/item_operation.h"
#include "game/core/owned_things.h"

namespace Game {
class MenuStack;
struct MenuStackChangeParams;
// An enum can be declared ahead like this only with its underlying type, which has to match the
// one in its definition.
enum class HighlightAnchorType : int32_t;
enum class HighlightType : int32_t;
enum class Rarity : int32_t;
}  // namespace Game

namespace Game::Event {

class IMenuEventHandler : public virtual Engine::Referable {
 public:
  // Shares its name with the form below that starts with a Rarity; the arguments decide which is
  // called. A handler that overrides just one of them hides the other in its own class, though
  // calls through this interface still reach both.
  virtual void MenuEventHandler_OnHighlightUI(std::string /*targetID*/, std::string /*targetCategory*/, HighlightType,
                                              HighlightAnchorType) {}
  virtual void MenuEventHandler_OnHighlightUIByItemOperation(std::string /*id*/, ItemOperation,
                                                             std::string /*targetCategory*/,
                                                             std::string /*targetSubCategory*/, HighlightType,
                                                             HighlightAnchorType) {}
  virtual void MenuEventHandler_OnHighlightUI(Rarity, std::string /*menu*/, std::string /*itemID*/,
                                              std::string /*categoryID*/, std::string /*subCategoryID*/, HighlightType,
                                              HighlightAnchorType) {}
  // The parameters come by reference and are sure to live only during the call, so a handler
  // copies what it needs later.
  virtual void MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams&) {}
  virtual void MenuEventHandler_OnClearHighlightUI() {}
  virtual void MenuEventHandler_OnUIClicked(std::string /*id*/, std::string /*category*/) {}
  // The object is passed as a plain pointer, which doesn't keep it alive for a handler that stores
  // it.
  virtual void MenuEventHandler_OnHighlightGameObject(Engine::GameObject*, Engine::Vector3 /*offset*/, HighlightType) {}
  virtual void MenuEventHandler_OnClearHighlightGameObject(Engine::GameObject*) {}
  virtual void MenuEventHandler_OnOpenChapter(std::string /*title*/, std::string /*description*/) {}
  virtual void MenuEventHandler_OnChapterClosed() {}
  virtual void MenuEventHandler_OnQuestRewardPopupClosed(Quest) {}
  virtual void MenuEventHandler_OnItemSelected(Item, std::string /*id*/) {}
};

// What the player does in the menus, and what the tutorial wants to point at.
class MenuEventDispatcher : public GlobalEventDispatcherBase<MenuEventDispatcher, IMenuEventHandler> {
 public:
  // A function and not a Raise constant: the handler method is overloaded, so its address alone
  // wouldn't tell Raise which parameters to deduce, and two constants couldn't share one name.
  static void RaiseHighlightUI(std::string targetID, std::string targetCategory, HighlightType highlightType,
                               HighlightAnchorType anchorType) {
    // Capturing by reference is enough, since the handlers run before this function returns. The
    // method takes its strings by value, so no handler can change what the next one gets.
    ForEachHandler([&](IMenuEventHandler& handler) {
      handler.MenuEventHandler_OnHighlightUI(targetID, targetCategory, highlightType, anchorType);
    });
  }
  // Chosen by the leading Rarity. It reaches the same handlers as the form above, but through the
  // other overload.
  static void RaiseHighlightUI(Rarity rarity, std::string menu, std::string itemID, std::string categoryID,
                               std::string subCategoryID, HighlightType highlightType, HighlightAnchorType anchorType) {
    ForEachHandler([&](IMenuEventHandler& handler) {
      handler.MenuEventHandler_OnHighlightUI(rarity, menu, itemID, categoryID, subCategoryID, highlightType,
                                             anchorType);
    });
  }
  // This method has a name without overloads, so Raise can deduce the parameters from its address.
  static constexpr Raise RaiseHighlightUIByItemOperation{
      &IMenuEventHandler::MenuEventHandler_OnHighlightUIByItemOperation};
  static constexpr Raise RaiseMenuChanged{&IMenuEventHandler::MenuEventHandler_OnMenuChanged};
  static constexpr Raise RaiseClearHighlight{&IMenuEventHandler::MenuEventHandler_OnClearHighlightUI};
  static constexpr Raise RaiseUIClickled{&IMenuEventHandler::MenuEventHandler_OnUIClicked};
  static constexpr Raise RaiseHighlightGameObject{&IMenuEventHandler::MenuEventHandler_OnHighlightGameObject};
  static constexpr Raise RaiseClearHighlightGameObject{&IMenuEventHandler::MenuEventHandler_OnClearHighlightGameObject};
  static constexpr Raise RaiseOpenChapter{&IMenuEventHandler::MenuEventHandler_OnOpenChapter};
  static constexpr Raise RaiseChapterClosed{&IMenuEventHandler::MenuEventHandler_OnChapterClosed};
  static constexpr Raise RaiseQuestRewardPopupClosed{&IMenuEventHandler::MenuEventHandler_OnQuestRewardPopupClosed};
  static constexpr Raise RaiseItemSelected{&IMenuEventHandler::MenuEventHandler_OnItemSelected};
};

}  // namespace Game::Event
