/*
 * Makes the flat meshes that marks, waves, slashes and flashes are drawn with. They lie in the xy
 * plane around the origin, with the main outline at radius 1, so that a particle's size is the
 * radius it covers. AddBand does the geometry: it joins an inner and an outer rim along a sweep,
 * and the colours at the rims blend across the band. The assets stack such bands in one mesh, and
 * the functions at the end hand them out.
 */
#include "content/weapons/flat_shapes.h"

#include <functional>

#include "engine/assets/catalogue.h"
#include "engine/base/colors.h"

namespace Game::Armoury {
namespace {

using Engine::Rgb;

// One edge of a band at one angle: how far from the middle, and in which colour.
struct Rim {
  float Radius;
  Engine::Color Color;
};
struct Sweep {
  float From = 0, To = 360;  // degrees from y towards x
  uint32_t Steps = 48;
};
using RimAlong = std::function<Rim(float share)>;

// Adds to what the mesh holds already, so bands can be stacked; later ones come later in the index
// list. The sweep needs at least one step, since the share is divided by it.
void AddBand(Engine::MeshData& mesh, const RimAlong& inner, const RimAlong& outer, Sweep sweep = {}) {
  mesh.Submeshes.resize(1);
  const auto first = static_cast<uint32_t>(mesh.Positions.size());
  for (uint32_t step = 0; step <= sweep.Steps; ++step) {
    const float share = static_cast<float>(step) / static_cast<float>(sweep.Steps);
    const float angle = glm::radians(glm::mix(sweep.From, sweep.To, share));
    for (const Rim& rim : {inner(share), outer(share)}) {
      // Sine for x and cosine for y: 0 degrees points along y, and 90 along x.
      mesh.Positions.push_back(Engine::Vector3(std::sin(angle), std::cos(angle), 0) * rim.Radius);
      mesh.Colors.push_back(rim.Color);
    }
    // The last pair of corners only closes the strip. A full circle of 48 steps has 49 pairs, the
    // last lying on the first.
    if (step == sweep.Steps) break;
    // Inner corners have even places and outer ones odd. In the first band, step 1 gives the
    // triangles 2, 3, 5 and 2, 5, 4.
    for (const uint32_t corner : {0, 1, 3, 0, 3, 2}) mesh.Submeshes[0].push_back(first + 2 * step + corner);
  }
}

std::shared_ptr<Engine::Mesh> Rings(std::initializer_list<std::pair<Rim, Rim>> bands) {
  Engine::MeshData mesh;
  for (const auto& band : bands) AddBand(mesh, [&](float) { return band.first; }, [&](float) { return band.second; });
  return std::make_shared<Engine::Mesh>(std::move(mesh));
}

// Not everybody tells red ground from green.
constexpr Engine::Color whiteRim{1, 1, 1, 0.95f};

const Engine::Asset<Engine::Mesh> dangerDisc("Meshes/DangerDisc", [] {
  // The white rim starts at 0.94, inside the red that ends at 0.96, so no gap shows between them.
  // The outermost band is a glow that fades out beyond the radius.
  return Rings({{{0, Rgb(0xFF1838, 0.36f)}, {0.96f, Rgb(0xFF1838, 0.62f)}},
                {{0.94f, whiteRim}, {1, whiteRim}},
                {{1, Rgb(0xFF3020, 0.4f)}, {1.14f, Rgb(0xFF3020, 0)}}});
});

const Engine::Asset<Engine::Mesh> dangerFill("Meshes/DangerFill", [] {
  // The bright edge ends at 0.965, so that a full fill still leaves some of the white rim to be
  // seen.
  return Rings({{{0, Rgb(0xFF3830, 0.35f)}, {0.94f, Rgb(0xFF5040, 0.55f)}},
                {{0.93f, Rgb(0xFFB090, 0.8f)}, {0.965f, Rgb(0xFFB090, 0.8f)}}});
});

const Engine::Asset<Engine::Mesh> dangerWedge("Meshes/DangerWedge", [] {
  Engine::MeshData mesh;
  const Sweep sweep{-42, 42, 10};
  const auto rim = [](float radius, Engine::Color color) { return [=](float) { return Rim{radius, color}; }; };
  AddBand(mesh, rim(0.2f, Rgb(0xFF1838, 0.05f)), rim(0.95f, Rgb(0xFF1838, 0.5f)), sweep);
  AddBand(mesh, rim(0.94f, whiteRim), rim(1, whiteRim), sweep);
  // Two narrow bands of 2 degrees mark the sides of the 84 degree wedge, fading in from the middle
  // outwards.
  for (const Sweep side : {Sweep{-42, -40, 1}, Sweep{40, 42, 1}}) {
    AddBand(mesh, rim(0.3f, Engine::WithAlpha(whiteRim, 0)), rim(0.95f, whiteRim), side);
  }
  return std::make_shared<Engine::Mesh>(std::move(mesh));
});

const Engine::Asset<Engine::Mesh> wave("Meshes/Wave", [] {
  return Rings(
      {{{0.6f, Rgb(0xFFFFFF, 0)}, {0.95f, Rgb(0xFFFFFF, 0.7f)}}, {{0.95f, Rgb(0xFFFFFF)}, {1, Rgb(0xFFFFFF)}}});
});

const Engine::Asset<Engine::Mesh> crescent("Meshes/Crescent", [] {
  Engine::MeshData mesh;
  const Sweep sweep{-55, 65, 16};
  const auto edge = [](float radius) {
    // The opacity falls slowly at first and then fast: 0.75 halfway, 0 at the end.
    return [=](float share) { return Rim{radius, Rgb(0xFFFFFF, 1 - share * share)}; };
  };
  // The inner rim moves out from 0.55 to 0.9, so the crescent thins from 0.41 to 0.06 along its
  // sweep.
  AddBand(mesh, [](float share) { return Rim{0.55f + 0.35f * share, Rgb(0xFFFFFF, 0)}; }, edge(0.96f), sweep);
  AddBand(mesh, edge(0.96f), edge(1), sweep);
  return std::make_shared<Engine::Mesh>(std::move(mesh));
});

const Engine::Asset<Engine::Mesh> star("Meshes/Star", [] {
  constexpr float radii[] = {1, 0.25f, 0.6f, 0.25f};
  constexpr uint32_t corners = 20;
  Engine::MeshData mesh;
  AddBand(
      mesh, [](float) { return Rim{0, Rgb(0xFFFFFF)}; },
      [&](float share) {
        // Four radii over 20 corners make five long points with five short ones between. Rounding
        // guards against a share that lands just below a whole corner. The last step, 20, gives
        // the radius of step 0 again, so the outline closes; the number of corners has to stay a
        // multiple of 4.
        const float radius = radii[std::lround(share * corners) % 4];
        return Rim{radius, Engine::Mix(Rgb(0xFFFFFF), Rgb(0xFFD870), radius)};
      },
      {.Steps = corners});
  return std::make_shared<Engine::Mesh>(std::move(mesh));
});

}  // namespace

std::shared_ptr<Engine::Mesh> DangerDisc() {
  return dangerDisc.Get();
}
std::shared_ptr<Engine::Mesh> DangerFill() {
  return dangerFill.Get();
}
std::shared_ptr<Engine::Mesh> DangerWedge() {
  return dangerWedge.Get();
}
std::shared_ptr<Engine::Mesh> Wave() {
  return wave.Get();
}
std::shared_ptr<Engine::Mesh> Crescent() {
  return crescent.Get();
}
std::shared_ptr<Engine::Mesh> Star() {
  return star.Get();
}

}  // namespace Game::Armoury
