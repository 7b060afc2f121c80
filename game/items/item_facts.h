/*
 * Answers the questions of IInventoryItem from the item's record. Nearly every getter hands a
 * member function of UsableItemData to FromData, which asks Data() anew on each call and keeps no
 * copy. Without a record the answers are the empty values of their types: false, 0, a null pointer
 * or an empty string.
 */
#pragma once

#include "game/items/upgradable_instance.h"

namespace Game {

// What the record of an owned item says about it. Without a record there is nothing to say.
class ItemFacts : public CraftableItemInstance<UsableItemData>, public virtual IInventoryItem {
 public:
  // Comes from the instance and not through FromData, so it doesn't turn empty just because the
  // record is none.
  const std::string& ID() const override { return UpgradableInstanceBase::ID(); }
  bool Enabled() const override { return FromData(&UsableItemData::Enabled); }
  CategoryData* Category() const override { return FromData(&UsableItemData::Category); }
  CategoryData* SubCategory() const override { return FromData(&UsableItemData::SubCategory); }
  std::string Name() const override { return FromData(&UsableItemData::Name); }
  std::string Description() const override { return FromData(&UsableItemData::Description); }
  std::string Overview() const override { return FromData(&UsableItemData::Overview); }
  std::string Location() const override { return FromData(&UsableItemData::Location); }
  ResourcePath Image() const override { return FromData(&UsableItemData::Image); }
  EItemType ItemType() const override { return FromData(&UsableItemData::ItemType); }
  Game::Rarity Rarity() const override { return FromData(&UsableItemData::Rarity); }
  int MaximumStack() const override { return FromData(&UsableItemData::MaximumStack); }
  // A maximum of 1 means one item per stack. Without a record the maximum is 0, so the item
  // doesn't stack either.
  bool IsStackable() const override { return MaximumStack() > 1; }
  bool IsDroppable() const override { return FromData(&UsableItemData::IsDroppable); }
  bool IsDestroyable() const override { return FromData(&UsableItemData::IsDestroyable); }
  bool IsBreakable() const override { return FromData(&UsableItemData::IsBreakable); }
  bool IsEquippable() const override { return FromData(&UsableItemData::IsEquippable); }
  bool IsUsable() const { return FromData(&UsableItemData::IsUsable); }
  bool IsRepairable() const override { return FromData(&UsableItemData::IsRepairable); }
  bool IsRecyclable() const override { return FromData(&UsableItemData::IsRecyclable); }
  bool IsCaftable() const { return FromData(&UsableItemData::IsCraftable); }

 protected:
  // Record is deduced apart from UsableItemData, because a getter inherited from a base has that
  // base in its pointer type. The result drops const and reference, so a getter that returns a
  // reference gives a copy and the empty answer never refers to a temporary.
  template <class T, class Record>
  std::remove_cvref_t<T> FromData(T (Record::*read)() const) const {
    const UsableItemData* data = Data();
    if (!data) return {};
    return (data->*read)();
  }
};

}  // namespace Game
