/*
 * Compares snapshots of the player's holdings from one Check to the next and throws when a
 * difference stays unexplained. Events and a few polled states record deeds in lastDeeds_ as text
 * keys with a time; differences become entries in changes_, which wait there for a matching key.
 * Currencies are also followed in announced_, a running sum of the purse's own events, and
 * compared with the backend's answers, which arrive later through a callback. All times are
 * unscaled.
 */
#include "app/play/fumbling/bookkeeper.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/store/currency_codes.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/quests/quest_instance.h"

namespace App {

using Game::Profile;

// Applies both ways: a deed may come this long before the change or be heard of this long after
// it.
static constexpr double secondsBetweenDeedAndChange = 4;
static constexpr double secondsBetweenQuestions = 5;
// The third disagreement in a row is the one that throws.
static constexpr size_t answersThatMayDisagree = 2;  // a purchase is on its way

// What a deed can explain, beside "+Wood" and "-Wood". A payment takes only resources.
static constexpr std::string_view anyGain = "+", anyLoss = "-", anyPayment = "payment";

static int64_t UnitsOf(const Holdings::Units& units, const std::string& item) {
  return units.contains(item) ? units.at(item) : 0;
}

// Items missing on one side count as 0: from Wood 5, Stone 2 to Wood 3, Iron 1 gives Wood -2,
// Stone -2, Iron +1.
static Holdings::Units Differences(const Holdings::Units& before, Holdings::Units after) {
  for (const auto& [item, units] : before) after[item] -= units;
  std::erase_if(after, [](const auto& difference) { return difference.second == 0; });
  return after;
}

Bookkeeper::Bookkeeper()
    : last_(Holdings::Count()), lastCheck_(Engine::Time::UnscaledNow()), announced_(last_.Currencies) {
  // The subscriptions follow the first count, so announced_ begins at what the purse holds and
  // adds only what comes later.
  Game::Event::BuildingEventDispatcher::Register(*this);
  Game::Event::PlayerInventoryEventDispatcher::Register(*this);
  Game::Event::QuestEventDispatcher::Register(*this);
  Game::Event::RegionEventDispatcher::Register(*this);
  Profile().Currencies.onResourcesAdded.Subscribe(*this, [this](Game::ResourceData* currency, int amount, int) {
    announced_[currency->ID()] += amount;
    Explain(anyLoss, currency->ID());  // it may have waited in the inbox
  });
  Profile().Currencies.onResourcesRemoved.Subscribe(*this, [this](Game::ResourceData* currency, int amount, int) {
    announced_[currency->ID()] -= amount;
    // Spending hard currency may buy anything, so it explains a gain of any item.
    if (currency == Game::MetaData().HardCurrency) Explain(anyGain);
  });
  Profile().onBackpackDestroyItem.Subscribe<&Bookkeeper::PlayerInventoryEventHandler_OnDestoryItem>(*this);
  Profile().onBackpackDropItem.Subscribe<&Bookkeeper::PlayerInventoryEventHandler_OnDropItem>(*this);
  Profile().GetBackpackConsumbles()->onItemUsed.Subscribe(*this, [this](Item item) { Explain(anyLoss, item->ID()); });
  // Takes the present size of the inbox as the start for later comparisons; against the initial 0
  // it can't look like a gift taken.
  NoteDeedsWithoutEvents();
  if (Game::NetManager* net = Game::NetManager::Instance()) {
    net->OnInventoryLoaded.Subscribe(*this, [this] { Explain(anyGain); });
    net->OnPurchaseSucceeded.Subscribe(*this, [this](auto&&...) { Explain(anyGain); });
  }
}

void Bookkeeper::Check() {
  // One snapshot serves all the checks below, so they judge the same moment.
  const Holdings now = Holdings::Count();
  CheckPurse(now);
  AskBackend(now);
  // Has to come before the matching, or a deed found by polling would be missed in this round.
  NoteDeedsWithoutEvents();
  NoteChanges(last_.Resources, now.Resources, /*areResources=*/true);
  NoteChanges(last_.Equipment, now.Equipment, /*areResources=*/false);
  MatchChangesWithDeeds();
  // Replaced only after both NoteChanges calls have compared with the old snapshot.
  last_ = now;
  lastCheck_ = Engine::Time::UnscaledNow();
}

void Bookkeeper::CheckPurse(const Holdings& now) const {
  // Throws at the first difference, in either direction: 100 announced and 120 held gives 20,
  // while 90 held gives -10.
  for (const auto& [currency, surplus] : Differences(announced_, now.Currencies)) {
    throw std::runtime_error(Engine::Format("The purse holds {0} {1} more than it has announced.", surplus, currency));
  }
  if (disagreements_.size() > answersThatMayDisagree) throw std::runtime_error(disagreements_.back());
}

// The backend answers in order, so it has heard of all that has happened to the purse until the question.
void Bookkeeper::AskBackend(const Holdings& now) {
  Game::NetManager* net = Game::NetManager::Instance();
  if (!net || !net->ConnectedToBackend() || Engine::Time::UnscaledNow() < nextQuestion_) return;
  nextQuestion_ = Engine::Time::UnscaledNow() + secondsBetweenQuestions;
  // The purse is copied as it is at the question, since it may change before the answer comes. The
  // Ref tells the callback whether this object still exists.
  net->Send(Engine::Backend::GetUserInventory{}, [self = Engine::Ref(this),
                                                  purse = now.Currencies](const Engine::Backend::Inventory& inventory) {
    if (!self) return;
    for (const auto& [code, balance] : inventory.Balances) {
      const Game::ResourceData* currency = Game::ResourceOfCurrency(code);
      // Codes without a resource are passed over, and a currency the purse lacks counts as 0.
      if (!currency || UnitsOf(purse, currency->ID()) == balance) continue;
      // Returns at the first mismatch, so one answer adds at most one complaint.
      return self->disagreements_.push_back(Engine::Format("The purse holds {0} {1}, the backend {2}.",
                                                           UnitsOf(purse, currency->ID()), currency->ID(), balance));
    }
    // An answer that agrees throughout clears the earlier complaints, so only those in a row add
    // up.
    self->disagreements_.clear();
  });
}

void Bookkeeper::NoteDeedsWithoutEvents() {
  // Within an encounter each check explains gains and losses alike, so changes there raise no
  // complaint.
  if (Profile().IsIntoAnEncounter) {
    Explain(anyGain);
    Explain(anyLoss);
  }
  const size_t gifts = Profile().InboxServerMessages.size();
  // The exchange stores the new count and yields the old one; fewer messages than before means
  // that a gift was taken.
  if (gifts < std::exchange(gifts_, gifts)) Explain(anyGain);
  const bool isResearching = Profile().GetFirstWeaponUpgrading() != nullptr;
  // Only the step from no research to research counts as a payment, not each check while it goes
  // on.
  if (!std::exchange(isResearching_, isResearching) && isResearching) Explain(anyPayment);
}

void Bookkeeper::NoteChanges(const Holdings::Units& before, const Holdings::Units& now, bool areResources) {
  for (const auto& [item, units] : Differences(before, now)) {
    const std::string_view way = units > 0 ? anyGain : anyLoss;
    // The change happened somewhere between the last check and now, hence the two times.
    Change change{{std::string(way), std::string(way) + item},
                  lastCheck_,
                  Engine::Time::UnscaledNow(),
                  Engine::Format("{0} {1} {2} without a reason.", std::abs(units), item, units > 0 ? "came" : "went")};
    // Equipment gets no such reason, so a payment never explains its loss.
    if (units < 0 && areResources) change.Reasons.emplace_back(anyPayment);
    changes_.push_back(std::move(change));
  }
}

void Bookkeeper::MatchChangesWithDeeds() {
  // With checks at 100 and 101 s, a deed after 96 s explains the change; without one the complaint
  // comes once 105 s have passed. Deeds aren't used up, so one can explain several changes.
  std::erase_if(changes_, [this](const Change& change) {
    return std::ranges::any_of(change.Reasons, [&](const std::string& reason) {
      return lastDeeds_.contains(reason) && lastDeeds_[reason] > change.Earliest - secondsBetweenDeedAndChange;
    });
  });
  // Changes are appended in the order of their checks and erasing keeps that order, so the front
  // one is the oldest.
  if (!changes_.empty() && changes_.front().Latest < Engine::Time::UnscaledNow() - secondsBetweenDeedAndChange) {
    throw std::runtime_error(changes_.front().Complaint);
  }
}

void Bookkeeper::Explain(std::string_view subject) {
  // Only the latest time for each key is kept.
  lastDeeds_[std::string(subject)] = Engine::Time::UnscaledNow();
}

void Bookkeeper::Explain(std::string_view way, const std::string& itemID) {
  // Keys are compared as exact text, so the level is cut off here and a deed for an item of any
  // level gives the same key.
  Explain(std::string(way) + Holdings::WithoutLevel(itemID));
}

void Bookkeeper::BuildingEventHandler_OnConstructBuilding(Building) {
  Explain(anyPayment);
}
void Bookkeeper::BuildingEventHandler_OnUpgradeBuilding(Building) {
  Explain(anyPayment);
}
void Bookkeeper::RegionEventHandler_OnRegionUnlocked(std::shared_ptr<Game::MapRegionInstance>) {
  Explain(anyPayment);
}
void Bookkeeper::QuestEventHandler_OnQuestAdvance(std::shared_ptr<Game::QuestInstance> quest) {
  if (quest->IsReadyToComplete()) Explain(anyGain);  // its reward was claimed
}
void Bookkeeper::QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<Game::ObjectiveInstance> objective) {
  // Only an objective of offering takes something from the player, and only its completion counts.
  if (std::dynamic_pointer_cast<Game::ObjectiveOfferingInstance>(objective) && objective->IsCompleted())
    Explain(anyPayment);
}
void Bookkeeper::QuestEventHandler_OnQuestCompleted(std::shared_ptr<Game::QuestInstance>) {
  Explain(anyGain);
}

void Bookkeeper::PlayerInventoryEventHandler_OnCraftItem(Item item) {
  // Crafting has two sides: the resources paid and the item made.
  Explain(anyPayment);
  Explain(anyGain, item->ID());
}
void Bookkeeper::PlayerInventoryEventHandler_OnTransformItem(Item item) {
  PlayerInventoryEventHandler_OnCraftItem(item);
}
void Bookkeeper::PlayerInventoryEventHandler_OnDestoryItem(Item item) {
  Explain(anyLoss, item->ID());
}
void Bookkeeper::PlayerInventoryEventHandler_OnDropItem(Item item) {
  Explain(anyLoss, item->ID());
}
void Bookkeeper::PlayerInventoryEventHandler_OnRecycleItem(Item item) {
  Explain(anyLoss, item->ID());
  // What recycling yields isn't named by the event, so any gain is explained.
  Explain(anyGain);
}
void Bookkeeper::PlayerInventoryEventHandler_OnItemSpent(std::vector<Item> items) {
  for (const Item& item : items) Explain(anyLoss, item->ID());
}
void Bookkeeper::PlayerInventoryEventHandler_OnCollectResources(const Game::ResourceList& resources) {
  // Only the kind of resource is noted; the units aren't compared with the change.
  for (const auto& [resource, units] : resources) Explain(anyGain, resource->ID());
}

}  // namespace App
