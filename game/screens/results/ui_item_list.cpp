/*
 * Fills a list of items under a heading and brings it in step by step. AnimateIn fades the heading
 * and stretches the separator, whose completion starts CountOut; the rewards then run their own
 * animation, and its end reaches OnCountedOut, which raises AnimComplete for the owner.
 * PopulateList leaves the rewards transparent, so either AnimateIn, with PrepForAnim before it, or
 * GotoFinishedState has to follow before they can be seen.
 */
#include "game/screens/results/ui_item_list.h"

#include "engine/base/text.h"
#include "engine/base/type_name.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/item_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/ui/rewards/rewards_list.h"

namespace Game {

void UIItemList::OnEnabled() {
  Description->SetText(LocalizationManager::Localize(DescriptionID));
}

void UIItemList::PopulateList(const Items& items) {
  RewardsGroup->Alpha = 0;
  Object().SetActive(!items.empty());
  // Slots are only added, so a second call appends to those that are there already.
  for (const auto& item : items) Rewards->AddSlot(item, item->Quantity());
}

// Everything is converted before the first slot is added, so an invalid entry throws while the
// list is still untouched.
void UIItemList::PopulateList(const std::vector<IInventoryItem*>& items) {
  Items instances;
  for (IInventoryItem* item : items) {
    if (auto* record = dynamic_cast<UsableItemData*>(item)) {
      instances.push_back(CreateItem(record));
    } else if (const auto* owned = dynamic_cast<UsableItemInstance*>(item)) {
      instances.push_back(owned->Clone(-1));
    } else {
      throw std::invalid_argument(
          Engine::Format("Item invalid with id:[{0}] type:[{1}]", item->ID(), Engine::ShortTypeName(typeid(*item))));
    }
  }
  PopulateList(instances);
}

size_t UIItemList::ItemCount() const {
  return Rewards->ChildCount();
}

void UIItemList::PrepForAnim() {
  Description->Color.a = Separator->Color.a = 0;
  // Only the width is zero. AnimateIn scales all axes to 1, so the line grows sideways and keeps
  // its height.
  Separator->Object().Transform.SetLocalScale({0, 1, 1});
}

void UIItemList::AnimateIn() {
  constexpr float seconds = 0.2f;
  Engine::UiTweens::Fade(*Description, 1, {.Seconds = seconds, .Ease = Engine::Ease::OutQuart});
  Separator->Color.a = 1;
  // The delay of 0.1 and the 0.2 seconds of the tween make the rewards start 0.3 seconds after
  // AnimateIn, when the heading has been fully visible for 0.1.
  Engine::Tweens::Scale(
      Separator->Object(), 1.f,
      {.Seconds = seconds, .Delay = 0.1f, .Ease = Engine::Ease::OutQuart, .OnComplete = [this] { CountOut(); }});
}

void UIItemList::CountOut() {
  // Subscribed before the animation starts, so that its end is not missed even if it comes at
  // once.
  Rewards->AnimComplete.Subscribe<&UIItemList::OnCountedOut>(*this);
  RewardsGroup->Alpha = 1;
  Rewards->AnimateList();
}

void UIItemList::OnCountedOut() {
  // CountOut subscribes anew on each run; without this a second run would raise AnimComplete
  // twice.
  Rewards->AnimComplete.Unsubscribe<&UIItemList::OnCountedOut>(*this);
  AnimComplete.Raise();
}

void UIItemList::KillAnimation() {
  Engine::Tweens::Kill(*Description);
  Engine::Tweens::Kill(Separator->Object());
  Rewards->KillAnimation();
  // The chain is cut here: a later end of the rewards' animation no longer reaches the owner, who
  // has to go on by himself.
  Rewards->AnimComplete.Unsubscribe<&UIItemList::OnCountedOut>(*this);
}

void UIItemList::GotoFinishedState() {
  Description->Color.a = Separator->Color.a = RewardsGroup->Alpha = 1;
  Separator->Object().Transform.SetLocalScale({1, 1, 1});
  Rewards->GotoFinishedState();
}

}  // namespace Game
