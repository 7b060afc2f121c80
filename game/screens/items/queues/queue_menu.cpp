/*
 * Runs the part shared by screens of buildings with a work queue: it takes the building from the
 * push parameter, listens to its queue and draws one cell per place. A push stores the building
 * before the base menu opens, since registering the listeners looks up the queue from it. From
 * then on queue events redraw the cells and button states, while derived menus supply RefreshMenu
 * for the rest. queue_ is set on registering and cleared on unregistering, so the delayed refresh
 * tests it before touching the menu.
 */
#include "game/screens/items/queues/queue_menu.h"

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "game/core/async/more_async.h"
#include "game/data/records/items/category_data.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/queue_building_instance.h"
#include "game/screens/items/queues/queue_rows.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

void QueueMenu::OnCreated() {
  FreeQueueList->MaxSelectableItems = 0;
  FreeQueueList->OnItemData.Subscribe<&QueueMenu::FreeQueueList_ItemData>(*this);
}

void QueueMenu::OnPush(const MenuArgument& param) {
  const std::string className = Engine::ShortTypeName(typeid(*this));
  const auto* given = param.As<BuildingPushParam>();
  const auto building = given ? given->buildingInstance : nullptr;
  const bool isServed = building && Serves(*building) && QueueOf(*building);
  // Must be set before Menu::OnPush: RegisterBaseListeners returns early without a building, and
  // queue_ is dereferenced below.
  buildingInstance_ = isServed ? std::static_pointer_cast<QueueBuildingInstance>(building) : nullptr;
  content->SetActive(isServed);
  if (isServed) MenuName = className + "_" + IDOf(building->SubCategory());
  Menu::OnPush({});
  if (!isServed) return Engine::Log::Error("{0}PushParam requiered with buildingInstance", className);

  ShowBuildingInHeader();
  queue_->CheckForCompletedTimer();
  RefreshMenu();
  // Comes after RefreshMenu so that a derived menu can pick from lists already filled.
  ApplyRedirectionParam(param);
}

std::shared_ptr<InventoryQueueTimer> QueueMenu::QueueOf(const HomebaseItemInstance& building) const {
  return building.GetQueue();
}

void QueueMenu::ShowBuildingInHeader() const {
  if (!menuHeader) return;
  const HomebaseItemData& data = *buildingInstance_->Data();
  menuHeader->SetTitle(data.Name());
  const std::string banner = data.MenuHeaderFunctionImg();
  menuHeader->SetBannerPath(banner.empty() ? std::string(data.Image()) : banner);
  if (!data.MenuHeaderFunctionColor().empty()) menuHeader->SetBannerColor(data.MenuHeaderFunctionColor());
}

void QueueMenu::RegisterBaseListeners() {
  if (!buildingInstance_) return;
  queue_ = QueueOf(*buildingInstance_);
  for (auto* event : {&queue_->OnItemEnqueue, &queue_->OnItemDequeue, &queue_->OnItemReadyToCollect}) {
    event->Subscribe<&QueueMenu::OnQueueUpdated>(*this, WhileStacked);
  }
}

void QueueMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // From here RefreshQueue does nothing and IsQueueFull answers false.
  queue_ = nullptr;
}

void QueueMenu::RefreshQueue() {
  if (!queue_) return;
  freeQueueListData_ = queue_->GetAllItems();
  // One cell per place, not per item: with a capacity of 3 and one queued item, cells 1 and 2 lie
  // past the data and are drawn empty.
  FreeQueueList->SetTotalCount(queue_->MaximumCapacity());
  CollectAllButton->SetActive(!queue_->GetAllCompletedItems().empty());
  RefreshButtonStates();
}

void QueueMenu::FreeQueueList_ItemData(const ListEventData& cell) {
  auto& place = *cell.Cell->Get<RepairListQueueItem>();
  if (cell.ItemIndex >= std::ssize(freeQueueListData_)) return place.Empty();
  const Item& item = freeQueueListData_[static_cast<size_t>(cell.ItemIndex)];
  place.SetData(item, queue_, buildingInstance_);
  cell.Cell->Name = item->ID();
}

bool QueueMenu::IsQueueFull() const {
  return queue_ && !queue_->HasRoom();
}

bool QueueMenu::NeedToCollect() const {
  return IsQueueFull() && !queue_->GetAllCompletedItems().empty();
}

void QueueMenu::CollectAllButton_OnClick() {
  if (!buildingInstance_) return;
  InventoryItemManager::CloseAnyContextMenu();
  if (!buildingInstance_->CollectAll()) GlobalEventManager::Events().StorageIsFull.Raise();
  RefreshMenu();
}

void QueueMenu::SelectSoon(ListBase& list, int index) {
  // Each request takes a new number, and Select acts on the newest. Two calls in one frame get 1
  // and 2; at the end of the frame the first finds latestSelection_ at 2 and quits.
  MoreAsync::FireAndForgetTask(Select(list, index, ++latestSelection_));
}

Engine::Task<> QueueMenu::Select(Engine::Ref<ListBase> list, int index, int request) {
  co_await Engine::EndOfFrame{};
  // The list may have shrunk during the wait, and index 0 of an empty list is dropped here too.
  if (request != latestSelection_ || list->IsIndexOutOfRange(index)) co_return;
  list->SetSelectedIndex(index);
  if (auto* tutorial = FindTutorial()) tutorial->RetryDisplayHightlight();
}

void QueueMenu::RefreshMenuAfter(double seconds) {
  MoreAsync::FireAndForgetTask(WaitAndRefresh(seconds));
}

Engine::Task<> QueueMenu::WaitAndRefresh(double seconds) {
  co_await Engine::Seconds{seconds};
  if (queue_) RefreshMenu();  // else it is on its way out
}

}  // namespace Game
