/*
 * Keeps its own account of the player's currencies and items and compares it with a fresh count.
 * The constructor counts once and subscribes to gains and losses, which then move expected_; each
 * Check counts again and throws at any difference. Opened chests belong to both sides of the
 * account. The backend is asked now and then, and as its answers come later, a Check judges those
 * that earlier ones have asked for.
 */
#include "app/script/fumbling/bookkeeper.h"

#include <stdexcept>

#include "engine/base/text.h"
#include "engine/online/backend/requests.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/loot/chest_component.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/store/currency_codes.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"

namespace App {

using Game::Profile;

static constexpr double secondsBetweenQuestions = 5;
// The third disagreement in a row is too many. Questions are at least 5 s apart, so a purchase has
// about 10 s to arrive.
static constexpr size_t answersThatMayDisagree = 2;  // a purchase is on its way

static int64_t UnitsOf(const Holdings::Units& units, const std::string& item) {
  // An item that isn't listed counts as none, and asking doesn't add it.
  return units.contains(item) ? units.at(item) : 0;
}

static void Compare(const Holdings::Units& expected, Holdings::Units present, std::string_view complaint) {
  // Subtracting in the copy also catches what has vanished entirely: 5 expected and none present
  // leaves -5. A positive rest is a surplus.
  for (const auto& [item, units] : expected) present[item] -= units;
  for (const auto& [item, surplus] : present) {
    if (surplus != 0) throw std::runtime_error(Engine::Format(complaint, surplus, item));
  }
}

Bookkeeper::Bookkeeper() : expected_(Holdings::Count()) {
  Profile().Resources.Currencies.onResourcesAdded.Subscribe(
      *this, [this](Game::ResourceData* currency, int amount, int) { expected_.Currencies[currency->ID()] += amount; });
  Profile().Resources.Currencies.onResourcesRemoved.Subscribe(
      *this, [this](Game::ResourceData* currency, int amount, int) { expected_.Currencies[currency->ID()] -= amount; });
  Profile().Inventories.OnGainOrLoss.Subscribe(*this, [this](const std::string& itemID, int units) {
    const Game::UsableItemData* item = Game::MetaData().GetItemByID(itemID);
    // Currencies are left out because the purse events have booked them already. The ID loses its
    // level, as it does for chests, so that both add to the same entry.
    if (item && !Game::IsCurrency(*item)) expected_.Items[Holdings::WithoutLevel(itemID)] += units;
  });
  Game::Event::EncounterCompletionEventDispatcher::Register(*this);
  // Chests that were opened before he began to watch are entered as if they had just been opened.
  for (auto* chest : Engine::Scenes::FindAll<Game::ChestComponent>()) {
    if (chest->WasChestOpened()) EncounterCompletionEventHandler_OnContainerCollected(chest);
  }
}

void Bookkeeper::EncounterCompletionEventHandler_OnContainerCollected(Game::ChestComponent* chest) {
  // Its inventory joins later counts while its contents join the expected items. One without the
  // other would show as a difference.
  chests_.push_back(chest->Inventory());
  for (const auto& stack : chest->Inventory()->GetAllItems()) {
    if (!Game::IsCurrency(*stack)) expected_.Items[Holdings::WithoutLevel(stack->ID())] += stack->Quantity();
  }
}

void Bookkeeper::Check() {
  const Holdings now = Holdings::Count(chests_);
  Compare(expected_.Currencies, now.Currencies, "The purse holds {0} {1} more than it has announced.");
  Compare(expected_.Items, now.Items, "The player has {0} {1} more than his deeds have brought.");
  // Comes after his own books, so a difference within the game is reported before one with the
  // backend.
  if (disagreements_.size() > answersThatMayDisagree) throw std::runtime_error(disagreements_.back());
  AskBackend(now);
}

// The backend answers in order, so it has heard of all that has happened to the purse until the question.
void Bookkeeper::AskBackend(const Holdings& now) {
  Game::NetManager* net = Game::FindNet();
  if (!net || !net->Connection.ConnectedToBackend() || Engine::Time::UnscaledNow() < nextQuestion_) return;
  nextQuestion_ = Engine::Time::UnscaledNow() + secondsBetweenQuestions;
  // The purse is copied as it was at the question, because the answer may come after it has
  // changed. The reference covers an answer that outlives the bookkeeper.
  net->Connection.Send(Engine::Backend::GetUserInventory{}, [self = Engine::Ref(this), purse = now.Currencies](
                                                                const Engine::Backend::Inventory& inventory) {
    if (!self) return;
    for (const auto& [code, balance] : inventory.Balances) {
      const Game::ResourceData* currency = Game::ResourceOfCurrency(code);
      // Codes that the game has no resource for are passed over.
      if (!currency || UnitsOf(purse, currency->ID()) == balance) continue;
      // One complaint for each answer, whatever else differs, so the size of the list is the
      // number of bad answers since the last good one.
      return self->disagreements_.push_back(Engine::Format("The purse holds {0} {1}, the backend {2}.",
                                                           UnitsOf(purse, currency->ID()), currency->ID(), balance));
    }
    self->disagreements_.clear();
  });
}

}  // namespace App
