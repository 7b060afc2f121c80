/*
 * Gives tests short ways to put a profile into a wanted state: finished buildings, owned
 * resources, altered table rows. It also writes values through the game's own save serializer and
 * reads them back. Helpers reach the profile and the tables through globals, so a change made by
 * one is seen by the others and by the game code under test.
 */
#pragma once

#include "engine/json/serializer.h"
#include "engine/reflect/type.h"
#include "game/data/cells/table_converters.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/save/save_serializer.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "profile_fixture.h"

namespace Game {

using Lines = std::vector<std::string>;

// A new player who is simply given what a test needs, and rows that a test may change.
class PlayerStateFixture : public ProfileFixture {
 protected:
  static HomebaseItemData& BuildingRow(const std::string& id) {
    return *Data().Database.GetObjectAs<HomebaseItemData>(id);
  }
  // The building joins the homebase first and is cast afterwards. If it isn't a T the result is
  // null, but the building stays.
  template <class T = HomebaseItemInstance>
  static std::shared_ptr<T> Build(const std::string& id, Engine::Vector2 cell = {0, 0}) {
    const auto building =
        Profile().Homebase.Buildings.emplace_back(HomebaseItemInstance::Create(BuildingRow(id), cell));
    building->SetRevealed(true);
    return std::dynamic_pointer_cast<T>(building);
  }

  // The id must name a resource. SetQuantity replaces the amount, so what is owned is added first:
  // 3 held and 9 given make 12.
  static void Give(const std::string& id, int quantity) {
    ResourceData* resource = Data().Resources.GetResource(id);
    if (resource->ItemType() == EItemType::SoftCurrency || resource->ItemType() == EItemType::HardCurrency) {
      Profile().Resources.Currencies.SetQuantity(resource, Owned(id) + quantity);
    } else {
      // A fatal assertion leaves only this function, not the calling test, which goes on with the
      // failure recorded.
      ASSERT_TRUE(Profile().Stock.TryAddItemIntoBackpackAndStash(resource, quantity).empty());
    }
  }
  static int Owned(const std::string& id) { return Profile().Resources.GetQuantityByItemID(id); }

  // With cells as a table has them.
  template <class Row>
  static Row& Change(Row& row, std::string_view cells) {
    // Converters and context must be set before Fill() turns the cells into values. The row is
    // changed in place, so everything that shares it sees the change.
    Engine::Serializer serializer;
    RegisterTableConverters(serializer);
    serializer.SetContext(FindMetaData());
    serializer.Fill(Engine::ParseJson(cells), row);
    return row;
  }

  // T is taken from the argument. Name it explicitly to save a derived object through a pointer to
  // its base.
  template <class T>
  static Engine::Json Saved(const T& value) {
    return MakeSaveSerializer()->Write(value);
  }
  template <class T>
  static std::shared_ptr<T> Loaded(const Engine::Json& saved) {
    return MakeSaveSerializer()->Read<std::shared_ptr<T>>(saved);
  }
  // Keys are joined in the order in which the object yields them, so comparing the text checks
  // order as well as names.
  static std::string KeysOf(const Engine::Json& object) {
    Lines keys;
    for (const auto& entry : object.items()) keys.push_back(entry.key());
    return Engine::Join(keys, " ");
  }
};

}  // namespace Game
