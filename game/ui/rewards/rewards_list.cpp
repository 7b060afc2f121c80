/*
 * Builds a row of cells from several kinds of reward data and lets them pop in one by one. The
 * PopulateList overloads hand their entries to the Add methods, which get each cell from NewSlot;
 * that records it in slotList_, whose order the animation follows. Callers fill the list, hide the
 * cells and then call AnimateList. KillAnimation followed by GotoFinishedState jumps to the end.
 */
#include "game/ui/rewards/rewards_list.h"

#include "engine/animation/tweens.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/ui_particles.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/new_unlocked_popup_param.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

static void AddRarityEffect(const std::map<Rarity, RewardsList::SharedTemplate>& effects, Rarity rarity,
                            Engine::GameObject& parent) {
  const auto effect = effects.find(rarity);
  // A rarity without an entry, or with an empty template, simply gets no effect.
  if (effect == effects.end() || !effect->second) return;
  if (auto* particles = Engine::Instantiate(*effect->second, &parent).Get<Engine::UiParticles>()) {
    particles->Scale = 100;
  }
}

void RewardsList::PopulateList(const RewardsLootParam& rewards) {
  // The order of these loops is the order in which the cells later pop in: features, items, loot,
  // resources, then the contents of the boxes.
  for (MenuItemData* feature : rewards.NewFeatureList) AddFeatureSlot(*feature);
  for (const Item& item : rewards.UsableItemInstanceList) AddSlot(item, item->Quantity());
  AddSlots(rewards.LootList);
  AddSlots(rewards.resourcesList);
  for (const GachaRewardData& box : rewards.gachaRewardDatas) AddSlots(box.LootList);
}

void RewardsList::PopulateList(const std::vector<std::pair<Item, int>>& items) {
  for (const auto& [item, quantity] : items) AddSlot(item, quantity);
}

void RewardsList::PopulateList(const std::vector<IInventoryItem*>& items) {
  for (IInventoryItem* item : items) AddSlot(*item, 1);
}

void RewardsList::PopulateList(const NewUnlockedPopupParam& unlocked) {
  // The records here are not owned items, so they take the plain path of AddUnlockedSlot. Products
  // go through AddSlot and thus through ShowReward.
  for (UsableItemData* item : unlocked.UsableItemList) AddUnlockedSlot(*item);
  for (const auto& building : unlocked.BuildingInstanceList) AddBuildingSlot(*building->Data());
  for (HomebaseItemData* building : unlocked.BuildingList) AddBuildingSlot(*building);
  for (MenuItemData* feature : unlocked.newFeatureList) AddFeatureSlot(*feature);
  for (ResourceData* product : unlocked.TransformationDatas) AddSlot(*product, 1);
}

void RewardsList::AddSlots(const LootList& loot) {
  // InCells may return more cells than there are entries, since unstackable gear is split into
  // single pieces.
  for (const auto& [item, quantity] : InCells(loot)) AddSlot(*item, quantity);
}

DisplaySlot& RewardsList::NewSlot() {
  // The returned reference is to the slot itself and not to the element of slotList_, so it
  // outlasts a later growth of the vector.
  return *slotList_.emplace_back(AddRewardSlot(*CellTemplate, *RewardItemContainer));
}

void RewardsList::AddSlot(const Item& item, int quantity) {
  InventoryItem& cell = *NewSlot().Item;
  cell.SetupUsableData(item);
  cell.SetQuantity(quantity);
}

void RewardsList::AddSlot(IInventoryItem& item, int quantity) {
  ShowReward(NewSlot(), item, quantity);
}

void RewardsList::AddUnlockedSlot(IInventoryItem& item) {
  InventoryItem& cell = *NewSlot().Item;
  // Goes around ShowReward, which would create an item instance from the record.
  cell.SetupData(item);
  cell.SetQuantity(1);
}

void RewardsList::AddBuildingSlot(HomebaseItemData& building) {
  InventoryItem& cell = *NewSlot().Item;
  cell.SetupData(building);
  cell.SetQuantity(1);
}

void RewardsList::AddFeatureSlot(MenuItemData& feature) {
  InventoryItem& cell = *NewSlot().Item;
  // The cast chooses the SetupData overload for menu items.
  cell.SetupData(static_cast<IMenuItem&>(feature));
  cell.SetQuantity(1);
  cell.SetRarity(Rarity::Legendary);  // a silhouette needs a bright ground
  // Black with full opacity hides the icon's own colours and leaves its outline. Rarity, colour
  // and size are set after SetupData, so that filling the cell can't undo them.
  cell.ItemIcon->Color = {0, 0, 0, 1};
  cell.ItemIcon->Object().Transform.SetLocalScale({0.75f, 0.75f, 1});
}

size_t RewardsList::ChildCount() const {
  return RewardItemContainer->Children().size();
}

void RewardsList::HideCells() {
  // Comes first because a tween still running would write the scale again after it was set to
  // zero.
  KillAnimation();
  for (const Engine::Ref<DisplaySlot>& slot : slotList_) slot->Object().Transform.SetLocalScale({0, 0, 1});
}

void RewardsList::AnimateList() {
  constexpr float popSeconds = 0.25f, secondsApart = 0.125f;
  HideCells();
  for (size_t place = 0; place < slotList_.size(); ++place) {
    DisplaySlot& slot = *slotList_[place];
    slot.SetItemIsDisplayed(true);
    Engine::TweenOptions pop{.Seconds = popSeconds,
                             .Delay = static_cast<float>(place) * secondsApart,
                             .Ease = Engine::Ease::OutBack,
                             .Owner = this};
    // The slot is captured by reference to the DisplaySlot itself, not to the loop's variable, so
    // it is still good when the tween starts later. The slot has to outlive the tween, which is
    // why KillAnimation runs when the list is disabled.
    pop.OnStart = [this, &slot] {
      PlayUISound(SoundUIData::PLAY_LOOT_WON_PANEL);
      StartRarityEffects(slot);
    };
    // The last cell has the longest delay and so finishes last; its end stands for that of the
    // whole row. An empty list never gets here and raises nothing.
    if (place + 1 == slotList_.size()) {
      pop.OnComplete = [this] { AnimComplete.Raise(); };
    } else {
      PlayUISound(SoundUIData::PLAY_LOOT_WON_PANEL);
    }
    Engine::Tweens::Scale(slot.Object(), 1.f, std::move(pop));
  }
}

void RewardsList::KillAnimation() {
  for (const Engine::Ref<DisplaySlot>& slot : slotList_) {
    // The check lets this run on disabling too, when a cell may already be gone.
    if (slot) Engine::Tweens::Kill(slot->Object());
  }
}

void RewardsList::GotoFinishedState() {
  for (const Engine::Ref<DisplaySlot>& slot : slotList_) {
    slot->Object().Transform.SetLocalScale({1, 1, 1});
    // Cells whose effects began during the animation are not given them twice, because
    // StartRarityEffects remembers each slot it has handled.
    StartRarityEffects(*slot);
  }
}

void RewardsList::StartRarityEffects(DisplaySlot& slot) const {
  // The slot is marked before rarity and ShowVfx are looked at, so ShowVfx has to be set before
  // the cells appear; switching it on later does nothing for a marked slot. A cell without an item
  // instance is left unmarked.
  if (!slot.Item->ItemInstance() || std::exchange(slot.VfxInitiated, true)) return;
  const Rarity rarity = slot.Item->Rarity();
  if (rarity == Rarity::None || rarity == Rarity::Common || !ShowVfx) return;
  // The background effect goes into the slot's background container, the foreground one directly
  // under the slot.
  AddRarityEffect(BgVfxByRarity, rarity, slot.BgContainer->Object());
  AddRarityEffect(FgVfxByRarity, rarity, slot.Object());
}

}  // namespace Game
