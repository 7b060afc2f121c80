#include "content/showcase/grove.h"

#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/landscape.h"
#include "engine/assets/catalogue.h"
#include "engine/base/colors.h"
#include "engine/gpu/sprite.h"

namespace Game::Showcase {

using Engine::Vector2;

static constexpr Vector2 groveFire{-3.5, 0.9};

static Kit::Ground GroveGround() {
  Kit::Ground ground(Kit::forest, {{-19, -12}, {19, 18}}, {{-5.5, -3}, {5.5, 4.5}});
  ground.AddPath({{1.8, -14}, {1.2, -5}, {0.2, -2.2}, {0.6, 0.2}, {2.8, 2.4}, {4.2, 5.5}, {4, 9}, {6, 18}});
  ground.AddPath({{0.2, -0.6}, groveFire, {-3.9, 3.6}}, 1.4);
  ground.AddYard(groveFire, 1.85);
  ground.AddPond({-3.5, -4.5}, {-5, -4.6}, 1.4);
  ground.AddPond({-5, -4.9}, {-6, -6.2}, 1.6);
  return ground;
}

static void PutHomestead(Kit::Landscape& land) {
  Kit::AddHalo(land.Put("Cabin", {-3.9, 5.1}, {0.94, 172}), {-0.75, 1.15, 1.8}, 0.7, Engine::Rgb(0xFFA030, 0.3));
  Kit::AddHalo(land.Put("LampPost", {1.7, 4.9}, {.Heading = 90}), {0, 1.5, 0.58}, 0.7, Engine::Rgb(0xFFA030, 0.5));
  land.PutFence({-1.7, 6.1}, {1.9, 5.5});
  land.PutFence({-8, 1.9}, {-6.4, 5});
  land.PutCampfire(groveFire);
  land.Put("Log", {-5.3, 0.6}, {.Heading = 105});
  land.Put("Log", {-3.7, -0.85}, {.Heading = 188});
  land.Put("Chest", {0.5, 3.9}, {1.1, 194});
  land.Put("Woodpile", {-6.1, 2.9}, {.Heading = 150});
  for (const Vector2 point : {Vector2(-1.3, 4.7), Vector2(-0.85, 5.25)}) land.Put("Barrel", point);
  for (const Vector2 point : {Vector2(-4, 3), Vector2(-3.8, 2.5), Vector2(-3.6, 2.05)}) land.Put("Flagstone", point);
}

static void PutWilderness(Kit::Landscape& land) {
  const auto putAll = [&](std::string_view model, std::initializer_list<std::pair<Vector2, float>> pointsAndScales) {
    for (const auto& [point, scale] : pointsAndScales) land.Put(model, point, {scale});
  };
  putAll("Pine", {{{-9.6, 1.2}, 1.05},
                  {{-11.4, 4.2}, 1.2},
                  {{12.2, 3.6}, 1.2},
                  {{11.6, -5}, 1.1},
                  {{5.2, -8.7}, 0.85},
                  {{-10.2, -7.6}, 0.9},
                  {{12.9, -0.6}, 1.1},
                  {{5.9, 7.4}, 0.6},
                  {{12, 7.2}, 1.2},
                  {{9.6, 7.6}, 1.1}});
  putAll("DarkPine", {{{-11.4, -1.6}, 1.15},
                      {{-0.2, 7.9}, 1},
                      {{7.3, 6.9}, 1},
                      {{10.4, -2.6}, 0.9},
                      {{-1.9, -8.9}, 0.8},
                      {{-12.2, -6.6}, 1.2},
                      {{8.7, 1.9}, 0.5},
                      {{-13.8, 1.4}, 1.3}});
  putAll("LeafyTree", {{{-10.3, -3.6}, 0.9}, {{9.6, 4.6}, 1}, {{8.4, -7.4}, 0.85}, {{-13, 7}, 1.1}});
  putAll("AutumnTree", {{{-8.4, 6.6}, 1.05}, {{1.7, 7.2}, 0.85}, {{10.7, 1.4}, 0.9}});
  putAll("Boulder",
         {{{8.2, -0.2}, 0.95}, {{8.9, -1.3}, 0.55}, {{-6.7, -3.1}, 0.7}, {{5.9, 5.4}, 0.8}, {{5.6, -5.6}, 0.55}});
  putAll("Rock", {{{7.6, 0.7}, 0.9},
                  {{-1.4, -4.3}, 1},
                  {{-0.85, -4.1}, 0.5},
                  {{-5.9, -2.8}, 0.7},
                  {{6.9, 4.8}, 0.9},
                  {{4.9, -5.5}, 0.7},
                  {{-8.2, -0.6}, 1}});
  putAll("Bush", {{{-7.8, -2.2}, 1},
                  {{-7.9, 0.6}, 0.9},
                  {{-0.6, -6}, 0.8},
                  {{8.4, -3.8}, 1},
                  {{2.4, 6.3}, 0.8},
                  {{-6.8, 4.2}, 0.9}});
  putAll("BerryBush", {{{7.9, 4.2}, 1}, {{3.5, -5.9}, 0.85}, {{6.9, -5.2}, 0.9}, {{9.4, 0.2}, 0.9}});
  putAll("Stump", {{{-6.6, -1.5}, 1}, {{7.2, -2.2}, 1}});
  putAll("Mushrooms", {{{-6.1, -1.9}, 1}, {{6.7, -2.7}, 1}, {{5.3, 4.6}, 1}, {{-1, -5.3}, 1}});
  putAll("FallenLeaves", {{{10, 1}, 1}, {{1.7, 6.2}, 1}, {{-8, 5}, 1}});
}

static void PutForestEdge(Kit::Landscape& land, const Kit::Ground& ground) {
  Engine::Random random(3);
  for (const float row : {9.4f, 11.9f, 14.4f}) {
    for (int column = -6; column <= 6; ++column) {
      const Vector2 point =
          Vector2{column * 2.5, row} + Vector2{random.Fraction(-0.6, 0.6), random.Fraction(-0.6, 0.6)};
      if (ground.DistanceToPath(point) < 0.7f) continue;
      land.Put(random.Fraction() < 0.22 ? "LeafyTree"
               : column % 2 == 0        ? "Pine"
                                        : "DarkPine",
               point, {random.Fraction(0.95, 1.3)});
    }
  }
}

void AddGrove(Engine::GameObject& root) {
  Kit::Ground ground = GroveGround();
  Kit::Landscape land(root, ground);
  PutHomestead(land);
  PutWilderness(land);
  PutForestEdge(land, ground);
  land.Strew();
  ground.Build(root);
  Kit::AddFireflies(root, {0, 1.3, 1}, {22, 14});
  Kit::AddSun(root);
}

static const Engine::Asset<Engine::Sprite> groveMap("2d/Maps/Showcase", [] {
  return std::make_shared<Engine::Sprite>(
      std::make_shared<Engine::PictureTexture>(GroveGround().Map({{-13, -12}, {13, 14}}, 160)));
});

}  // namespace Game::Showcase
