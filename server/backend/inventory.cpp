/*
 * Keeps the items of the call's player as rows of the items table and builds from them the
 * instances that the game is shown. Grant writes a row through AddInstance, then one for each
 * different item in a bundle, with the bundle's instance as their parent. Class and bundle
 * contents are looked up in the catalogue at each reading, while uses, level, place and expiry
 * come from the row. Expired rows stay in the table: Owns and the inventory answer pass over them,
 * but CountItems includes them.
 */
#include "server/backend/inventory.h"

#include "engine/base/text.h"
#include "server/backend/leaderboards.h"
#include "server/backend/operation.h"
#include "server/backend/wallet.h"

namespace Server {

static constexpr int mostItemsInAnswer = 2000;  // the oldest; the game takes them and so makes room for the rest
static constexpr int mostItems = 3000;
static constexpr int64_t never = INT64_MAX;

static Refusal NoSuchInstance() {
  return {ErrorCode::NotFound, "The player has no such item, or not so much of it."};
}

// An item that the catalogue doesn't know still gets an instance with its ids, but without class
// or bundle contents, so a row can be read after its item has left the catalogue.
static Backend::ItemInstance InstanceOf(const Call& call, const std::string& itemId, std::string instanceId) {
  Backend::ItemInstance instance{.ItemId = itemId, .ItemInstanceId = std::move(instanceId)};
  if (const Backend::CatalogItem* item = call.Documents.Shop.Catalogue().Find(itemId)) {
    instance.ItemClass = item->ItemClass;
    if (item->Bundle) instance.BundleContents = item->Bundle->ItemIds;
  }
  return instance;
}

// A battle pass lasts for the season in which it was granted, or for the next one.
static int64_t ExpiryOf(const Call& call, const std::string& itemId) {
  // The earliest end wins among the seasons that carry the pass and aren't over. Any other item
  // keeps the far-off default, so comparisons with expires_at need no case for items that last.
  int64_t expiry = never;
  for (const Round<Season>& season : RoundsAround(call.Documents.Seasons, call.Now, 0, 1)) {
    if (season.Of->BattlePass != itemId || season.IsOver(call.Now)) continue;
    expiry = std::min(expiry, Engine::ToUnixMilliseconds(season.To()));
  }
  return expiry;
}

static int64_t CountItems(Call& call) {
  return call.Database.Number("SELECT COUNT(*) FROM items WHERE player = $1", call.Player);
}

static Backend::ItemInstance AddInstance(Call& call, const std::string& itemId, int32_t uses,
                                         const std::string& parent) {
  const Backend::CatalogItem* item = call.Documents.Shop.Catalogue().Find(itemId);
  if (!item) throw Refusal(ErrorCode::NotFound, "The catalogue has no such item.");
  if (!item->IsConsumable) {
    // The lock comes before the look, or two calls at once could both find the item missing and
    // both insert it. Consumables may have several rows and need no lock.
    call.Database.Lock("items " + call.Player);
    if (Owns(call, itemId)) throw Refusal(ErrorCode::NotAllowed, "The player has " + itemId + " already.");
  }
  Backend::ItemInstance instance = InstanceOf(call, itemId, call.NewId());
  if (item->IsConsumable) instance.RemainingUses = uses;
  instance.BundleParent = parent;
  const int64_t place = call.Database.Number(R"(
      INSERT INTO items (id, player, place, item, is_consumable, uses, bundle_parent, expires_at)
      VALUES ($1, $2, (SELECT COALESCE(MAX(place), 0) + 1 FROM items WHERE player = $2), $3, $4, $5, $6, $7)
      RETURNING place)",
                                             instance.ItemInstanceId, call.Player, itemId, item->IsConsumable, uses,
                                             parent, ExpiryOf(call, itemId));
  // A new place is one above the player's highest, so a place within the limit spares the count.
  // Places run ahead of the count once older items are gone: with rows left at 5 and 3000 the new
  // one gets 3001, but only 3 are counted and it is accepted.
  if (place > mostItems && CountItems(call) > mostItems) {
    throw Refusal(ErrorCode::LimitExceeded, "The inventory is full.");
  }
  return instance;
}

std::vector<Backend::ItemInstance> Grant(Call& call, const std::string& itemId, int32_t uses) {
  std::vector instances{AddInstance(call, itemId, uses, "")};
  // The item is surely found here, as AddInstance refuses one that the catalogue lacks.
  const std::optional<Backend::Contents>& bundle = call.Documents.Shop.Catalogue().Find(itemId)->Bundle;
  if (!bundle) return instances;
  // Repeated ids become one instance with more uses: contents of a, a and b give a with 2 uses and
  // b with 1. AddInstance doesn't open bundles, so a bundle among the contents arrives closed.
  Engine::OrderedMap<std::string, int32_t> counts;
  for (const std::string& id : bundle->ItemIds) ++counts[id];
  for (const auto& [id, count] : counts) instances.push_back(AddInstance(call, id, count, instances[0].ItemInstanceId));
  for (const auto& [currency, amount] : bundle->Currencies) Credit(call, currency, amount);
  return instances;
}

bool Owns(Call& call, const std::string& itemId) {
  return call.Database
      .Find("SELECT id FROM items WHERE player = $1 AND item = $2 AND expires_at > $3", call.Player, itemId,
            call.Milliseconds())
      .has_value();
}

bool OwnedUntil(Call& call, const std::string& itemId, Engine::DateTime end) {
  return call.Database
      .Find("SELECT id FROM items WHERE player = $1 AND item = $2 AND expires_at = $3", call.Player, itemId,
            Engine::ToUnixMilliseconds(end))
      .has_value();
}

// The factor is_consumable leaves the uses of a lasting item as they are. The condition in the
// update keeps uses from falling below 0: of 3 uses, taking 3 leaves 0 and deletes the row, while
// taking 4 matches no row and is refused.
int32_t AddUses(Call& call, const std::string& instanceId, int32_t uses) {
  const auto left = call.Database.Find(R"(UPDATE items SET uses = uses + $3 * is_consumable
                                          WHERE id = $1 AND player = $2 AND uses + $3 * is_consumable >= 0 RETURNING uses)",
                                       instanceId, call.Player, uses);
  if (!left) throw NoSuchInstance();
  if (left->Number(0) == 0) TakeAway(call, instanceId);
  return left->Integer(0);
}

void SetItemLevel(Call& call, const std::string& instanceId, int32_t level) {
  if (!call.Database.Find("UPDATE items SET level = $3 WHERE id = $1 AND player = $2 RETURNING id", instanceId,
                          call.Player, level)) {
    throw NoSuchInstance();
  }
}

std::string TakeAway(Call& call, const std::string& instanceId) {
  const auto taken =
      call.Database.Find("DELETE FROM items WHERE id = $1 AND player = $2 RETURNING item", instanceId, call.Player);
  if (!taken) throw NoSuchInstance();
  return taken->Text(0);
}

void TakeAwayAll(Call& call, const std::string& itemId) {
  call.Database.Run("DELETE FROM items WHERE player = $1 AND item = $2", call.Player, itemId);
}

// Reads columns by their place, so both queries that feed it must select the same ones in the same
// order. Level 0 counts as no level and is left out.
static Backend::ItemInstance ReadItem(const Call& call, const Row& row) {
  Backend::ItemInstance instance = InstanceOf(call, row.Text(0), row.Text(1));
  if (row.Number(2) != 0) instance.RemainingUses = row.Integer(3);
  instance.BundleParent = row.Text(4);
  if (row.Number(5) != 0) instance.CustomData["Level"] = row.Text(5);
  return instance;
}

std::optional<Backend::ItemInstance> FindItem(Call& call, const std::string& instanceId) {
  const auto row = call.Database.Find(R"(SELECT item, id, is_consumable, uses, bundle_parent, level FROM items
                                         WHERE id = $1 AND player = $2)",
                                      instanceId, call.Player);
  return row ? std::optional(ReadItem(call, *row)) : std::nullopt;
}

static Backend::Inventory GetUserInventory(Call& call, const Backend::GetUserInventory&) {
  // Prizes come before the reading, so that this answer can show them already. They wait while the
  // rows, expired ones included, would fill an answer.
  if (CountItems(call) < mostItemsInAnswer) DeliverPrizes(call);
  Backend::Inventory inventory{.Balances = Balances(call)};
  for (const Row& row : call.Database.Run(R"(SELECT item, id, is_consumable, uses, bundle_parent, level FROM items
                                             WHERE player = $1 AND expires_at > $2 ORDER BY place, id LIMIT $3)",
                                          call.Player, call.Milliseconds(), mostItemsInAnswer)) {
    inventory.Items.push_back(ReadItem(call, row));
  }
  return inventory;
}
static const Operation getUserInventoryOperation(&GetUserInventory);

static Backend::Done ConsumeItem(Call& call, const Backend::ConsumeItem& request) {
  // A negative count would turn into added uses below.
  if (request.Count < 1) throw Refusal(ErrorCode::InvalidRequest, "At least one use is consumed.");
  AddUses(call, request.ItemInstanceId, -request.Count);
  return {};
}
static const Operation consumeItemOperation(&ConsumeItem);

}  // namespace Server
