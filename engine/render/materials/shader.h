#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/gpu/draw_state.h"
#include "engine/gpu/shader_program.h"
#include "engine/render/materials/property_block.h"
#include "engine/render/meshes/mesh.h"

namespace Engine {

// Lower numbers are drawn first. From SeeThrough on, far things come before near ones.
struct RenderQueue {
  static constexpr int Solid = 2000;
  static constexpr int Outlines = 2400;
  static constexpr int SeeThrough = 3000;
  static constexpr int Overlay = 4000;
};

// What stands before the code of a pass; shader_library.cpp shows it.
enum class ShaderLibrary {
  Meshes,      // the vertex, its instance, the camera
  Lighting,    // the same, with light, shadow, fog and the tone curve
  FullScreen,  // brings its own vertex shader
};

struct ShaderPass {
  ShaderLibrary Library = ShaderLibrary::Meshes;
  std::string Vertex{};
  std::string Fragment{};
  DrawState State = DrawState::Solid();
  MeshForm Form = MeshForm::Surface;
  std::optional<PropertyId> OnlyWith{};  // it is left out while this number is 0
};

struct ShaderDescription {
  std::string Name;
  std::vector<ShaderPass> Passes{};
  int Queue = RenderQueue::Solid;
  bool CastsShadows = false;
  std::vector<std::pair<PropertyId, Vector4>> Defaults{};
  std::vector<std::string> Keywords{};  // each is #defined where the material or the whole game has it on
};

// What else makes a pass need a program of its own.
struct ShaderVariant {
  uint32_t Keywords = 0;  // a bit for each of the shader's
  uint8_t BonesAVertex = 0;
  uint8_t ShadowTaps = 0;
  uint8_t ShadowCascades = 1;
  bool IsLitByPixel = false;
  friend auto operator<=>(const ShaderVariant&, const ShaderVariant&) = default;
};

// How a kind of surface is drawn. It registers before main, under its name:
//
//   static const Engine::Shader heightFog({.Name = "HeightFog", .Passes = {{.Vertex = ..., .Fragment = ...}}});
class Shader {
 public:
  static constexpr size_t mostLamps = 8;
  static constexpr size_t mostCascades = 4;

  explicit Shader(ShaderDescription description);
  Shader(const Shader&) = delete;
  static const Shader* Find(std::string_view name);  // none when there is no such shader

  static void SetGlobalKeyword(std::string_view keyword, bool isOn);
  static bool HasGlobalKeyword(std::string_view keyword);

  const ShaderDescription& Description() const { return description_; }
  const std::string& Name() const { return description_.Name; }
  ShaderProgram& Program(size_t pass, ShaderVariant variant) const;

 private:
  std::string Definitions(ShaderVariant variant) const;

  ShaderDescription description_;
  mutable std::map<std::pair<size_t, ShaderVariant>, ShaderProgram> programs_;
};

}  // namespace Engine
