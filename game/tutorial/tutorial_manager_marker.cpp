/*
 * Finds the object that a request means and puts the marker on it. A request is saved in requests_
 * and then resolved to an object, by name, by item or directly. For a control, PointAt notes the
 * object and the marker appears after a short delay, unless something newer has happened
 * meanwhile; an object in the world gets its dot at once. While the guide leads, the objectives'
 * requests wait in ofObjectives_ and are swapped in whenever an objective changes them.
 */
#include "engine/assets/catalogue.h"
#include "engine/base/type_name.h"
#include "engine/device/screen.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/core/async/more_async.h"
#include "game/data/records/items/category_data.h"
#include "game/items/usable_item_instance.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/inventory_slot.h"
#include "game/ui/look/ui_binder_component.h"

namespace Game {
namespace {

constexpr float markerDelay = 0.25f;  // seconds in which a menu comes to rest

Menu* TopMenu() {
  const UIManager* hub = FindHub();
  return hub ? hub->MenuStack->Top() : nullptr;
}

template <class T>
std::vector<T*> AllOnScreen() {
  const UIManager* hub = FindHub();
  return hub ? hub->MenuStack->Object().GetAllBelow<T>() : std::vector<T*>();
}

// What a request by operation looks for.
struct WantedItem {
  const SavedHighlightItemOperation& Request;
  const std::string& ID;

  bool IsNamed() const { return !ID.empty() || !Request.CategoryID.empty() || !Request.SubCategoryID.empty(); }
  // One match among subcategory, category and id is enough. An empty wanted name matches nothing,
  // or else a request without a category would fit every item that has none.
  bool Is(const IBaseItemData* item) const {
    const auto names = [](const std::string& wanted, const std::string& id) { return !wanted.empty() && wanted == id; };
    return item && (names(Request.SubCategoryID, IDOf(item->SubCategory())) ||
                    names(Request.CategoryID, IDOf(item->Category())) || names(ID, item->ID()));
  }
};

InventoryItem* FirstCellOf(const std::string& itemID) {
  for (InventoryItem* cell : AllOnScreen<InventoryItem>()) {
    if (cell->ItemInstance() && cell->ItemInstance()->ID() == itemID) return cell;
  }
  return nullptr;
}

InventoryItem* MostWornCell(const WantedItem& wanted) {
  InventoryItem* mostWorn = nullptr;
  // Starts at full durability, so an unworn item is never chosen. With 0.8, 0.3 and 0.3 the first
  // cell of 0.3 wins, since an equal value does not replace it.
  float least = 1;
  for (InventoryItem* cell : AllOnScreen<InventoryItem>()) {
    const auto item = cell->ItemInstance();
    if (!wanted.Is(item.get()) || item->RemainingDurabilityInPurcent() >= least) continue;
    mostWorn = cell;
    least = item->RemainingDurabilityInPurcent();
  }
  return mostWorn;
}

Engine::GameObject* FirstWorkEntry(const WantedItem& wanted) {
  for (IItemWorkEntry* entry : AllOnScreen<IItemWorkEntry>()) {
    if (wanted.Is(entry->ItemReadyFor(wanted.Request.uiTargetItemOperation))) {
      // The interface is no component itself, so the cast goes across to the class that implements
      // both; it throws std::bad_cast if an entry is not a component.
      return &dynamic_cast<Engine::Component&>(*entry).Object();
    }
  }
  return nullptr;
}

}  // namespace

bool TutorialManager::IsMarked(Engine::Vector2 screenPoint) const {
  constexpr float finger = 0.08f;  // of the screen's height
  const Engine::GameObject* marker = Marker();
  if (!marker) return false;
  // A dot that follows an object in the world has no control under it, so nearness decides: on a
  // screen 1000 pixels high, anything closer than 80 counts. Any other marker is a child of its
  // target, and what is hit must lie below that target.
  if (marker->Get<UiBinderComponent>()) {
    const Engine::Vector2 dot(marker->Transform.Position());
    return distance(dot, screenPoint) < finger * Engine::Screen::Size().y;
  }
  const Engine::GameObject* touched = Engine::EventSystem::HitAt(screenPoint);
  return touched && touched->IsBelow(*marker->Parent());
}

void TutorialManager::LeadTo(const std::string& targetID, HighlightType highlightType) {
  // Saved only at the guide's first step. On the next one requests_ holds the guide's own request,
  // which must not replace those of the objectives.
  if (!ofObjectives_) ofObjectives_ = requests_;
  requests_ = {.Target = SavedHighlightUiStep{targetID, {}, highlightType, HighlightAnchorType::TopRight}};
  ReplayTargetRequest();
}

void TutorialManager::LeadTo(Engine::GameObject& target, Engine::Vector3 offset, HighlightType highlightType) {
  if (!ofObjectives_) ofObjectives_ = requests_;
  // Emptied as a whole, because HighlightGameObject drops only the request by name and an item
  // request would be replayed later.
  requests_ = {};
  HighlightGameObject(&target, offset, highlightType);
}

void TutorialManager::Release() {
  if (!ofObjectives_) return;
  requests_ = *ofObjectives_;
  ofObjectives_.reset();
  RetryDisplayHightlight();
}

void TutorialManager::ForObjective(const std::function<void()>& ask) {
  if (!ofObjectives_) return ask();
  // The request is worked out as if the guide were absent, so the objectives' saved state and
  // itemTarget_ stay up to date. After the second swap the guide's marker is set anew, which also
  // cancels any marker that the objective has just asked for.
  std::swap(requests_, *ofObjectives_);
  ask();
  std::swap(requests_, *ofObjectives_);
  RetryDisplayHightlight();
}

void TutorialManager::MenuEventHandler_OnHighlightUI(std::string targetID, std::string targetCategory,
                                                     HighlightType highlightType, HighlightAnchorType anchorType) {
  ForObjective([&] {
    requests_.Target = {std::move(targetID), std::move(targetCategory), highlightType, anchorType};
    ReplayTargetRequest();
  });
}

void TutorialManager::MenuEventHandler_OnHighlightUIByItemOperation(std::string id, ItemOperation operation,
                                                                    std::string category, std::string subCategory,
                                                                    HighlightType highlightType,
                                                                    HighlightAnchorType anchorType) {
  ForObjective([&] {
    requests_.Operation = {operation, std::move(category), std::move(subCategory), highlightType, anchorType};
    // Has to be set before the replay, which reads the id from requests_.
    requests_.ItemID = std::move(id);
    ReplayItemRequest();
  });
}

void TutorialManager::MenuEventHandler_OnHighlightGameObject(Engine::GameObject* target, Engine::Vector3 offset,
                                                             HighlightType highlightType) {
  ForObjective([&] {
    // TryDisplaySavedAction replays an item request last, so one left over would take the marker
    // away from this object.
    ForgetItemRequest();
    HighlightGameObject(target, offset, highlightType);
  });
}

void TutorialManager::MenuEventHandler_OnClearHighlightGameObject(Engine::GameObject*) {
  ForObjective([this] { RemoveHighlightGameObject(); });
}

void TutorialManager::MenuEventHandler_OnClearHighlightUI() {
  ForObjective([this] {
    ClearFtueDot();
    requests_.Target.reset();
    ForgetItemRequest();
  });
}

void TutorialManager::ForgetItemRequest() {
  requests_.Operation.reset();
  requests_.ItemID.clear();
  itemTarget_.reset();
}

void TutorialManager::RemoveHighlightGameObject() {
  RemoveAllHighlight();
  requests_.Object.reset();
}

void TutorialManager::RemoveAllHighlight() {
  // Counted up even when no marker shows, since one may still be waiting for its delay; its number
  // is then out of date and it never appears.
  ++latestRequest_;
  if (const auto marker = std::exchange(ctaAsset_, nullptr)) Engine::DestroyNow(*marker);
}

void TutorialManager::TryDisplaySavedAction() {
  // A request by name and one for an object exclude each other, as setting one clears the other. A
  // request by item may stand beside a name; it comes last and takes the marker.
  ReplayTargetRequest();
  if (const auto step = requests_.Object; step && step->goTarget && TopMenu() && TopMenu()->KeepFtueGoDotVisible) {
    HighlightGameObject(step->goTarget.Get(), step->goOffset, step->goHighlightType);
  }
  ReplayItemRequest();
}

void TutorialManager::ReplayTargetRequest() {
  if (const auto step = requests_.Target) {
    HighlightTarget(step->uiTargetID, step->uiTargetCategory, step->highlightType);
  }
}

void TutorialManager::ReplayItemRequest() {
  if (requests_.Operation) HighlightByItemOperation(*requests_.Operation);
}

void TutorialManager::HighlightTarget(const std::string& targetID, const std::string& targetCategory,
                                      HighlightType highlightType) {
  RemoveHighlightGameObject();
  if (targetID.empty()) return;
  if (IsBelowAnotherMenu(targetID)) return;
  if (targetID.find('_') != std::string::npos) {
    const std::string category = Engine::ToLower(targetCategory);
    // Tested only if both categories are known. For BuildingMenu_UpgradeButton in Production, an
    // active category of storage stops here, while an empty one lets it pass.
    if (!category.empty() && !activeMenuCategory_.empty() && category != activeMenuCategory_) return;
  }
  // If the control itself is not in the pool, a target that bears the category's name gets the
  // marker instead.
  Engine::GameObject* named = FindTarget(targetID);
  PointAt(named ? named : FindTarget(targetCategory), highlightType);
}

bool TutorialManager::IsBelowAnotherMenu(std::string_view targetID) const {
  // BuildingMenu_UpgradeButton is judged by BuildingMenu. An id without an underscore names no
  // menu and is never held back.
  const size_t end = targetID.find('_');
  return end != std::string_view::npos && IsAnotherMenuOnTop(targetID.substr(0, end));
}

// False for a name that is no menu's.
bool TutorialManager::IsAnotherMenuOnTop(std::string_view menuName) const {
  const char* address = MenuAddresses::AddressOfMenu(menuName);
  if (!address) return false;
  const Menu* top = TopMenu();
  // With no menu open the named one cannot be on top. This also returns before Menus() is used
  // when there is no hub. Below, a match by key or by type name is enough.
  if (!top) return true;
  return !Menus().IsTopKey(address) &&
         Engine::ToLower(Engine::ShortTypeName(typeid(*top))) != Engine::ToLower(menuName);
}

void TutorialManager::HighlightByItemOperation(const SavedHighlightItemOperation& request) {
  RemoveHighlightGameObject();
  target_ = nullptr;
  const WantedItem wanted{request, requests_.ItemID};
  if (!wanted.IsNamed()) return;
  switch (request.uiTargetItemOperation) {
    case ItemOperation::None:
      return HighlightCell(FirstCellOf(requests_.ItemID), request.highlightType);
    case ItemOperation::Recycle:
      return HighlightCell(MostWornCell(wanted), request.highlightType);
    case ItemOperation::Craft:
      // What is yet to be crafted has no cell, so an earlier one must no longer count as selected.
      itemTarget_.reset();
      [[fallthrough]];
    case ItemOperation::Repair:
    case ItemOperation::Upgrade:
      return PointAt(FirstWorkEntry(wanted), request.highlightType);
    default:
      return;
  }
}

void TutorialManager::HighlightUIInventorySlot(InventoryType inventoryType, int slotIndex,
                                               HighlightType highlightType) {
  RemoveHighlightGameObject();
  // For index 3 the name ends in _slot3. The result is not saved as a request, so the next replay
  // does not restore it.
  const Engine::GameObject* place = FindTarget(Engine::Format("{0}_slot{1}", inventoryType, slotIndex));
  const auto* slot = place ? place->Get<InventorySlot>() : nullptr;
  if (slot && slot->ItemIsDisplayed()) HighlightCell(slot->Item.Get(), highlightType);
}

void TutorialManager::HighlightCell(InventoryItem* cell, HighlightType highlightType) {
  if (!cell) return;
  // Set before the delay starts, so that selecting the cell counts even if the marker has not
  // appeared yet.
  itemTarget_ = cell->ItemInstance();
  PointAt(&cell->Object(), highlightType);
}

void TutorialManager::HighlightGameObject(Engine::GameObject* target, Engine::Vector3 offset,
                                          HighlightType highlightType) {
  RemoveAllHighlight();
  if (!target) return Engine::Log::Error("HighlightGameObject gameobjec is null or destroy");
  requests_.Target.reset();
  // Saved before the kind of object is looked at. A null target has returned above, leaving the
  // saved requests as they were.
  requests_.Object = {target, offset, highlightType};
  if (target->Get<Engine::RectTransform>()) return PointAt(target, highlightType);  // a row that has no name of its own
  if (highlightType != HighlightType::dot) return;                                  // no glow can follow an object

  auto& binder = MakeMarker(HighlightType::dot, Object()).Add<UiBinderComponent>();
  binder.targetObject = target;
  binder.Offset3d = offset;
  binder.Follow();
}

void TutorialManager::PointAt(Engine::GameObject* target, HighlightType highlightType) {
  if (!target) return;
  target_ = target;
  ctaType_ = highlightType;
  showCtaInDelay(markerDelay);
}

void TutorialManager::showCtaInDelay(float delay) {
  RemoveAllHighlight();
  // Removing the old marker has just raised latestRequest_, and this call carries the new number.
  // If 7 is waiting and another call makes it 8, then 7 finds a mismatch after its delay and shows
  // nothing.
  MoreAsync::FireAndForgetTask(ShowMarkerAfter(delay, latestRequest_));
}

Engine::Task<> TutorialManager::ShowMarkerAfter(float delay, int request) {
  co_await Engine::Seconds{delay};
  // The target may have been destroyed during the delay, which leaves target_ empty.
  if (request == latestRequest_ && target_) ShowMarker();
}

// As the target's child it moves, scrolls, hides and shows with that.
void TutorialManager::ShowMarker() {
  Engine::GameObject& marker = MakeMarker(ctaType_, *target_);
  if (ctaType_ != HighlightType::dot) marker.SetPlaceAmongChildren(0);
}

Engine::GameObject& TutorialManager::MakeMarker(HighlightType type, Engine::GameObject& parent) {
  // A style without an entry in Markers throws std::out_of_range. The caller must have removed the
  // old marker, because ctaAsset_ is overwritten here without destroying it.
  const auto look = Engine::Catalogue::Find<Engine::Template>(Markers.at(type));
  if (!look) throw Engine::MissingReference();
  ctaAsset_ = Engine::Instantiate(*look, &parent);
  return *ctaAsset_;
}

}  // namespace Game
