#pragma once

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/lists/list_base.h"

namespace Game {

class DisplaySlot;

// A titled row of display slots: what is certain to be in a pack, or what may be.
struct PreviewRow {
  static constexpr int usualLength = 6;

  Engine::Ref<Engine::TextLabel> TitleTxt;
  Engine::Ref<Engine::GameObject> Container;
  Engine::Ref<Engine::ScrollView> ScrollRect;
  Engine::Ref<ListBase> List;

  // Asks for so many cells, from the row's start. It is hidden without any, and scrolls with more than fit.
  void Fill(size_t count, int displayedItems = usualLength) const;
  static DisplaySlot& ShownSlot(const ListEventData& cell);
};

// The two rows of a preview.
struct PreviewRows {
  PreviewRow Guaranteed, Potential;

  void WriteTitles() const;
};

}  // namespace Game
