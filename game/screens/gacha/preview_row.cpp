/*
 * Sizes, scrolls and titles the rows that the previews share. Fill asks a list for cells, and the
 * cell handlers get their slot, marked as displayed, through ShownSlot.
 */
#include "game/screens/gacha/preview_row.h"

#include "game/core/localization/localization_manager.h"
#include "game/ui/items/slots.h"

namespace Game {

void PreviewRow::Fill(size_t count, int displayedItems) const {
  Container->SetActive(count > 0);
  List->SetTotalCount(static_cast<int>(count));
  ScrollRect->SetEnabled(List->TotalCount() > displayedItems);
  // Only x goes back to 0, which returns the row to its start and keeps its height.
  ScrollRect->Content().SetAnchoredPosition({0, ScrollRect->Content().AnchoredPosition().y});
}

DisplaySlot& PreviewRow::ShownSlot(const ListEventData& cell) {
  auto& slot = *Engine::Ref(cell.Cell->Get<DisplaySlot>());
  slot.SetItemIsDisplayed(true);
  return slot;
}

void PreviewRows::WriteTitles() const {
  Guaranteed.TitleTxt->SetText(LocalizationManager::Localize("UI_Store_Guaranteed"));
  Potential.TitleTxt->SetText(LocalizationManager::Localize("UI_Store_Potential"));
}

}  // namespace Game
