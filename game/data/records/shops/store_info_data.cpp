/*
 * Ties the members of a shop tab to their data keys; it reads no values itself, and the inherited
 * members are taken in through Base.
 */
#include "game/data/records/shops/store_info_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<StoreInfoData> storeInfoDataClass("Game.StoreInfoData");

void StoreInfoData::Describe(Engine::ClassDescription<StoreInfoData>& about) {
  about.Base<OverridableData>()
      .Field<&StoreInfoData::orderID_>("OrderID")
      .Field<&StoreInfoData::icon_>("Icon")
      .Field<&StoreInfoData::tabLabelStringID_>("TabLabelStringID")
      .Field<&StoreInfoData::tabType_>("TabType")
      .Field<&StoreInfoData::shopType_>("ShopType");
}

}  // namespace Game
