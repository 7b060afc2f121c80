#pragma once

#include <array>
#include <cmath>
#include <span>
#include <unordered_map>
#include <vector>

#include "content/kit/scenery/climate.h"
#include "engine/base/box.h"
#include "engine/scene/game_object.h"

namespace Game::Kit {

// A rectangle of the ground. Points on the ground are the world's x and z.
struct Plot {
  Vector2 Least, Most;
};

// The land of a place. First say where its paths and ponds are, then put things on it, and build it last.
class Ground {
 public:
  static constexpr float waterLevel = -0.19f;

  // It is level and bright where people play; around that it darkens and rises a little.
  Ground(const Kit::Climate& climate, Plot whole, Plot played, uint32_t seed = 0);

  void AddPath(const std::vector<Vector2>& points, float width = 1.7f);
  void AddYard(Vector2 middle, float radius);  // trodden like a path
  void AddPond(Vector2 from, Vector2 to, float radius);
  void Darken(Vector2 middle, float radius, float strength = 0.6f);  // where something stands
  void Cover(Vector2 from, Vector2 to, float radius, Paint paint);   // with mud or sawdust; nothing grows there
  void Crust(Vector2 from, Vector2 to, float radius, Paint paint);   // the same with a sharp edge: snow, ice, salt
  void AddMarksOf(const Ground& other, Vector2 offset);              // all of the above
  // Pebbles along the paths, reeds and lilies at the ponds, and that model in the shade and around the place to play.
  void Strew(std::string_view undergrowth) { undergrowth_ = undergrowth; }
  void Mow(Plot plot) { mown_ = plot; }  // its grass is left to the caller

  const Kit::Climate& Climate() const { return climate_; }
  Plot Whole() const { return whole_; }
  const std::string& Undergrowth() const { return undergrowth_; }  // empty when nothing is strewn
  // In metres, below 0 within; they tell nothing beyond a few.
  float DistanceToPath(Vector2 point) const;
  float DistanceToWater(Vector2 point) const;
  float DistanceToCrust(Vector2 point) const;
  float DistanceToPlay(Vector2 point) const;
  bool IsMown(Vector2 point) const { return mown_ && point == glm::clamp(point, mown_->Least, mown_->Most); }
  float CoverAt(Vector2 point) const;                     // from 0 to 1
  float ShadeAt(Vector2 point) const;                     // from 0 to 1
  float Variation(Vector2 point, float frequency) const;  // this place's own noise
  Vector3 PointAt(Vector2 point) const;
  Paint TurfAt(Vector2 point) const;
  Paint PathAt(Vector2 point) const;
  Paint CrustAt(Vector2 point) const;

  // Adds land, water, grass and flowers, in tiles. Those that are seen share their draw calls. It has no collider.
  void Build(Engine::GameObject& parent) const;
  // The same row by row, from west to east. Each row has draw calls of its own.
  std::vector<int> Rows() const;
  Engine::Box RoomOfRow(int row) const;
  void BuildRow(Engine::GameObject& parent, int row) const;

 private:
  enum class Kind { Path, Pond, Shade, Cover, Crust };
  static constexpr size_t kinds = 5;
  // All that lies within a radius of a line.
  struct Mark {
    Kind kind;
    Vector2 from, to;
    float radius;
    float strength = 1;
    Paint paint = 0u;

    float DistanceTo(Vector2 point) const;
  };

  // The latest answer to one question: much is asked several times about a point before the next one has its turn.
  struct Answer {
    Vector2 Point{NAN};
    float Value = 0;
  };
  template <class Reckon>
  static float Once(Answer& latest, Vector2 point, Reckon reckon) {
    if (latest.Point != point) latest = {point, reckon()};
    return latest.Value;
  }

  void BuildRows(Engine::GameObject& tiles, std::span<const int> rows) const;
  void Add(const Mark& mark);
  const std::vector<Mark>& MarksNear(Kind kind, Vector2 point) const;
  float DistanceTo(Kind kind, Vector2 point) const;
  float ShareOfCover(const Mark& cover, Vector2 point) const;
  Paint Weathered(Paint paint, Vector2 point) const;
  Paint Shaded(Paint paint, Vector2 point) const;

  Kit::Climate climate_;
  Plot whole_, played_;
  std::optional<Plot> mown_;
  Vector2 noiseOffset_;
  std::string undergrowth_;
  std::vector<Mark> marks_;
  std::unordered_map<int64_t, std::array<std::vector<Mark>, kinds>> marksByCell_;
  mutable Answer toPath_, toWater_, toCrust_, shade_;
};

}  // namespace Game::Kit
