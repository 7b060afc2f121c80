// "Marker<kind>" and "Marker<encounter>": a landmark on a round foot, like the piece of a board game, one unit across.

#include "content/buildings/parts/parts.h"
#include "content/globe/look/sights.h"
#include "content/kit/model.h"
#include "engine/assets/catalogue.h"

namespace Game::Globe {
namespace {

using Kit::Paint;
using Kit::Shape;

constexpr float footHeight = 0.1f, landmarkScale = 0.27f;
constexpr Paint plainRim = 0xFBF1DC, dangerRim = 0xE83840, bossRim = 0xB070F0, homeRim = 0xFFC24A;

// The foot's profile runs from its outer bottom edge up and in to the middle. Radius 0.5 at
// footHeight stands there twice, first in the rim's colour and then in turf, so that the two meet
// in a sharp ring without blending.
Engine::MeshData MarkerOf(const Country& country, std::string_view landmark, Paint rim) {
  Shape foot;
  const Kit::Shades turf = country.Climate.Turf;
  foot.Lathe({0, 0, 0},
             {{0.58, -0.04, rim.Times(0.55)},
              {0.58, 0.08, rim.Times(0.85)},
              {0.55, 0.115, rim},
              {0.5, footHeight, rim},
              {0.5, footHeight, turf.At(0.7)},
              {0, footHeight, turf.Dark}},
             {.Sides = 16});
  Engine::MeshData marker = foot.Finish();
  Engine::Matrix4 placement =
      glm::scale(glm::translate(Engine::Matrix4(1), {0, footHeight, 0.05}), Engine::Vector3(landmarkScale));
  // Column 1 is where the y axis goes, so this shears and does not turn: a point one unit up in
  // the landmark shifts by -0.0675 in z and keeps its height of 0.1 + 0.27 = 0.37.
  placement[1].z = -0.25f * landmarkScale;  // it leans back, so that a camera above sees more than roofs
  marker.Append(Kit::MeshOf("Landmark" + std::string(landmark))->Data(), placement);
  return marker;
}

// The landmark decides, not the encounter, so "NightRaid" and "BaseDefense" both get the red rim
// through "Raid".
Paint RimFor(std::string_view landmark) {
  if (landmark == "Toll" || landmark == "Raid") return dangerRim;
  return landmark == "Hollow" ? bossRim : landmark == "Home" ? homeRim : plainRim;
}

constexpr Sight kindsOfMarkers[] = {{"Forest", "Grove", forestCountry},     {"Tundra", "Quarry", tundraCountry},
                                    {"Swamp", "Hamlet", swampCountry},      {"Desert", "Town", desertCountry},
                                    {"Outpost", "Toll", tundraCountry},     {"Boss", "Hollow", forestCountry},
                                    {"BaseDefense", "Raid", forestCountry}, {"Homebase", "Home", forestCountry}};

// The kinds are searched first and would win over a sight of the same name. "TollBridge" is found
// only among the sights and gives the toll landmark on tundra turf with a red rim. A name in
// neither list yields a null mesh.
const Engine::AssetFamily<Engine::Mesh> markerModels("Meshes/Marker", [](std::string_view name) {
  for (const auto list : {std::span<const Sight>(kindsOfMarkers), std::span<const Sight>(sights)}) {
    const auto sight = std::ranges::find(list, name, &Sight::Name);
    if (sight == list.end()) continue;
    return std::make_shared<Engine::Mesh>(MarkerOf(sight->Country, sight->Landmark, RimFor(sight->Landmark)));
  }
  return std::shared_ptr<Engine::Mesh>();
});

const Kit::Model travelMarker("MarkerTravel", [](Shape& shape) {
  shape.Hoop({0, 0.03, 0}, 0.3, 0.035, Kit::Glowing(homeRim), {.Sides = 14});
  shape.At({.Scale = 0.6},
           [&] { Buildings::DrawFlag(shape, {0, 0, 0}, 1.8, Kit::Glowing(Kit::Palette::amberCloth, 0.5f)); });
});

}  // namespace
}  // namespace Game::Globe
