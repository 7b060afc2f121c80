#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/ui/items/slot_partners.h"
#include "game/ui/navigation/saved_highlights.h"

namespace Engine {
class TextLabel;
}

namespace Game {

class IBaseItemData;
class InventoryItem;
class TutorialObjectComponent;

// A row of the lists in which items are crafted, repaired or upgraded. The marker goes to its object.
class IItemWorkEntry : public virtual Engine::Referable {
 public:
  // The record of its item, if it offers that operation and it can be done now.
  virtual const IBaseItemData* ItemReadyFor(ItemOperation operation) const = 0;
};

// Puts one marker, a dot or a glow, on the control or object that a quest wants touched. It keeps the last request of
// each kind, and shows it again whenever the screens change. What the guide asks for goes before what objectives do.
class TutorialManager final : public Engine::Component,
                              public ITutorialPresenter,
                              public Event::IMenuEventHandler,
                              public Event::IQuestEventHandler {
 public:
  using Names = std::vector<std::string>;
  using Slots = std::span<const Engine::Ref<InventorySlot>>;

  // The addresses of the markers' templates. A marker lives as long as it shows, so its target may take it along.
  std::map<HighlightType, std::string> Markers;
  Engine::Ref<Engine::GameObject> RegisteredNameContainer;  // what testers read
  Engine::Ref<Engine::TextLabel> RegisteredNameText, ActiveMenuText, ActiveCategoryText;

  static Engine::Event<>& Ready();
  void Init() override;
  Engine::GameObject* Marker() const { return ctaAsset_.Get(); }
  bool IsMarked(Engine::Vector2 screenPoint) const;  // what a finger there would touch
  Engine::GameObject* MarkedObject() const { return requests_.Object ? requests_.Object->goTarget.Get() : nullptr; }

  // What screens tell it
  void ChangeCategoryRestriction(const std::string& category) override;      // a tab, a row or an item was chosen
  const std::string& ActiveCategory() const { return activeMenuCategory_; }  // in lower case
  void InventoryLoaded(Slots slots);
  void InventoryRemoved(Slots slots);
  void BuildingUIUpdated();
  void RetryDisplayHightlight();  // a list was filled anew

  // Targets, whatever the case of their letters
  void AddToPool(TutorialObjectComponent& target, UIClickCallbackType type);
  void RemoveFromPool(TutorialObjectComponent& target);
  Engine::GameObject* FindTarget(std::string_view name) const;
  bool IsBelowAnotherMenu(std::string_view targetID) const;  // where no marker shows

  // For the guide; its steps are over with Release
  void LeadTo(const std::string& targetID, HighlightType highlightType);
  void LeadTo(Engine::GameObject& target, Engine::Vector3 offset, HighlightType highlightType);
  void Release();

  // The marker: tutorial_manager_marker.cpp
  void HighlightGameObject(Engine::GameObject* target, Engine::Vector3 offset, HighlightType highlightType);
  void RemoveHighlightGameObject();
  void HighlightUIInventorySlot(InventoryType inventoryType, int slotIndex, HighlightType highlightType);
  void RemoveAllHighlight();                                                   // the requests stay
  void RemoveHighlightUi(const std::string& /*id*/) { RemoveAllHighlight(); }  // there is only one marker
  void showCtaInDelay(float delay);

  // What graphs ask for by name: tutorial_manager_commands.cpp
  void ExecuteUICommand(const std::string& command, const Names& parameters);
  static bool KnowsCommand(const std::string& command);
  void HideAllUI();
  void ShowUI(const Names& names);  // without any, all
  Engine::Event<> OnShowAll;
  void DisableAllUiInput();
  void EnableAllUiInput();
  void OpenMenu(const std::string& redirection);

  // For testers
  void RefreshActivMenu(const std::string& menuName) override;
  void OnShowFtueCallToAction(std::string text);
  void ClearFtueDot();
  void CloseFTUEDebugMenu();

 private:
  using Command = void (*)(TutorialManager&, const Names&);

  void OnDestroyed() override;
  void OnTargetClicked(const std::string& name, UIClickCallbackType type);
  void OnCellSelected(InventoryItem& cell);
  void TellItemSelected();
  void SetActiveCategory(const std::string& category);
  void RefreshRegisteredNames();

  void MenuEventHandler_OnHighlightUI(std::string targetID, std::string targetCategory, HighlightType highlightType,
                                      HighlightAnchorType anchorType) override;
  using IMenuEventHandler::MenuEventHandler_OnHighlightUI;
  void MenuEventHandler_OnHighlightUIByItemOperation(std::string id, ItemOperation operation, std::string category,
                                                     std::string subCategory, HighlightType highlightType,
                                                     HighlightAnchorType anchorType) override;
  void MenuEventHandler_OnHighlightGameObject(Engine::GameObject* target, Engine::Vector3 offset,
                                              HighlightType highlightType) override;
  void MenuEventHandler_OnClearHighlightGameObject(Engine::GameObject*) override;
  void MenuEventHandler_OnClearHighlightUI() override;
  void MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams&) override;
  void QuestEventHandler_OnUICommand(std::string command, Names parameters) override;

  struct Requests {
    std::optional<SavedHighlightUiStep> Target{};
    std::optional<SavedHighlightGoStep> Object{};
    std::optional<SavedHighlightItemOperation> Operation{};
    std::string ItemID{};  // the record that the request by operation names
  };
  void ForObjective(const std::function<void()>& ask);
  void ForgetItemRequest();
  void TryDisplaySavedAction();
  void ReplayTargetRequest();
  void ReplayItemRequest();
  void HighlightTarget(const std::string& targetID, const std::string& targetCategory, HighlightType highlightType);
  void HighlightByItemOperation(const SavedHighlightItemOperation& request);
  void HighlightCell(InventoryItem* cell, HighlightType highlightType);
  void PointAt(Engine::GameObject* target, HighlightType highlightType);
  Engine::Task<> ShowMarkerAfter(float delay, int request);
  void ShowMarker();
  Engine::GameObject& MakeMarker(HighlightType type, Engine::GameObject& parent);
  bool IsAnotherMenuOnTop(std::string_view menuName) const;

  static Command FindCommand(const std::string& name);
  void HideUI(const Names& names);
  void ShowAndGlow(const std::string& name, HighlightType highlightType);
  void ShowCallToAction(const std::string& text);
  void ToggleRegisteredNames();
  void SetPooledActive(const Names& names, bool active);
  Names PooledNames() const;

  std::map<std::string, Engine::Ref<Engine::GameObject>> targetPool_;  // by their names in lower case
  std::string activeMenuCategory_;                                     // in lower case

  Requests requests_;                     // of the guide while it leads, else of objectives
  std::optional<Requests> ofObjectives_;  // meanwhile
  Item itemTarget_;                       // of the cell that is pointed at
  std::string debugCallToAction_;

  Engine::Ref<Engine::GameObject> target_, ctaAsset_;
  HighlightType ctaType_ = HighlightType::dot;
  int latestRequest_ = 0;  // an earlier one that still waits shows nothing
};

TutorialManager* FindTutorial();  // that of the hub, once that is set up
TutorialManager& Tutorial();

}  // namespace Game
