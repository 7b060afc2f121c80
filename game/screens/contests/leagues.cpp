/*
 * Lists the leagues of a prize, a row for each band of ranks. LeagueContainer copies the bands
 * before it gives the list its count, because LeagueList_ItemData looks them up by index when a
 * row is to be filled.
 */
#include "game/screens/contests/leagues.h"

#include "game/core/localization/localization_manager.h"
#include "game/screens/contests/contest_parts.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

// The last band is for everybody who is left.
static std::string RangeOf(const PrizeRank& band) {
  constexpr int everybody = 100000;
  // A band from 11 to 50 reads "11 - 50", and one from 51 to 100000 reads "51+".
  return band.To < everybody ? Engine::Format("{0} - {1}", band.From, band.To) : Engine::Format("{0}+", band.From);
}

void LeagueListItem::SetupPrizeRank(const PrizeRank& band) {
  LeagueTypeTxt->SetText(
      LocalizationManager::LocalizeWithVar("UI_League_X", LocalizationManager::Localize(band.Description)));
  LeagueRangeTxt->SetText(RangeOf(band));
  ImageUtil::Show(LeagueIcon, band.LeagueIcon);

  const std::shared_ptr<GachaGroup> box = LoadBox(band.ItemId);
  Setup(box);
  ShowPart(InfoButton, box != nullptr);
  // The same identifier is tried as a loot table above and as a catalogue bundle here; InfoButton
  // depends on the first, BundleItem on the second.
  const BundledBox bundled = BundledBox::Of(band.ItemId);
  ShowPart(BundleItem, bundled.Group != nullptr);
  if (bundled.Group) BundleItem->Setup(bundled.Image, bundled.Group);
}

void LeagueContainer::Setup(const Prize& prize) {
  ranks_ = prize.Ranks;
  LeagueList->SetTotalCount(static_cast<int>(ranks_.size()));
}

void LeagueContainer::OnCreated() {
  LeagueList->OnItemData.Subscribe<&LeagueContainer::LeagueList_ItemData>(*this);
}

void LeagueContainer::LeagueList_ItemData(const ListEventData& cell) {
  cell.Cell->Get<LeagueListItem>()->SetupPrizeRank(ranks_.at(static_cast<size_t>(cell.ItemIndex)));
}

}  // namespace Game
