// Fires, exits and the shine of strongboxes.

#include "content/kit/palette.h"
#include "content/kit/scenery/fire.h"
#include "content/props/looks/looks.h"
#include "content/weapons/bursts.h"
#include "engine/assets/catalogue.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/render/renderers/outline.h"
#include "engine/scene/frame_loop.h"

namespace Game::Props {
namespace {

constexpr Engine::Color exitGreen = Engine::Rgb(0x38E088);

// Returns its argument, so that an object can be hidden in the same expression that hands it on.
Engine::GameObject& Hidden(Engine::GameObject& object) {
  object.SetActive(false);
  return object;
}

const Kit::Model kindlingModel("Props/Kindling", [](Kit::Shape& shape) {
  // Six sticks, each with its foot 0.42 from the middle and its head at 0.04, lean together into a
  // cone.
  shape.Around(6, [&] {
    shape.Rod({0, 0.08, 0.42}, {0, 0.68, 0.04}, 0.075, Kit::Palette::paleWood,
              {.Sides = 5, .Cut = Kit::Palette::cutWood});
  });
});

// It points along z.
const Kit::Model exitArrowModel("Props/ExitArrow", [](Kit::Shape& shape) {
  // White leaves the colour to the renderer's tint, which AddExitFloor sets.
  constexpr Kit::Paint white = 0xFFFFFF;
  shape.Grain = 0;
  // The two triangles share an edge and form one wing, a band 0.35 deep; mirroring it completes
  // the arrow.
  shape.BothSides([&] {
    shape.Triangle({{0, 0, 0.45}, white}, {{0.6, 0, -0.1}, white}, {{0.6, 0, -0.45}, white});
    shape.Triangle({{0, 0, 0.45}, white}, {{0.6, 0, -0.45}, white}, {{0, 0, 0.1}, white});
  });
});

// Grows along z in the time that leaving takes.
class FillingFloor final : public Engine::Component {
  // Showing the object again starts the filling anew, so an interrupted exit keeps no progress.
  void OnEnabled() override { Show(0); }
  // Half of the elapsed seconds is added, so the floor is full after about two. The clamp then
  // holds it at 1.
  void OnFrame() override { Show(share_ + Engine::Time::Delta() / 2); }

  void Show(float share) {
    // The lower bound keeps the scale from becoming zero, which would leave the object without
    // depth.
    share_ = std::clamp(share, 0.01f, 1.f);
    Object().Transform.SetLocalScale({1, 1, share_});
  }

  float share_ = 0;
};

// Turns its object about, if that points to the middle of the level.
class FacingOutwards final : public Engine::Component {
  // The middle of the level is taken to be the world's origin. At (0, 0, -10) with forward (0, 0,
  // 1) the product is -10, so the object is turned; at (0, 0, 10) it stays. This waits for the
  // start because the builder does not yet know where the exit will be put.
  void OnStarted() override {
    Engine::Transform& placement = Object().Transform;
    if (glm::dot(placement.Forward(), placement.Position()) >= 0) return;
    placement.SetRotation(Engine::FromAngles({0, 180, 0}) * placement.Rotation());
  }
};

// A square that fades to its sides, and the further out it lies. On the ground its y points outwards.
const Engine::Asset<Engine::Mesh> exitSheet("Meshes/ExitSheet", [] {
  constexpr std::array<float, 4> columns{-0.5f, -0.4f, 0.4f, 0.5f};
  Engine::MeshData sheet{.Submeshes = {{}}};
  for (const float x : columns) {
    // The outer columns are clear and the inner ones full, so the fade takes a tenth of the width
    // on either side.
    const float cover = std::abs(x) < 0.45f ? 1.f : 0.f;
    for (const float y : {-0.5f, 0.5f}) {
      sheet.Positions.push_back({x, y, 0});
      sheet.Colors.push_back({1, 1, 1, y < 0 ? cover : 0.2f * cover});
    }
  }
  // Each column added two corners, the near one first. Steps of two therefore give three quads,
  // starting at 0, 2 and 4; the second consists of the triangles 2, 3, 5 and 2, 5, 4.
  for (uint32_t corner = 0; corner + 3 < 2 * columns.size(); corner += 2) {
    for (const uint32_t next : {0, 1, 3, 0, 3, 2}) sheet.Submeshes[0].push_back(corner + next);
  }
  return std::make_shared<Engine::Mesh>(std::move(sheet));
});

void AddPatch(Engine::GameObject& parent, float middle, Engine::Vector2 size, float alpha) {
  auto& patch =
      Kit::AddPart(parent, "Patch", {{0, 0, middle}, {90, 0, 0}, {size.x, size.y, 1}}).Add<Engine::MeshRenderer>();
  patch.SetMesh(exitSheet.Get());
  patch.SetSharedMaterial(Engine::Material::Shared("Transparent"));
  patch.Tint = Engine::WithAlpha(exitGreen, alpha);
}

void AddExitFloor(Engine::GameObject& parent, Engine::Vector2 size) {
  constexpr float spacing = 2.2f;
  AddPatch(parent, 0, size, 0.5f);
  AddPatch(parent, -size.y / 2, {size.x, 0.16f}, 1);
  // A side of 9 metres holds four arrows, at -3.3, -1.1, 1.1 and 3.3. A side shorter than the
  // spacing still gets one.
  const int arrows = std::max(1, static_cast<int>(size.x / spacing));
  for (int arrow = 0; arrow < arrows; ++arrow) {
    const float along = (static_cast<float>(arrow) - static_cast<float>(arrows - 1) / 2) * spacing;
    Kit::Place(parent, "Props/ExitArrow", {{along, 0.02f, 0.9f - size.y / 2}}, "Transparent")
        .Get<Engine::MeshRenderer>()
        ->Tint = Engine::Rgb(0xF0FFF0, 0.85f);
  }
}

}  // namespace

CampfireLook AddCampfireLook(Engine::GameObject& root) {
  Engine::GameObject& look = root.AddChild("Look");
  Kit::Place(look, "FirePit");
  Engine::GameObject& unlit = Kit::Place(look, "Props/Kindling", {}, "Figure");
  look.Add<Engine::Outline>().SetOutlineWidth(0);
  Engine::ParticleSystem& embers = Armoury::AddEmbers(root, 0.3f, 10);
  // The kindling alone is visible at first; embers and fire stay inactive until something switches
  // them on.
  Hidden(embers.Object());
  return {unlit, Hidden(Kit::AddFire(root)), embers};
}

ExitLook AddExitLook(Engine::GameObject& root, Engine::Vector3 size) {
  const bool liesAlongX = size.x >= size.z;
  // The longer side becomes x, so the arrows spread along it and z crosses the border. A box 2 by
  // 8 gets a floor of 8 by 2, turned by 90 degrees to match. Whether z then points out or in is
  // left to FacingOutwards.
  const Engine::Vector2 floor = liesAlongX ? Engine::Vector2(size.x, size.z) : Engine::Vector2(size.z, size.x);
  Engine::GameObject& look = Kit::AddPart(root, "Look", {{0, 0.09f, 0}, {0, liesAlongX ? 0 : 90, 0}});
  look.Add<FacingOutwards>();
  Engine::GameObject &stay = look.AddChild("Stay"), &fill = look.AddChild("Fill");
  AddExitFloor(stay, floor);
  AddExitFloor(fill, floor);
  // The origin lies on the inner edge and the patch starts there, so scaling z makes it grow
  // outwards. With a depth of 2 and a share of 0.5 it covers -1 to 0. Scaled about its middle, it
  // would grow both ways.
  Engine::GameObject& tide = Kit::AddPart(fill, "Tide", {{0, 0.01f, -floor.y / 2}});
  tide.Add<FillingFloor>();
  AddPatch(tide, floor.y / 2, floor, 0.5f);
  return {stay, Hidden(fill)};
}

RarityLooks AddRarityLooks(Engine::GameObject& root) {
  constexpr std::pair<const char*, uint32_t> rarities[] = {
      {"Common", 0xC8D4E0}, {"Uncommon", 0x74D060}, {"Rare", 0x62B2FF}, {"Epic", 0xC088FF}, {"Legendary", 0xFFC24A}};
  RarityLooks looks;
  for (const auto& [name, digits] : rarities) {
    const Engine::Color color = Engine::Rgb(digits);
    // Has to be read before this pass adds to Idle. It runs from 1 for Common to 5 for Legendary,
    // and with it the embers go from 2.5 to 12.5 and the sparks from 8 to 40.
    const int rank = static_cast<int>(looks.Idle.size()) + 1;

    Engine::ParticleSystem& glitter = Armoury::AddEmbers(root, 0.75f, 2.5f * static_cast<float>(rank));
    glitter.StartColor = color;
    glitter.OtherStartColor = Engine::Mix(color, {}, 0.5f);
    Kit::AddHalo(glitter.Object(), {0, 0, 0.6f}, 1.2f, Engine::WithAlpha(color, 0.3f));
    looks.Idle.emplace_back(Hidden(glitter.Object()));

    Engine::GameObject& burst = Kit::AddPart(root, "Opened", {{0, 0.8f, 0}});
    burst.Add<Engine::ParticleSystem>().SetDuration(1.2f);
    Armoury::AddFlash(burst, 1.1f, color);
    Armoury::AddSparks(burst, 8 * rank, 9).StartColor = color;
    // Goes down by the 0.8 that the burst was raised, so the wave spreads at the root's own
    // height.
    Armoury::AddShockWave(Kit::AddPart(burst, "Ground", {{0, -0.8f, 0}}), 2, color);
    looks.Opened.emplace_back(Hidden(burst));
    // Each pass adds one entry to all three lists, so one index finds the glitter, burst and sound
    // of a rarity.
    looks.Sounds.push_back(std::string("Play_open_strongbox_") + name);
  }
  return looks;
}

}  // namespace Game::Props
