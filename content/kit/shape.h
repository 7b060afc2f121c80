#pragma once

#include <functional>
#include <optional>

#include "content/kit/skeleton.h"
#include "engine/base/random.h"
#include "engine/render/meshes/mesh_data.h"

namespace Game::Kit {

// Three measures; one number stands for all.
struct Extent : Vector3 {
  Extent(float all) : Vector3(all) {}
  Extent(float x, float y, float z) : Vector3(x, y, z) {}
  Extent(Vector3 all) : Vector3(all) {}
};

struct Placement {
  Vector3 Position{0, 0, 0};
  Vector3 Turn{0, 0, 0};
  Extent Scale = 1;
};

struct BoxForm {
  float Bevel = 0.03f;  // without one a box has 12 triangles, with one 44
  Vector3 Turn{0, 0, 0};
  float Taper = 1;  // the top's width against the bottom's
};

// One circle of a lathe's profile.
struct Ring {
  float Radius;
  float Height;
  Kit::Paint Paint;
  float Star = 0;  // every other corner is drawn in by that share, and up
};

struct LatheForm {
  int Sides = 7;
  float Jitter = 0;
  Vector3 Turn{0, 0, 0};
  Extent Scale = 1;
};

struct RodForm {
  std::optional<float> Tip{};  // the radius at its end, where that differs
  int Sides = 6;
  std::optional<Paint> Cut{};  // of both ends, as a log has them
};

struct BlobForm {
  float Jitter = 0.12f;
  bool IsFine = false;  // 80 triangles in place of 20
  Vector3 Turn{0, 0, 0};
  std::optional<Paint> Cover{};  // of what faces the sky: moss, snow
};

struct PlateForm {
  Vector2 Middle{0, 0};  // from where the whole outline can be seen
  float Thickness = 0.06f;
  std::optional<Paint> Edge{};
};

// Builds a mesh from a handful of solids, in metres and degrees. Its chance is the same every time.
//
//   shape.Rod({0, 0, 0}, {0, 1.2, 0}, 0.2, Palette::bark, {.Tip = 0.15});
//   shape.Around(5, [&] { shape.Blob({0, 1.5, 0.6}, shape.Random(0.5, 0.7), Palette::leaves); });
class Shape {
 public:
  using Drawing = std::function<void()>;

  explicit Shape(uint64_t seed = 7) : random_(seed) {}
  explicit Shape(const Skeleton& skeleton) : skeleton_(skeleton) { Grain = 0.01f; }

  float Grain = 0.025f;  // by so much a face may be lighter or darker than its neighbour

  void Box(Vector3 centre, Extent size, Paint paint, BoxForm form = {});
  void Lathe(Vector3 base, const std::vector<Ring>& profile, LatheForm form = {});  // around y; outside, going up
  void Rod(Vector3 from, Vector3 to, float radius, Paint paint, RodForm form = {});
  void Limb(const std::vector<Vector3>& points, float radius, Paint paint, RodForm form = {});  // a rod that bends
  void Blob(Vector3 centre, Extent radii, Shades shades, BlobForm form = {});
  void Hoop(Vector3 centre, float radius, float thickness, Paint paint, LatheForm form = {.Sides = 8});
  void Plate(std::vector<Vector2> outline, Paint paint, PlateForm form = {});  // in x and y, with a raised middle

  struct Corner {
    Vector3 Position;
    Kit::Paint Paint;
  };
  void Triangle(const Corner& a, const Corner& b, const Corner& c);  // clockwise, as seen from outside

  void At(const Placement& placement, const Drawing& draw);
  void Around(int count, const Drawing& draw);     // so many times, turned evenly about y
  void BothSides(const Drawing& draw);             // as it is and mirrored along x; right bones become left ones
  void On(std::string bone, const Drawing& draw);  // counted from that bone, and moving with it

  float Random(float least = 0, float most = 1) { return random_.Fraction(least, most); }
  Vector3 Scatter(Extent most);  // up to so far from zero along each axis

  Engine::MeshData Finish();

 private:
  void Within(const Engine::Matrix4& placement, const Drawing& draw);
  void AddFace(const Corner& a, const Corner& b, const Corner& c, float brightness);
  uint8_t NumberOfBone(const std::string& name);

  Engine::MeshData mesh_{.Submeshes = {{}}};
  Engine::Random random_{7};
  std::optional<Skeleton> skeleton_;
  Engine::Matrix4 placement_{1};
  bool isMirrored_ = false;
  uint8_t bone_ = 0;
};

}  // namespace Game::Kit
