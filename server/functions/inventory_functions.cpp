/*
 * Lets the game change a player's wallet and items. The functions read their arguments, leave the
 * change to the operations of wallet and inventory, and answer with its outcome. What is kept for
 * testers is decided here, either by the access that a function is registered with or by a check
 * of its arguments.
 */
#include "server/backend/inventory.h"
#include "server/backend/wallet.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

static constexpr size_t mostCraftedItems = 100;

static Json BalanceAnswer(Call& call, const std::string& currency) {
  // Reads the wallet anew after the change, so the answer is what the server holds and not what
  // the game has reckoned.
  return {{"Currency", currency}, {"Balance", Balances(call)[currency]}};
}

static Json SpendCurrency(Call& call, const CheckedJson& arguments) {
  // The lower bound of 0 matters, since a negative debit would be a credit.
  Debit(call, arguments["Currency"].Name(), arguments["Amount"].Integer(0));
  return BalanceAnswer(call, arguments["Currency"].Name());
}
static const CloudFunction spendCurrencyFunction("spendCurrency", &SpendCurrency);

static Json AccumulateCurrency(Call& call, const CheckedJson& arguments) {
  Credit(call, arguments["Currency"].Name(), arguments["Amount"].Integer(0));
  return BalanceAnswer(call, arguments["Currency"].Name());
}
static const CloudFunction accumulateCurrencyFunction("accumulateCurrency", &AccumulateCurrency);

// Anybody may begin anew, and say what he has when he is asked. Other amounts are for testers.
static Json ResetCurrency(Call& call, const CheckedJson& arguments) {
  const std::string currency = arguments["Currency"].Name();
  const int32_t amount = arguments["Amount"].Integer(0);
  // Holds only while the wallet has no entry for this currency. Once a balance is stored, a player
  // can't name another amount in this way.
  const bool isAsked = call.Documents.AsksForPurses && !Balances(call).Contains(currency);
  // If the shop starts players with 50, anybody may go back to 50 but not to 60. A currency that
  // the shop doesn't list starts at 0.
  const bool isStart = amount == call.Documents.Shop.StartingBalances().ValueOr(currency, 0);
  if (!isAsked && !isStart) CheckAccess(call, Access::Testers);
  SetBalance(call, currency, amount);
  return BalanceAnswer(call, currency);
}
static const CloudFunction resetCurrencyFunction("resetCurrency", &ResetCurrency);

static Json GrantResult(const Backend::ItemInstance& instance) {
  return {{"ItemId", instance.ItemId}, {"ItemInstanceId", instance.ItemInstanceId}};
}

// For what the player has found by himself, so that he can offer it in a trade. What only a store gives can't be made.
static Json CreateItem(Call& call, const CheckedJson& arguments) {
  // KnownItem refuses an id that isn't in the catalogue, so the result of Find can be
  // dereferenced.
  const Backend::CatalogItem& item =
      *call.Documents.Shop.Catalogue().Find(call.Documents.Shop.KnownItem(arguments["catalogID"]));
  if (!item.IsConsumable || item.Bundle || item.Container) arguments["catalogID"].Refuse("this can't be made");
  // The answer names only the first instance that Grant returns, whatever the quantity.
  const Backend::ItemInstance made = Grant(call, item.ItemId, arguments["quantity"].Integer(1)).front();
  return {{"ItemGrantResults", Json::array({GrantResult(made)})}};
}
static const CloudFunction createItemFunction("createItem", &CreateItem);

static Json CraftItem(Call& call, const CheckedJson& arguments) {
  const std::vector<CheckedJson> ids = arguments["ItemIds"].Elements();
  const std::vector<CheckedJson> levels = arguments["Levels"].Elements();
  // Checked before the first grant, so that a list that is too long leaves no items behind.
  if (ids.size() > mostCraftedItems) arguments["ItemIds"].Refuse("these are too many");
  Json results = Json::array();
  for (size_t i = 0; i < ids.size(); ++i) {
    const Backend::ItemInstance made = Grant(call, ids[i].Name()).front();
    // Levels belong to items by their position, and there may be fewer of them: with 3 ids and 2
    // levels the third item stays as Grant made it.
    if (i < levels.size()) SetItemLevel(call, made.ItemInstanceId, levels[i].Integer(0));
    results.push_back(GrantResult(made));
  }
  return {{"ItemGrantResults", results}};
}
static const CloudFunction craftItemFunction("craftItem", &CraftItem, Access::Testers);

static Json UpgradeWeaponInstance(Call& call, const CheckedJson& arguments) {
  // Here a level begins at 1, while craftItem also takes 0.
  SetItemLevel(call, arguments["ItemInstanceID"].Name(), arguments["Level"].Integer(1));
  return {{"Level", arguments["Level"].Integer()}};
}
static const CloudFunction upgradeWeaponInstanceFunction("upgradeWeaponInstance", &UpgradeWeaponInstance);

static Json ModifyItemUses(Call& call, const CheckedJson& arguments) {
  // No bound is set here, so AddUses gets negative numbers as they are. The answer is the count
  // that it returns.
  return {{"RemainingUses", AddUses(call, arguments["ItemInstanceID"].Name(), arguments["UsesToAdd"].Integer())}};
}
static const CloudFunction modifyItemUsesFunction("ModifyItemUses", &ModifyItemUses);

}  // namespace Server
