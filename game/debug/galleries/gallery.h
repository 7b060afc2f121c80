#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/async/task.h"
#include "engine/base/event.h"
#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/data/enumerations/biome_type.h"

namespace Game {

// Lays pieces of levels out side by side once its own level is ready: in columns that run south, from east to west.
// When there is no room left, the rest stands on the last place.
class Gallery : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> StartPosition;
  float lenght = 400, width = 400;
  float maximumSize = 30;  // three quarters of it lie between two columns, beside the gap
  float distanceBetween = 10;
  bool showForest = true, showTundra = true, showDesert = false, showSwamp = false;

  Engine::Event<Engine::GameObject&, BiomeType> PiecePlaced;
  Engine::Event<> LaidOut;

 protected:
  struct Exhibit {
    std::string ID, Address, Size;
    BiomeType Biome = BiomeType::Forest;
  };

  std::vector<BiomeType> ShownBiomes() const;
  Engine::Task<> LayOut(std::vector<Exhibit> exhibits);

  virtual void Init() = 0;  // its level is ready
  virtual float RoomFor(int longerSide) const { return static_cast<float>(longerSide); }
  virtual float StartOfColumn(float room) const { return -room; }
  virtual void Decorate(Engine::GameObject& /*piece*/, const Exhibit&) const {}

 private:
  void OnStarted() override;

  Engine::Task<> Place(Exhibit exhibit);
  void Advance(float room);

  Engine::Vector3 lastPosition_{0};
};

}  // namespace Game
