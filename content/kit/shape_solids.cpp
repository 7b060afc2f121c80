/*
 * Builds solids from coloured triangles. Box, Lathe, Blob and Plate work out corners themselves,
 * while Rod and Hoop only make a profile of rings for Lathe, and Limb is a chain of rods. Shapes
 * are laid out round a local origin, and At or Within carries them to their place. Before that,
 * corners run counterclockwise as seen from outside, and a new face has to keep to this.
 */
#include "content/kit/shape.h"

namespace Game::Kit {
namespace {

using Face = std::array<Vector3, 3>;

// Where a box's side along an axis ends, at the corner that three signs name.
Vector3 BoxPoint(Vector3 size, const BoxForm& form, Vector3 signs, int side) {
  // Each axis stops short by the bevel, and only the chosen one gets it back: a size of 2 all
  // round with a bevel of 0.2 gives (1, 0.8, 0.8) for side 0.
  Vector3 point = size / 2.f - form.Bevel;
  point[side] += form.Bevel;
  point *= signs;
  // From 1 at the bottom to Taper at the top. It goes by the point's own height, so bevelled
  // corners stay on the slope of the sides.
  const float width = glm::mix(1.f, form.Taper, point.y / size.y + 0.5f);
  return point * Vector3(width, 1, width);
}

// The triangles come in no fixed winding, so the visitor has to turn them outward. A bevelled box
// has 44: 12 for the sides, 24 for the edges and 8 for the corners.
void ForEachBoxFace(Vector3 size, const BoxForm& form, const std::function<void(Face, bool isBevel)>& visit) {
  const auto quad = [&](Vector3 a, Vector3 b, Vector3 c, Vector3 d, bool isBevel) {
    visit({a, b, c}, isBevel);
    visit({a, c, d}, isBevel);
  };
  for (int axis = 0; axis < 3; ++axis) {
    const int next = (axis + 1) % 3;
    const auto point = [&](float along, float across, float third, int side) {
      Vector3 signs(third);
      signs[axis] = along;
      signs[next] = across;
      return BoxPoint(size, form, signs, side);
    };
    for (const float end : {-1.f, 1.f}) {
      quad(point(end, -1, -1, axis), point(end, 1, -1, axis), point(end, 1, 1, axis), point(end, -1, 1, axis), false);
      if (form.Bevel == 0) continue;
      for (const float rim : {-1.f, 1.f}) {
        // Joins the rim of this side to that of the next axis. Each axis is paired only with the
        // one after it, so every edge comes up once.
        quad(point(end, rim, -1, axis), point(end, rim, 1, axis), point(end, rim, 1, next), point(end, rim, -1, next),
             true);
        // All three axes meet in a corner, so the first axis alone covers all eight.
        if (axis > 0) continue;
        for (const float tip : {-1.f, 1.f}) {
          visit({point(end, rim, tip, 0), point(end, rim, tip, 1), point(end, rim, tip, 2)}, true);
        }
      }
    }
  }
}

struct Sphere {
  std::vector<Vector3> Points;
  std::vector<std::array<size_t, 3>> Faces;
};

Sphere Icosahedron() {
  // The squares of the two add up to 1, which puts all the points on the unit sphere.
  constexpr float far = 0.8507f, near = 0.5257f;
  return {{{-near, far, 0},
           {near, far, 0},
           {-near, -far, 0},
           {near, -far, 0},
           {0, -near, far},
           {0, near, far},
           {0, -near, -far},
           {0, near, -far},
           {far, 0, -near},
           {far, 0, near},
           {-far, 0, -near},
           {-far, 0, near}},
          {{0, 11, 5},  {0, 5, 1},  {0, 1, 7},  {0, 7, 10}, {0, 10, 11}, {1, 5, 9}, {5, 11, 4},
           {11, 10, 2}, {10, 7, 6}, {7, 1, 8},  {3, 9, 4},  {3, 4, 2},   {3, 2, 6}, {3, 6, 8},
           {3, 8, 9},   {4, 9, 5},  {2, 4, 11}, {6, 2, 10}, {8, 6, 7},   {9, 8, 1}}};
}

// Cuts each triangle into four and pushes the new points out to the sphere: 12 points and 20 faces
// become 42 and 80. The old points are copied first and so keep their numbers.
Sphere Refined(const Sphere& coarse) {
  Sphere fine{coarse.Points, {}};
  const auto between = [&](size_t a, size_t b) {
    const Vector3 point = glm::normalize(coarse.Points[a] + coarse.Points[b]);
    // Two faces share an edge and name its ends in either order, but the sum is the same, so an
    // exact comparison finds the first point. A second copy would get its own jitter in Blob and
    // tear the surface.
    const auto number = static_cast<size_t>(std::ranges::find(fine.Points, point) - fine.Points.begin());
    if (number == fine.Points.size()) fine.Points.push_back(point);
    return number;
  };
  for (const auto& [a, b, c] : coarse.Faces) {
    const size_t ab = between(a, b), bc = between(b, c), ca = between(c, a);
    fine.Faces.insert(fine.Faces.end(), {{a, ab, ca}, {b, bc, ab}, {c, ca, bc}, {ab, bc, ca}});
  }
  return fine;
}

std::vector<Ring> RodProfile(float length, float radius, Paint paint, const RodForm& form) {
  const float tip = form.Tip.value_or(radius);
  if (!form.Cut) return {{0, 0, paint}, {radius, 0, paint}, {tip, length, paint}, {0, length, paint}};
  const Paint cut = *form.Cut, heart = cut.Times(0.82f);
  // Two rings in the same place, one in each paint, keep the colours apart: the band between them
  // has no area. The rings of radius 0 close the ends.
  return {{0, 0, heart},
          {radius * 0.8f, 0, cut},
          {radius * 0.8f, 0, paint},
          {radius, 0.015f, paint},
          {tip, length - 0.015f, paint},
          {tip * 0.8f, length, paint},
          {tip * 0.8f, length, cut},
          {0, length, heart}};
}

bool RunsClockwise(const std::vector<Vector2>& outline) {
  float area = 0;
  Vector2 last = outline.back();
  for (const Vector2 point : outline) {
    // Adds up twice the signed area, beginning with the edge that closes the outline. (0, 0), (0,
    // 1), (1, 1) gives -1, which is clockwise.
    area += last.x * point.y - last.y * point.x;
    last = point;
  }
  return area < 0;
}

}  // namespace

void Shape::Box(Vector3 centre, Extent size, Paint paint, BoxForm form) {
  // Keeps at least a tenth of the shortest side flat: a board 0.2 thick gets a bevel of 0.09 at
  // most.
  form.Bevel = std::min(form.Bevel, 0.45f * std::min({size.x, size.y, size.z}));
  const auto shaded = [&](Vector3 point) { return Corner{point, paint.Times(0.95f + 0.1f * point.y / size.y)}; };
  At({centre, form.Turn}, [&] {
    ForEachBoxFace(size, form, [&](Face face, bool isBevel) {
      auto& [a, b, c] = face;
      // The box surrounds the origin here, so the sum of the corners points outward. Where the
      // normal runs against it, swapping two corners turns the face round.
      if (glm::dot(glm::cross(b - a, c - a), a + b + c) < 0) std::swap(b, c);
      AddFace(shaded(a), shaded(b), shaded(c), isBevel ? 1.06f : 1);
    });
  });
}

// Lays the corners out ring after ring, then joins each ring to the next. The profile has to climb
// on its outer side, or the faces look inward. Fewer than two rings draw nothing.
void Shape::Lathe(Vector3 base, const std::vector<Ring>& profile, LatheForm form) {
  std::vector<Corner> corners;
  for (const Ring& ring : profile) {
    for (int side = 0; side < form.Sides; ++side) {
      // The half step turns a flat side towards z instead of a corner: four sides have their
      // corners at 45, 135, 225 and 315 degrees.
      const float angle = glm::radians(360 * (static_cast<float>(side) + 0.5f) / static_cast<float>(form.Sides));
      const float star = side % 2 == 1 ? ring.Star : 0;
      const float radius = ring.Radius * (1 + Random(-form.Jitter, form.Jitter)) * (1 - star);
      // Every shift grows with the radius, so a ring of radius 0 stays one point and the end stays
      // closed.
      const float height = ring.Height + ring.Radius * (0.6f * Random(-form.Jitter, form.Jitter) + 0.55f * star);
      corners.push_back({{std::sin(angle) * radius, height, std::cos(angle) * radius}, ring.Paint});
    }
  }
  const auto sides = static_cast<size_t>(form.Sides);
  At({base, form.Turn, form.Scale}, [&] {
    for (size_t here = 0; here + sides < corners.size(); ++here) {
      // The next side of the same ring, wrapping round: with 6 sides, 10 leads to 11, and 11 back
      // to 6.
      const size_t beside = here - here % sides + (here + 1) % sides;
      Triangle(corners[here], corners[beside], corners[beside + sides]);
      Triangle(corners[here], corners[beside + sides], corners[here + sides]);
    }
  });
}

void Shape::Rod(Vector3 from, Vector3 to, float radius, Paint paint, RodForm form) {
  const Vector3 along = glm::normalize(to - from);
  // The cross product of parallel vectors is zero and has no direction, so a rod that runs nearly
  // along z is measured against another axis.
  const Vector3 across = glm::normalize(glm::cross(along, std::abs(along.z) < 0.9f ? Engine::forward : Engine::right));
  Within({{across, 0}, {along, 0}, {glm::cross(across, along), 0}, {from, 1}},
         [&] { Lathe({0, 0, 0}, RodProfile(glm::distance(from, to), radius, paint, form), {.Sides = form.Sides}); });
}

void Shape::Limb(const std::vector<Vector3>& points, float radius, Paint paint, RodForm form) {
  // Each rod ends with the radius that the next one starts with: three points from 0.2 to a tip of
  // 0.1 give 0.2 to 0.15, then 0.15 to 0.1.
  const float step = (form.Tip.value_or(radius) - radius) / static_cast<float>(points.size() - 1);
  for (size_t i = 1; i < points.size(); ++i, radius += step) {
    const Vector3 overlap = glm::normalize(points[i] - points[i - 1]) * (i > 1 ? radius * 0.35f : 0);  // hides the bend
    form.Tip = std::max(0.f, radius + step);
    Rod(points[i - 1] - overlap, points[i], radius, paint, form);
  }
}

void Shape::Blob(Vector3 centre, Extent radii, Shades shades, BlobForm form) {
  static const Sphere coarse = Icosahedron(), fine = Refined(coarse);
  const Sphere& sphere = form.IsFine ? fine : coarse;
  std::vector<Vector3> points = sphere.Points;
  // Moves the shared points, not the corners of single faces, so that neighbours stay joined.
  for (Vector3& point : points) point += Scatter(form.Jitter);
  At({centre, form.Turn, radii}, [&] {
    for (const auto& face : sphere.Faces) {
      const Vector3 a = points[face[0]], b = points[face[1]], c = points[face[2]];
      // Judged before At stretches and turns the sphere: the normal is within about 37 degrees of
      // upright.
      const bool isCovered = form.Cover && glm::normalize(glm::cross(b - a, c - a)).y > 0.8f;
      const auto shaded = [&](Vector3 point) {
        return Corner{point, isCovered ? *form.Cover : shades.At(point.y * 0.55f + 0.5f)};
      };
      Triangle(shaded(a), shaded(b), shaded(c));
    }
  });
}

void Shape::Hoop(Vector3 centre, float radius, float thickness, Paint paint, LatheForm form) {
  std::vector<Ring> profile;
  // Five points round the tube, and the first again to close it.
  for (const float degrees : {0.f, 72.f, 144.f, 216.f, 288.f, 0.f}) {
    const float angle = glm::radians(degrees);
    profile.push_back({radius + thickness * std::cos(angle), thickness * std::sin(angle), paint});
  }
  Lathe(centre, profile, form);
}

// Two mirrored halves meet along the outline at z 0. The flat part is a fan round Middle, so each
// edge of the outline must be in plain view from there.
void Shape::Plate(std::vector<Vector2> outline, Paint paint, PlateForm form) {
  if (RunsClockwise(outline)) std::ranges::reverse(outline);
  const Paint edge = form.Edge.value_or(paint.Times(0.85f));
  const auto raised = [&](Vector2 point) { return Vector3(glm::mix(form.Middle, point, 0.73f), form.Thickness / 2); };
  const auto drawFront = [&] {
    Vector2 last = outline.back();
    for (const Vector2 point : outline) {
      Triangle({{last, 0}, edge}, {{point, 0}, edge}, {raised(point), edge});
      Triangle({{last, 0}, edge}, {raised(point), edge}, {raised(last), edge});
      Triangle({raised(last), paint}, {raised(point), paint}, {raised(form.Middle), paint});
      last = point;
    }
  };
  drawFront();
  At({.Scale = {1, 1, -1}}, drawFront);
}

}  // namespace Game::Kit
