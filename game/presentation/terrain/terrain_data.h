#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {
class Material;
class Mesh;
class PictureTexture;
}  // namespace Engine

namespace Game {

// The foliage of one type of ground.
struct MeshData {
  std::vector<std::shared_ptr<Engine::Mesh>> Meshes{};
  Engine::Color Color{};  // is overwritten with that of its type
  Engine::Vector2 MinMaxWidth{1, 1}, MinMaxHeight{1, 1};
  // These reach the foliage shader, on a poly terrain.
  bool ApplyWind = true;
  bool UseGradient = false;
  Engine::Color SecondaryColor{};
  float GradientHeight = 0.5f;
};

// One type of ground.
struct TerrainDataID {
  int ID = 0;             // a label: what counts is its place in the list
  Engine::Color Color{};  // of the ground, and of what grows on it
  Game::MeshData MeshData{};
  int MeshesBySquareMeter = 5;  // despite its name, the most that a tile holds
  bool FixedAngle = true;       // else each plant is turned by chance
  float Angle = -45;
};

// The settings of the ground tool: an asset, which a terrain grid also writes to.
struct TerrainData {
  static constexpr size_t mostTypes = 8;
  // By which an ID map, or the material of a submesh, names each type.
  static constexpr std::array<Engine::Color, mostTypes> colorCode{
      {{1, 1, 1}, {0, 1, 1}, {0, 0, 1}, {0, 0, 0}, {0, 1, 0}, {1, 235 / 255.f, 4 / 255.f}, {1, 0, 0}, {1, 0, 1}}};

  int IDs = 0;  // the highest in use
  std::shared_ptr<Engine::PictureTexture> textureID;
  Engine::Vector2 ShellSize{50, 50};
  std::shared_ptr<Engine::Material> TerrainMaterial, FoliageMaterial;
  std::array<TerrainDataID, mostTypes> terrainDatas;
  float fuzziness = 0.1f, range = 0.5f;  // of the ground material's mask
  int Tiles = 10;                        // along a side
  Engine::Vector4 WaveAndDistance{0.1f, 20, 1, 1};

  Engine::Vector2 LevelSize() const;  // that of the current encounter, or else ShellSize
  void TellColors(Engine::Material& ground) const;
};

}  // namespace Game
