#pragma once

#include <memory>

#include "engine/ui/text/text_label.h"

namespace Game {

class ActionButton;
class MapRegionInstance;

// Names the region in the middle of the map. Its button selects that.
class RegionInfo final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> label;  // has a canvas group
  Engine::Ref<ActionButton> InfoButton;

  void Setup(std::shared_ptr<MapRegionInstance> instance);
  void infoButton_OnClick();

 private:
  void OnCreated() override;

  Engine::Vector2 initLabelPos_{0, 0};
  std::shared_ptr<MapRegionInstance> mapRegionInstance_;
};

}  // namespace Game
