/*
 * Shows drop chances as bars, one for each rarity it has data for. DropRatePopup takes the
 * combined shares of a store entry at the player's HQ level and hands them to DropRateList, which
 * rebuilds its bars and gives them title, percentage and colour.
 */
#include "game/screens/gacha/drop_rates.h"

#include "engine/scene/scene.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/screens/shop/shop_params.h"

namespace Game {

void DropRateBars::SetPercent(float share) {
  percent_ = share;
  RarityImage->SetFillAmount(share);
  // Rounds to one decimal by way of tenths: a share of 0.1234 is about 12.34 percent, or 123.4
  // tenths, which rounds to 123 and shows as 12.3. The fill and percent_ keep the unrounded share.
  const double percent = Engine::RoundToEven(static_cast<double>(share * 100) * 10) / 10;
  RarityPercentTxt->SetText(LocalizationManager::LocalizeShortNumber(static_cast<float>(percent)) + " %");
}

void DropRateBars::SetRarityColor(Engine::Color color) {
  RarityImage->Color = RarityTitleTxt->Color = RarityPercentTxt->Color = color;
}

void DropRateList::Show(const std::map<Rarity, float>& shares) const {
  // The bars of the call before have to go, as the loop only adds new ones.
  GameObjectExtentions::RemoveChildren(*Container);
  for (const auto& [rarity, share] : shares) {
    auto& bar = *Engine::Ref(Engine::Instantiate(*BarTemplate, Container.Get()).Get<DropRateBars>());
    const RarityData* look = MetaData().Effects.GetRarityData(rarity);
    if (!look) continue;
    bar.SetTitle(LocalizationManager::Localize(look->StringID()));
    bar.SetPercent(share);
    bar.SetRarityColor(look->stringIDColor());
  }
}

void DropRatePopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* data = param.As<DropRatePopupPushParam>();
  // With another kind of argument, or no store data in it, the texts and bars are left as they
  // are.
  if (!data || !data->StoreData) return;
  titleTxt->SetText(data->StoreData->Name());
  SubTitleTxt->SetText(LocalizationManager::Localize("UI_Store_DropRateTitle"));
  RarityBars.Show(data->StoreData->GetCombinedDropRatesByRarity(PlayerFacts().HQLevel()));
}

}  // namespace Game
