// The small pictures that the HUD asks for by address, and the camera of its map.
#include "content/screens/hud/hud_motion.h"
#include "engine/animation/constraints.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/render_texture.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "game/core/game_layers.h"
#include "game/hud/minimap/minimap_camera.h"

namespace Game::HudLook {

namespace {

using Engine::Rgb;
using HudPicture = Engine::Asset<Engine::Sprite>;

// The search sits inside the function given to the asset, not in this call. The table below is
// built during static initialization, whose order between source files is not fixed, so the other
// picture might not be registered yet. The address is captured by copy because the function
// outlives this call.
HudPicture SameAs(std::string address, std::string other) {
  return {std::move(address), [other] { return Engine::Catalogue::Find<Engine::Sprite>(other); }};
}

// A symbol, or else a disc, with a dark edge.
HudPicture InkedSign(std::string address, uint32_t color, float size, Symbol symbol = Symbol::None) {
  return {std::move(address), [=] {
            return Engine::ShapeSprite::Of({{.Top = Engine::Mix(Rgb(color), Theme::Palette::white, 0.25f),
                                             .Bottom = Rgb(color),
                                             .Corners = Engine::Shape::round,
                                             .Border = 1.5f,
                                             .BorderColor = Theme::Palette::letterOutline,
                                             .Symbol = static_cast<char32_t>(symbol)}},
                                           {size, size});
          }};
}

// A white ring around it, as around the ground where a blow will land: not everybody tells red from green.
HudPicture DangerSign(std::string address, float size) {
  // The discs are stacked from the largest to the smallest, and a negative spread pulls the edge
  // inwards on each side. At size 14 this gives a dark rim 1.5 wide, a white ring 2 wide and a red
  // disc 7 across. In another order the large disc would hide the smaller ones.
  const auto disc = [](Engine::Color color, float inset) {
    return Engine::Shape{.Top = color, .Corners = Engine::Shape::round, .Spread = -inset};
  };
  return {std::move(address), [=] {
            return Engine::ShapeSprite::Of(
                {disc(Theme::Palette::letterOutline, 0), disc(Theme::Palette::white, 1.5f), disc(Rgb(0xF03838), 3.5f)},
                {size, size});
          }};
}

// Entries are found by their address, so their order does not matter, but a changed address must
// also change wherever it is asked for. Stone and Iron pass no symbol and have the same size:
// colour alone tells these two discs apart.
const HudPicture hudPictures[] = {
    SameAs("2d/Weapons/hand_icon", "2d/Emoji/Hand"),
    SameAs("2d/Weapons/axe_icon", "2d/Items/Axe"),
    SameAs("2d/Weapons/pickaxe_icon", "2d/Items/Pickaxe"),
    SameAs("2d/Consumables/shovel", "2d/Items/Shovel"),
    SameAs("2d/Consumables/climbingrope", "2d/Items/Rope"),

    InkedSign("2d/Minimap/Player", 0xFFFFFF, 18, Symbol::Heading),
    InkedSign("2d/Minimap/Ally", 0x74D060, 15, Symbol::Heading),
    DangerSign("2d/Minimap/Enemy", 14),
    InkedSign("2d/Minimap/Chest", 0xFFB830, 15, Symbol::Gift),
    InkedSign("2d/Minimap/Wood", 0xB8DC68, 12, Symbol::Tree),
    InkedSign("2d/Minimap/Stone", 0xB4BCC8, 8),
    InkedSign("2d/Minimap/Iron", 0xD8784A, 8),
    InkedSign("2d/Minimap/Spot", 0xF0D890, 13, Symbol::Close),
    InkedSign("2d/Minimap/Fire", 0xFF7A1A, 15, Symbol::Fire),
    InkedSign("2d/Minimap/Quest", 0xFFD840, 18, Symbol::Star),

    InkedSign("2d/Status/Burning", 0xFF7A1A, 24, Symbol::Fire),
    InkedSign("2d/Status/Bleeding", 0xE83040, 24, Symbol::Water),
    InkedSign("2d/Status/Chilled", 0x80C8FF, 24, Symbol::Cold),
    InkedSign("2d/Status/Corroded", 0xA0D840, 24, Symbol::Poison),
};

const Engine::Template minimapCamera("Cameras/Minimap", [](Engine::GameObject& root) {
  // Tilted by 90 degrees to look straight down. The constraint below passes on a position and no
  // rotation, so the map keeps its heading when the thing it follows turns.
  root.Transform.SetLocalRotation(Engine::FromAngles({90, 0, 0}));
  root.Add<Engine::PositionConstraint>().Offset = {0, 30, 0};
  auto& lens = root.Add<Engine::Camera>();
  lens.IsOrthographic = true;
  lens.OrthographicSize = 78;  // from any place of a level it reaches all others: a second picture would be a jolt
  // The camera hangs 30 above what it follows, so it sees down to 30 below it. The projection is
  // orthographic: height and distance decide what is cut off, not how large things look.
  lens.FarDistance = 60;
  lens.CullingMask =
      Engine::allLayers & ~(Engine::LayerBit(GameLayers::UI) | Engine::LayerBit(GameLayers::CustomizableCharacter));
  lens.ShowsShadows = false;
  lens.Background = Engine::Mix(Theme::Palette::land.Bottom, Theme::Palette::night, 0.6f);
  // The camera draws into this texture instead of the screen. It is square, so the map has the
  // same scale in both directions.
  lens.Target = std::make_shared<Engine::RenderTexture>(Engine::PixelSize{704, 704});
  lens.OwnAtmosphere = Engine::Atmosphere::Studio();
  root.Add<MinimapCamera>().Lens = lens;
});

}  // namespace

}  // namespace Game::HudLook
