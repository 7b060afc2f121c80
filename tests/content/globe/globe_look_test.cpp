/*
 * Checks the look of the globe and of the pictures made for places and buildings. The land is
 * built into the active scene and measured against the places where markers may come. Markers are
 * only looked up in the catalogue, whereas pictures are really rendered and their pixels counted.
 */
#include "content/globe/geography.h"
#include "content/globe/look/land.h"
#include "content/kit/model.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/gpu.h"
#include "engine/gpu/sprite.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "shipped_game.h"

namespace Game::Globe {
namespace {

using namespace Engine;

using GlobeLook = ShippedGame;

TEST_F(GlobeLook, NothingStandsWhereAMarkerMayCome) {
  GameObject& globe = Scenes::Active().Add("Globe");
  AddLand(globe);
  std::vector<Place> places{forestHome, tundraHome};
  for (const Region& region : Regions()) {
    for (const Site& site : region.Sites) places.push_back(site.At);
    for (const Spot& spot : SpotsOf(region)) places.push_back(spot.At);
  }
  const std::vector things = globe.GetAllBelow<MeshRenderer>();
  // Makes sure that the land was built; the distances below would mean little with hardly anything
  // on it.
  EXPECT_GT(things.size(), 500u);
  for (const Place place : places) {
    const Vector3 point = PointAt(place);
    const auto distance = [&](const MeshRenderer* thing) {
      return glm::distance(thing->Object().Transform.Position(), point);
    };
    // Only the nearest thing counts, measured from its origin and not from its edge.
    EXPECT_GT(distance(std::ranges::min(things, {}, distance)), 1.1f) << place.x << ", " << place.y;
  }
}

TEST_F(GlobeLook, EveryEncounterHasAMarkerOfItsOwnAndOneOfItsKind) {
  for (const EncounterData* encounter : Data().Encounters.GetEncounters()) {
    const std::string& address = encounter->SpawnPrefab();
    // Takes what follows the first slash, so "A/Camp" needs a mesh called "Meshes/MarkerCamp"
    // besides the one for the ID.
    for (const std::string& name : {encounter->ID(), address.substr(address.find('/') + 1)}) {
      EXPECT_TRUE(Catalogue::Find<Mesh>("Meshes/Marker" + name)) << name;
    }
  }
}

// Stages name their models only when the picture is taken. Where those are built alike, one stands for the others.
TEST_F(GlobeLook, PicturesOfPlacesAndBuildingsShowSomething) {
  if (!Gpu::OpenOffScreen()) GTEST_SKIP() << "There is no graphics driver.";
  std::set<std::string> addresses{"2d/Encounters/SwampBanner", "2d/Encounters/SaltWorks", "2d/Factions/tundraMain",
                                  "2d/Buildings/Watchtower_2"};
  for (const HomebaseItemData* building : Data().Buildings.GetBuildings()) {
    // Buildings without an icon are left out.
    if (const std::string& icon = building->ContextualIcon(); !icon.empty()) addresses.insert(icon);
  }
  for (const std::string& address : addresses) {
    const Picture& picture = dynamic_cast<PictureTexture&>(*Catalogue::Find<Sprite>(address)->Texture).Picture();
    // More than a sixteenth of the pixels must be fully opaque: in a picture of 256 by 256 that is
    // more than 4096.
    EXPECT_GT(std::ranges::count(picture.Pixels(), 255, &Pixel::a), std::ssize(picture.Pixels()) / 16) << address;
  }
}

}  // namespace
}  // namespace Game::Globe
