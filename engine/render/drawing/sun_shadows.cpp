/*
 * Draws a depth map of what the sun can't shine through and tells lit shaders how to read it. Draw
 * first finds the room of all that receives shadows, then fits cascades to the part of it in view,
 * lists the casters for each, draws the map and fills the block. Cascades and still casters of the
 * last picture are kept for comparison, since an unchanged set lets the map of still things be
 * used again. The order matters: each step reads members that the one before has set.
 */
#include "engine/render/drawing/sun_shadows.h"

#include <algorithm>

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/epsilon.hpp>

#include "engine/render/drawing/render_quality.h"

namespace Engine {

static constexpr float castersReach = 40;  // metres towards the sun from which things still throw shadows
static constexpr float metresInAdvance = 3;

// In whole metres, so that a figure's steps don't change it.
static std::optional<Box> RoomOfReceivers(std::span<const SeenRenderer> seen) {
  std::optional<Box> room;
  for (const auto& [renderer, bounds, changedAt] : seen) {
    const auto& materials = renderer->SharedMaterials();
    if (!renderer->ReceivesShadows || materials.empty() || !materials.front()) continue;
    if (materials.front()->Shader().Description().Passes.front().Library != ShaderLibrary::Lighting) continue;
    room = BoxAround(room.value_or(bounds), bounds);
  }
  if (!room) return std::nullopt;
  // The margin gives even flat ground at height 0 some thickness: its room reaches from -1 to 1.
  return Box{glm::floor(room->min - 0.01f), glm::ceil(room->max + 0.01f)};
}

ShaderVariant SunShadows::Draw(const Light* sun, const CameraView& view, std::span<const SeenRenderer> seen,
                               PropertyBlock& block) {
  const RenderQuality& quality = RenderQuality::Current();
  if (!sun || sun->Shadows == ShadowKind::None || sun->ShadowStrength <= 0 || quality.ShadowDistance <= 0) return {};
  const std::optional<Box> receiving = RoomOfReceivers(seen);
  if (!receiving) return {};
  lowestReceiver_ = receiving->min.y;

  const Quaternion worldToSun = glm::conjugate(sun->Object().Transform.Rotation());
  // Cascades are boxes in the sun's space and mean nothing once it has turned. Clearing them here,
  // before FitCascades swaps the lists, keeps old ones from being taken over.
  if (worldToSun != std::exchange(worldToSun_, worldToSun)) cascades_.clear();
  constexpr int sizeForAModel = 1024;
  mapSize_ = view.Stage ? sizeForAModel : quality.ShadowMapSize;
  FitCascades(view, *receiving);
  if (cascades_.empty()) return {};

  // This has to follow FitCascades, which may have halved mapSize_. A setting of 2048 with four
  // cascades gives squares of 1024 and a map of 4096 by 1024.
  map_ = RenderTexture::Temporary({mapSize_ * static_cast<int>(cascades_.size()), mapSize_}, TargetFormat::Shadow);
  ListCasters(*sun, view);
  DrawMap(view);
  TellShaders(block);
  map_.reset();  // the block holds it for as long as it is needed
  return {.ShadowTaps = static_cast<uint8_t>(sun->Shadows == ShadowKind::Soft ? 4 : 1),
          .ShadowCascades = static_cast<uint8_t>(cascades_.size())};
}

// 0 when the line of sight begins in the room or misses it.
static float DepthOfEntering(const CameraView& view, const Box& room) {
  // Cuts the line of sight with the room's two planes on each axis: it is inside from the last
  // entry to the first exit. An axis that the line hardly moves along is skipped, as dividing by
  // it would blow up.
  const Vector3 ahead = view.Forward();
  float enters = 0, leaves = view.Far;
  for (int axis = 0; axis < 3; ++axis) {
    if (std::abs(ahead[axis]) < 1e-4f) continue;
    const float toMin = (room.min[axis] - view.Position[axis]) / ahead[axis];
    const float toMax = (room.max[axis] - view.Position[axis]) / ahead[axis];
    enters = std::max(enters, std::min(toMin, toMax));
    leaves = std::min(leaves, std::max(toMin, toMax));
  }
  return enters <= leaves ? enters : 0;
}

void SunShadows::FitCascades(const CameraView& view, const Box& receiving) {
  const RenderQuality& quality = RenderQuality::Current();
  std::swap(cascades_, cascadesBefore_);
  cascades_.clear();
  std::vector<Vector3> corners;
  Frustum(view.WorldToClip()).AddSharedCorners(receiving, corners);
  if (corners.empty()) return;
  const auto depthOf = [&](Vector3 corner) { return view.DepthOf(corner); };
  const auto [nearest, farthest] = std::ranges::minmax(corners, {}, depthOf);
  // The range begins at the nearest visible corner of the room, and the shadow distance counts
  // from where the line of sight enters it. If that is at 10 metres and the distance is 40,
  // shadows end at 50 or at the farthest corner, whichever is nearer.
  const float from = std::max(depthOf(nearest), view.Near);
  const float to =
      std::min(depthOf(farthest), std::max(DepthOfEntering(view, receiving), from) + quality.ShadowDistance);
  if (to <= from) return;

  const int count = view.Stage ? 1 : std::clamp<int>(quality.ShadowCascades, 1, Shader::mostCascades);
  mapSize_ = count > 2 ? mapSize_ / 2 : mapSize_;
  CameraView slice = view;
  slice.Far = from;
  for (int number = 1; number <= count; ++number) {
    const float share = static_cast<float>(number) / static_cast<float>(count);
    // Near cascades are shorter, for finer shadows close by. From 0 to 40 metres, four of them end
    // at 6.25, 15, 26.25 and 40. Each begins where the one before ended, as the exchange hands on
    // the old far end.
    slice.Near = std::exchange(slice.Far, glm::mix(from, to, share * (share + 1) / 2));
    if (const std::optional<Box> cascade = CascadeFor(slice, receiving)) cascades_.push_back(*cascade);
  }
  // One range of depths serves all, so that a pixel's depth is reckoned once.
  for (Box& cascade : cascades_) {
    for (const Box& other : cascades_) {
      cascade.min.z = std::min(cascade.min.z, other.min.z);
      cascade.max.z = std::max(cascade.max.z, other.max.z);
    }
  }
}

static bool Contains(const Box& box, const Box& other) {
  return BoxAround(box, other) == box;
}

// Its size changes in steps and its place by whole texels, or the edges of shadows would crawl while the camera moves.
// It stays where it is for as long as that will do.
std::optional<Box> SunShadows::CascadeFor(CameraView slice, const Box& receiving) const {
  std::vector<Vector3> corners;
  Frustum(slice.WorldToClip()).AddSharedCorners(receiving, corners);
  if (corners.empty()) return std::nullopt;
  Box needed{worldToSun_ * corners.front(), worldToSun_ * corners.front()};
  for (const Vector3& corner : corners) needed = BoxAround(needed, {worldToSun_ * corner, worldToSun_ * corner});
  // Depth grows along the sun's rays, so moving the near side back takes in things between the sun
  // and what is seen.
  needed.min.z -= castersReach;

  constexpr float margin = 1.03f, stepsToDouble = 4;
  const Vector2 least = glm::max(Vector2(needed.Size()) * margin, 0.5f);
  // There are four sizes to each doubling: a least size of 10 is rounded up to 2 to the power of
  // 3.5, about 11.3.
  const Vector2 size = glm::exp2(glm::ceil(glm::log2(least) * stepsToDouble) / stepsToDouble);
  // An earlier cascade is kept only if it has the size wanted now, or one that was once large
  // would never shrink again.
  for (const Box& before : cascadesBefore_) {
    const bool hasThatSize = glm::all(glm::epsilonEqual(Vector2(before.Size()), size, 1e-3f));
    if (hasThatSize && Contains(before, needed)) return before;
  }
  const Vector2 texel = size / static_cast<float>(mapSize_);
  // Rounding down moves the box by less than a texel, about 0.1 percent of its size at 1024. The
  // margin leaves some 1.5 percent on each side, so what is needed stays inside.
  const Vector2 corner = glm::floor((Vector2(needed.Center()) - size / 2.0f) / texel) * texel;
  return Box{{corner, needed.min.z - metresInAdvance}, {corner + size, needed.max.z + metresInAdvance}};
}

Matrix4 SunShadows::WorldToClip(const Box& cascade) const {
  const auto [low, high] = cascade;
  return glm::orthoLH_NO(low.x, high.x, low.y, high.y, low.z, high.z) * glm::mat4_cast(worldToSun_);
}

// The sun's square is much larger than the picture: half of what stands in it shades nothing that is seen.
static Box RoomOfShadow(const Box& caster, Vector3 rays, float lowest) {
  // This is how far the rays run from the caster's top down to the lowest receiver: from 5 metres
  // above it, with rays.y at -0.5, that is 10. When the sun is almost level or below the horizon,
  // a fixed 400 metres stands in.
  const float length = rays.y < -0.05f ? std::max(caster.max.y - lowest, 0.0f) / -rays.y : 10 * castersReach;
  const Box room = BoxAround(caster, {caster.min + rays * length, caster.max + rays * length});
  return {{room.min.x, std::max(room.min.y, std::min(lowest, caster.min.y)), room.min.z}, room.max};
}

static Box GrownBy(float metres, const Box& box) {
  return {box.min - metres, box.max + metres};
}

void SunShadows::ListCasters(const Light& sun, const CameraView& view) {
  constexpr int64_t roundsUntilStill = 30;
  // The last picture's still casters are kept for DrawMap to compare with. A caster is listed once
  // for each cascade that it touches.
  std::swap(still_, stillBefore_);
  still_.clear();
  moving_.clear();
  const Frustum sight(view.WorldToClip());
  const Vector3 rays = sun.Object().Transform.Forward();
  for (size_t cascade = 0; cascade < cascades_.size(); ++cascade) {
    RendererGrid::Get().Find(view, Frustum(WorldToClip(cascades_[cascade])), found_);
    for (const auto& [renderer, bounds, changedAt] : found_) {
      const uint32_t submeshes = DrawList::SubmeshesWithShadow(*renderer);
      if (submeshes == 0 || !(sun.CullingMask & LayerBit(renderer->Object().Layer()))) continue;
      const Box room = RoomOfShadow(bounds, rays, lowestReceiver_);
      // A renderer counts as still once 30 rounds of the grid have passed since its last change.
      const bool isStill = RendererGrid::Get().Round() - changedAt >= roundsUntilStill;
      (isStill ? still_ : moving_)
          .push_back({cascade, renderer, changedAt, submeshes, sight.Touches(GrownBy(metresInAdvance, room)),
                      sight.Touches(room)});
    }
  }
}

// Only what is the same for the second time is worth a map of its own.
void SunShadows::DrawMap(const CameraView& view) {
  // The cascades have to match too, since the kept map was drawn with their projections.
  const bool isSame = cascades_ == cascadesBefore_ && std::ranges::equal(still_, stillBefore_, &Caster::IsSameAs);
  if (!mapOfStill_ || mapOfStill_->Size() != map_->Size()) {
    mapOfStill_ = std::make_shared<RenderTexture>(map_->Size(), TargetFormat::Shadow);
  }
  isMapOfStillGood_ = isMapOfStillGood_ && isSame && mapOfStill_->HasPicture();
  if (isMapOfStillGood_) {
    // It keeps what it was drawn with, and has to have all that is seen by now.
    for (size_t i = 0; i < still_.size(); ++i) {
      still_[i].IsSoonSeen = stillBefore_[i].IsSoonSeen;
      isMapOfStillGood_ &= still_[i].IsSoonSeen || !still_[i].IsSeen;
    }
  } else if (isSame) {
    mapOfStill_->Activate();
    RenderTexture::ClearActive(std::nullopt, true);
    // Casters whose shadows are about to come into view are drawn as well, so that a small move of
    // the camera doesn't spoil the map.
    DrawShadows(still_, &Caster::IsSoonSeen, view);
    isMapOfStillGood_ = true;
  }

  map_->Activate();
  if (isMapOfStillGood_) {
    mapOfStill_->CopyDepthTo(*map_);
  } else {
    RenderTexture::ClearActive(std::nullopt, true);
    DrawShadows(still_, &Caster::IsSeen, view);
  }
  // Moving things are added to the picture's own map only; in the kept one they would leave their
  // shadows behind.
  DrawShadows(moving_, &Caster::IsSeen, view);
}

// The cascades lie side by side on the map.
void SunShadows::DrawShadows(std::span<const Caster> casters, bool Caster::* which, const CameraView& view) {
  const auto count = static_cast<float>(cascades_.size());
  for (size_t number = 0; number < cascades_.size(); ++number) {
    list_.Clear();
    for (const Caster& caster : casters) {
      if (caster.Cascade == number && caster.*which) list_.AddShadowOf(*caster.Renderer, view);
    }
    // Shrinks the clip space to one square's width and moves it there. With two cascades the scale
    // is 0.5 and the centres lie at -0.5 and 0.5.
    Matrix4 ontoItsSquare(1);
    ontoItsSquare[0].x = 1 / count;
    ontoItsSquare[3].x = static_cast<float>(2 * number + 1) / count - 1;
    block_.SetMatrix("worldToClip", ontoItsSquare * WorldToClip(cascades_[number]));
    // The clip area keeps casters that reach over the edge of their cascade out of the
    // neighbouring square.
    list_.Draw(block_, PixelArea{static_cast<int>(number) * mapSize_, 0, mapSize_, mapSize_});
  }
}

void SunShadows::TellShaders(PropertyBlock& block) const {
  std::array<Vector4, Shader::mostCascades> scalesAndOffsets{};
  float texelMetres = 0;
  for (size_t number = 0; number < cascades_.size(); ++number) {
    const Vector2 size = cascades_[number].Size();
    // Takes a place in the sun's space to 0 to 1 within the cascade. One from 10 to 30 gets a
    // scale of 0.05 and an offset of -0.5, so 20 becomes 0.5.
    scalesAndOffsets[number] = {1.0f / size, -Vector2(cascades_[number].min) / size};
    texelMetres = std::max({texelMetres, size.x / static_cast<float>(mapSize_), size.y / static_cast<float>(mapSize_)});
  }
  // A surface is looked up a little above itself and a little nearer to the sun, or it would shade itself in stripes.
  const float offset = 2.5f * texelMetres, bias = 2 * texelMetres + 0.004f;
  // The first cascade can speak for all, because FitCascades gave them the same range of depths.
  const Box& first = cascades_.front();
  Matrix4 sunToShadow(1);
  sunToShadow[2].z = 1 / first.Size().z;
  sunToShadow[3].z = -(first.min.z + bias) / first.Size().z;

  block.SetTexture("shadowMap", map_);
  block.SetVector("shadowTexel", Vector3(1.0f / map_->Size().AsVector(), 0));
  block.SetVectors("shadowCascades", std::span(scalesAndOffsets).first(cascades_.size()));
  block.SetMatrix("worldToShadow", sunToShadow * glm::mat4_cast(worldToSun_));
  block.SetFloat("shadowOffset", offset);
}

}  // namespace Engine
