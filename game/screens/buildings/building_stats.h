#pragma once

#include "game/ui/bars/progress_bar.h"

namespace Game {

class AnimatorManager;
class HomebaseItemData;
class HomebaseItemInstance;

// Bars that measure a building against its highest level. For an upgrade their numbers are the next level's. It is
// hidden while it has none to show.
class BuildingStats final : public Engine::Component {
 public:
  struct Bar {
    Engine::Ref<Engine::GameObject> Container;
    Engine::Ref<Engine::TextLabel> Label;
    Engine::Ref<ProgressBar> Gauge;
    Engine::Ref<Engine::Image> Delta;  // fills as far as the next level would; may be none
  };

  Bar repairBar;  // the highest level of items that it works on
  Bar hourlyBar, CapacityBar;
  Bar ProducedBar;  // what waits to be collected

  // With a manager it waits to be revealed by that.
  void Setup(const HomebaseItemInstance& building, AnimatorManager* animManager, bool isUpgrade);
  bool HasData() const { return hasData_; }

 private:
  struct Levels {
    const HomebaseItemData& Current;
    const HomebaseItemData* Next;  // when the bars are to show it
    const HomebaseItemData& Highest;
  };

  void OnCreated() override;
  void ShowItemLevel(const Levels& levels, const HomebaseItemData* next);
  void ShowProduction(const Levels& levels);
  void ShowProduced(const HomebaseItemInstance& building);
  void Show(const Bar& bar, std::string label, int amount, int nextAmount, int most);

  bool hasData_ = false;
};

}  // namespace Game
