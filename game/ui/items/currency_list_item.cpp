/*
 * Shows what the player owns of a resource against its cost, and picks the arrow for a cell's
 * place in its row. SetCurrent and SetCost each store their number and compare both again, so they
 * can come in either order.
 */
#include "game/ui/items/currency_list_item.h"

#include "engine/base/numbers.h"
#include "game/data/records/items/resource_data.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void CurrencyListItem::OnCreated() {
  // Stays hidden until SetLevel, as many resources may have no level to show.
  ShowPart(levelContainer, false);
}

void CurrencyListItem::SetResourceData(Game::ResourceData* resource) {
  resourceData_ = resource;
  SetupRarity(/*showRarity=*/true, resource ? resource->Rarity() : Rarity::None);
}

void CurrencyListItem::SetupRarity(bool showRarity, Rarity rarity) {
  // None and Common get the default border, and so does a null resource. Without showRarity the
  // outline keeps its last colour.
  if (showRarity) TintPart(RarityOutline, rarity > Rarity::Common ? FrameColorOf(rarity) : BorderDefaultColor);
}

void CurrencyListItem::SetImgPath(std::string address) {
  imgPath_ = std::move(address);
  ImageUtil::Show(ResourceIcon, imgPath_);
}

void CurrencyListItem::SetCurrent(int current) {
  current_ = current;
  WritePart(quantityText, Engine::ToText(current));
  ShowAvailability();
}

void CurrencyListItem::SetCost(int cost) {
  cost_ = cost;
  WritePart(costText, Engine::ToText(cost));
  ShowAvailability();
}

void CurrencyListItem::SetLevel(int level) {
  level_ = level;
  if (!levelTxt || !levelContainer) return;
  levelTxt->SetText(Engine::ToText(level));
  levelContainer->SetActive(true);
}

void CurrencyListItem::SetShowCost(bool shown) {
  showCost_ = shown;
  ShowPart(costContainer, shown);
}

void CurrencyListItem::SetShowCurrentOnly(bool only) {
  showCurrentOnly_ = only;
  ShowPart(Divider, !only);
  ShowPart(quantityText, !only);
}

void CurrencyListItem::HideCostRelatedIcon() {
  ShowPart(notEnoughResourceBg, false);
  ShowPart(CanAffordIcon, false);
}

void CurrencyListItem::ShowAvailability() {
  // Owning exactly the cost is enough: 5 of 5 is regular, 4 of 5 is lacking. If the cost comes
  // first, the cell shows a lack until the amount follows.
  const bool isLacking = current_ < cost_;
  const Engine::Color color = isLacking ? quantityTxt_NotEnoughColor : quantityTxt_RegularColor;
  TintPart(CurrentArrow, color);
  for (const auto& label : {Divider, quantityText, costText}) TintPart(label, color);
  ShowPart(notEnoughResourceBg, isLacking);
  ShowPart(CanAffordIcon, !isLacking);
}

void CurrencyListItemContainer::SetArrow(int index, int count) {
  // ArrowList must keep the order of the enum in GetArrowImage.
  CurrentArrow = ArrowList[GetArrowImage(index, count)];
  for (const Engine::Ref<Engine::Image>& arrow : ArrowList) arrow->SetEnabled(arrow == CurrentArrow);
}

size_t CurrencyListItemContainer::GetArrowImage(int index, int count) {
  enum : size_t { Inner, Middle, FarLeft, FarRight };
  if (count < 1 || count > 5) return Inner;
  // Only odd counts have a middle. Of five, index 2 gives 2 * 2 + 1 = 5 and is Middle, 0 is
  // FarLeft, 4 is FarRight, and 1 and 3 are Inner. Of four, 1 and 2 are Inner. Of three, the outer
  // two are Inner as well.
  if (2 * index + 1 == count) return Middle;
  if (count >= 4 && index == 0) return FarLeft;
  if (count >= 4 && index == count - 1) return FarRight;
  return Inner;
}

}  // namespace Game
