/*
 * Keeps the pool of named objects that the marker can be put on, and turns clicks on them and on
 * inventory cells into menu events. When a screen reports a change, the marker is taken down first
 * and the saved requests are then replayed against what is there now. The active category has to
 * be set before that replay, because the replay compares targets with it.
 */
#include "game/tutorial/tutorial_manager.h"

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/services.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/items/inventory_slot.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<TutorialManager>> currentPresenter;
static Engine::GameStatic<Engine::Event<>> presenterReady;

TutorialManager* FindTutorial() {
  return currentPresenter->Get();
}

TutorialManager& Tutorial() {
  return Existing(FindTutorial());
}

Engine::Event<>& TutorialManager::Ready() {
  return *presenterReady;
}

// The presenter is made current before Ready is raised, so a handler of Ready can already call
// Tutorial().
void TutorialManager::Init() {
  *currentPresenter = this;
  CloseFTUEDebugMenu();
  Event::QuestEventDispatcher::Register(*this);
  Event::MenuEventDispatcher::Register(*this);
  Ready().Raise();
}

void TutorialManager::OnDestroyed() {
  // Only the current presenter clears the entry. If another one has run Init since, it stays
  // current when this one goes.
  if (*currentPresenter == this) *currentPresenter = nullptr;
}

void TutorialManager::AddToPool(TutorialObjectComponent& target, UIClickCallbackType type) {
  targetPool_[Engine::ToLower(target.RegisteredName())] = target.Object();
  if (auto* button = target.Object().Get<Engine::Button>()) {
    // Unsubscribing first keeps one subscription per target, so adding the same target twice does
    // not report a click twice. The handler holds a Ref to the presenter and does nothing once
    // that is gone.
    button->Clicked.Unsubscribe(target);
    button->Clicked.Subscribe(target, [presenter = Engine::Ref(this), name = target.RegisteredName(), type] {
      if (presenter) presenter->OnTargetClicked(name, type);
    });
  }
  RefreshRegisteredNames();
}

void TutorialManager::RemoveFromPool(TutorialObjectComponent& target) {
  if (auto* button = target.Object().Get<Engine::Button>()) button->Clicked.Unsubscribe(target);
  const auto entry = targetPool_.find(Engine::ToLower(target.RegisteredName()));
  // A later target of the same name replaces the earlier one in the pool. When the earlier one
  // then leaves, the entry belongs to another object and must stay.
  if (entry != targetPool_.end() && (!entry->second || entry->second == &target.Object())) targetPool_.erase(entry);
  RefreshRegisteredNames();
}

Engine::GameObject* TutorialManager::FindTarget(std::string_view name) const {
  return Engine::ValueOrNone(targetPool_, Engine::ToLower(name)).Get();
}

TutorialManager::Names TutorialManager::PooledNames() const {
  Names names;
  for (const auto& [name, target] : targetPool_) names.push_back(name);
  return names;
}

void TutorialManager::OnTargetClicked(const std::string& name, UIClickCallbackType type) {
  if (type == UIClickCallbackType::SubCategory) {
    Event::MenuEventDispatcher::RaiseUIClickled(name, activeMenuCategory_);
  } else {
    TellItemSelected();
  }
}

// Objectives count it also while the guide's marker leads somewhere else.
void TutorialManager::TellItemSelected() {
  // While ofObjectives_ is filled, requests_ belongs to the guide, so the item's id has to come
  // from the objectives' set.
  Event::MenuEventDispatcher::RaiseItemSelected(itemTarget_, (ofObjectives_ ? *ofObjectives_ : requests_).ItemID);
}

void TutorialManager::ChangeCategoryRestriction(const std::string& category) {
  SetActiveCategory(category);
  RetryDisplayHightlight();
}

// A category holds only within one screen. The empty one lifts the restriction until the new
// screen reports its own.
void TutorialManager::MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams&) {
  ChangeCategoryRestriction({});
}

void TutorialManager::RetryDisplayHightlight() {
  RemoveAllHighlight();
  TryDisplaySavedAction();
}

void TutorialManager::BuildingUIUpdated() {
  RemoveAllHighlight();
  ReplayTargetRequest();
}

void TutorialManager::InventoryLoaded(Slots slots) {
  RemoveAllHighlight();
  SetActiveCategory({});
  // Runs on the objectives' requests even while the guide leads, so that itemTarget_ is found
  // among the new cells and a click on it still counts.
  ForObjective([this] {
    ReplayTargetRequest();
    ReplayItemRequest();
  });
  // Drops subscriptions left from an earlier load of the same slots; otherwise one selection would
  // be reported several times.
  InventoryRemoved(slots);
  for (const auto& slot : slots) {
    if (slot && slot->Item) slot->Item->ItemSelected.Subscribe<&TutorialManager::OnCellSelected>(*this);
  }
}

void TutorialManager::InventoryRemoved(Slots slots) {
  for (const auto& slot : slots) {
    if (slot && slot->Item) slot->Item->ItemSelected.Unsubscribe<&TutorialManager::OnCellSelected>(*this);
  }
}

void TutorialManager::OnCellSelected(InventoryItem& cell) {
  // The first test keeps an empty cell from matching when no item is pointed at, as both would be
  // null.
  if (itemTarget_ && cell.ItemInstance() == itemTarget_) TellItemSelected();
}

void TutorialManager::SetActiveCategory(const std::string& category) {
  activeMenuCategory_ = Engine::ToLower(category);
  if (ActiveCategoryText) ActiveCategoryText->SetText(activeMenuCategory_);
}

void TutorialManager::RefreshActivMenu(const std::string& menuName) {
  if (ActiveMenuText) ActiveMenuText->SetText(menuName);
}

void TutorialManager::RefreshRegisteredNames() {
  // The list is built only while it can be seen, so whoever shows it has to call this afterwards.
  if (!RegisteredNameText || !RegisteredNameText->Object().IsActive()) return;
  RegisteredNameText->SetText(Engine::Join(PooledNames(), ", "));
}

void TutorialManager::OnShowFtueCallToAction(std::string text) {
  RemoveAllHighlight();
  debugCallToAction_ = std::move(text);
  ReplayTargetRequest();
  ReplayItemRequest();
}

void TutorialManager::ClearFtueDot() {
  RemoveAllHighlight();
  debugCallToAction_.clear();
}

void TutorialManager::CloseFTUEDebugMenu() {
  if (RegisteredNameContainer) RegisteredNameContainer->SetActive(false);
}

}  // namespace Game
