// Other players on the map: those who are in its room, and the figures of those who were met.
#include "content/globe/signs.h"
#include "content/globe/traveller.h"
#include "content/kit/model.h"
#include "engine/assets/catalogue.h"
#include "engine/navigation/globe/path_follower.h"
#include "engine/scene/scene.h"
#include "engine/ui/text/text_label.h"
#include "game/presentation/cameras/camera_helpers.h"
#include "game/weapons/gear/character_gear_combiner_component.h"
#include "game/worldmap/players/fake_player_component.h"
#include "game/worldmap/players/network_player_component.h"

namespace Game::Globe {
namespace {

using Engine::GameObject;

// What hangs over a player. Its x runs to the right of the screen.
struct PlayerPlate {
  // The plate comes into being with this object, and whatever is added later hangs on Face, so it
  // turns to the camera as one piece.
  explicit PlayerPlate(GameObject& parent) : Face(AddFace(parent)) {}

  // There are two objects because FaceCamera steers the outer one, while the inner one keeps the
  // half turn that makes x run to the right.
  static GameObject& AddFace(GameObject& parent) {
    GameObject& plate = Kit::AddPart(parent, "Plate", {{0, 3.3f, 0}});
    plate.Add<FaceCamera>();
    return Kit::AddPart(plate, "Face", {.Turn = {0, 180, 0}});
  }

  Engine::TextLabel& AddLine(Engine::Vector3 place, float size) const {
    return AddLabel(Kit::AddPart(Face, "Line", {place}), size);
  }

  Engine::SpriteRenderer& AddDisc(Engine::Vector3 place, float radius, Engine::Color color) const {
    auto& disc = Kit::AddPart(Face, "Disc", {place}).Add<Engine::SpriteRenderer>();
    // The ring is as wide as its radius, which leaves no hole.
    disc.SetSprite(RingSprite({radius, radius, 0, color}));
    return disc;
  }

  Engine::SpriteRenderer& AddPortrait() const {
    GameObject& frame = Kit::AddPart(Face, "PortraitFrame", {.Position = {0, 1.05f, 0}, .Scale = 1.3f});
    return frame.AddChild("Portrait").Add<Engine::SpriteRenderer>();
  }

  GameObject& Face;
};

// Beside the place itself, where the player's own avatar may stand.
GameObject& AddStranger(GameObject& root, Engine::Vector3 place) {
  // The root stays on the place itself and only this child is shifted. Callers hang the ring and
  // the plate on it too, so they share the shift.
  GameObject& visual = Kit::AddPart(root, "Visual", {place});
  Figures::Dress<CharacterGearCombinerComponent>(AddWalker(visual, 1.05f));
  return visual;
}

const Engine::Template networkPlayer("Map/NetworkPlayer", [](GameObject& root) {
  root.Add<Engine::NetworkView>();
  auto& player = root.Add<NetworkPlayerComponent>();
  // To the other side than the figure of fakePlayer, which stands at -1.3, so that both can be
  // seen at one place.
  player.Visual = AddStranger(root, {1.6f, -0.5f, 0});
  KeepInSight(*player.Visual, 4);
  player.arrow = AddRing(*player.Visual, "Ring", {0.8f, 0.2f, 0, parchment});
  const PlayerPlate plate(*player.Visual);
  player._nameTag = plate.AddLine({0, 0.1f, 0}, 0.62f);
  player._guildName = plate.AddLine({0, -0.45f, 0}, 0.45f);
  player._playerPortrait = plate.AddPortrait();
  player._playerLevel = plate.AddDisc({0.7f, 0.75f, -0.05f}, 0.32f, amber);
  // The number sits on the object of the disc, so one switch shows or hides the whole badge. It
  // starts hidden.
  AddLabel(player._playerLevel->Object(), 0.45f);
  player._playerLevel->Object().SetActive(false);
});

const Engine::Template fakePlayer("Map/FakePlayer", [](GameObject& root) {
  root.Add<Engine::PathSeeker>();
  // The follower must not move the object by itself; the pace is set on the FakePlayerComponent
  // below.
  root.Add<Engine::PathFollower>().MovesByItself = false;
  auto& figure = root.Add<FakePlayerComponent>();
  figure.SecondsPerUnit = 1.1f;
  GameObject& visual = AddStranger(root, {-1.3f, 0, 0});
  AddRing(visual, "Ring", {0.7f, 0.1f, 0, Engine::WithAlpha(parchment, 0.7f)});
  const PlayerPlate plate(visual);
  figure.playerName = plate.AddLine({0, 0.1f, 0}, 0.62f);
  figure.guildName = plate.AddLine({0, -0.45f, 0}, 0.45f);
  figure.playerLevel = plate.AddLine({0.75f, 0.75f, -0.05f}, 0.55f);
  figure.playerLevel->Color = amber;
  // Both fields hold the same renderer, so a change through one shows through the other.
  figure.spriteRenderer = figure.playerPortrait = plate.AddPortrait();
});

// What the panel shows of another player's base.
Engine::Asset<Engine::Sprite> PictureOfAVisit(std::string address, std::string picture) {
  // The catalogue is searched inside the function and not here, since the order in which static
  // objects of different files are built is not fixed. The lambda copies the name because the
  // parameter ends with this call.
  return {std::move(address), [picture] { return Engine::Catalogue::Find<Engine::Sprite>(picture); }};
}
// CountryPictures enters the banners under the country's Name followed by "Banner", so these
// addresses must change along with that Name.
const Engine::Asset<Engine::Sprite> picturesOfVisits[] = {
    PictureOfAVisit("FOR_WorldMap_Background", "2d/Encounters/ForestBanner"),
    PictureOfAVisit("TUN_WorldMap_Background", "2d/Encounters/TundraBanner"),
    PictureOfAVisit("FOR_WorldMap_Front", "2d/Buildings/Headquarters_2"),
    PictureOfAVisit("TUN_WorldMap_Front", "2d/Buildings/Headquarters_3")};

}  // namespace
}  // namespace Game::Globe
