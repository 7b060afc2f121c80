/*
 * Loads exhibits one by one and stands them in columns on the ground. A derived gallery starts
 * from Init, gathers its exhibits and passes them to LayOut, which places each at lastPosition_
 * after Advance has moved it on. PiecePlaced is raised for each piece that stands, LaidOut once at
 * the end.
 */
#include "game/debug/galleries/gallery.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/scene/scene.h"
#include "game/levels/game_manager.h"
#include "game/loading/asset_loader.h"

namespace Game {

void Gallery::OnStarted() {
  if (!FindActionLevel()) return;
  // The gallery may be gone by the time the level is ready, hence the reference that is checked.
  ActionLevel().RegisterForGameReadyEvent([gallery = Engine::Ref(this)] {
    if (gallery) gallery->Init();
  });
}

std::vector<BiomeType> Gallery::ShownBiomes() const {
  std::vector<BiomeType> biomes;
  if (showForest) biomes.push_back(BiomeType::Forest);
  if (showTundra) biomes.push_back(BiomeType::Tundra);
  if (showDesert) biomes.push_back(BiomeType::Desert);
  if (showSwamp) biomes.push_back(BiomeType::Swamp);
  return biomes;
}

Engine::Task<> Gallery::LayOut(std::vector<Exhibit> exhibits) {
  lastPosition_ = StartPosition ? StartPosition->Transform.Position() : Engine::Vector3(0);
  lastPosition_.y = 0;
  // Each piece is awaited before the next, since they share lastPosition_ and must keep their
  // order.
  for (const Exhibit& exhibit : exhibits) co_await Place(exhibit);
  LaidOut.Raise();
}

// Of "25x10"; none for what isn't written so.
static std::optional<int> LongerSideOf(std::string_view size) {
  const std::vector<std::string_view> sides = Engine::Split(size, 'x');
  const auto first = Engine::Parse<int>(sides.front()), second = Engine::Parse<int>(sides.back());
  // A lone "25" is its own first and last part, so the count of parts must be checked too.
  return sides.size() == 2 && first && second ? std::max(first, second) : std::nullopt;
}

Engine::Task<> Gallery::Place(Exhibit exhibit) {
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(exhibit.Address);
  if (!found) co_return;
  const std::optional<int> side = LongerSideOf(exhibit.Size);
  if (!side) co_return Engine::Log::Warning("The gallery skips {0}, whose size is \"{1}\"", exhibit.ID, exhibit.Size);

  // Only now is room taken, so skipped exhibits leave no gap.
  Advance(RoomFor(*side));
  Engine::GameObject& piece = Engine::Instantiate(*found, lastPosition_, Engine::noRotation, &Object());
  piece.Name = exhibit.ID;
  Decorate(piece, exhibit);
  PiecePlaced.Raise(piece, exhibit.Biome);
}

void Gallery::Advance(float room) {
  // With the default sizes and a room of 20, z runs -20, -50, -80 and so on to -380. There 30 +
  // 380 + 10 isn't below 400, so x moves by 10 + 22.5 = 32.5 and z starts again at -20.
  const auto fits = [&](float cursor, float limit) { return 1.5f * room + std::abs(cursor) + distanceBetween < limit; };
  if (fits(lastPosition_.z, lenght)) {
    lastPosition_.z -= lastPosition_.z == 0 ? room : distanceBetween + room;
  } else if (fits(lastPosition_.x, width)) {
    lastPosition_.z = StartOfColumn(room);
    lastPosition_.x -= distanceBetween + 0.75f * maximumSize;
  }
}

}  // namespace Game
