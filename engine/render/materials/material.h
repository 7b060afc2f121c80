#pragma once

#include <initializer_list>

#include "engine/render/materials/shader.h"

namespace Engine {

// A shader with values of one's own, which begin as the shader's defaults. Copies are independent.
// docs/rendering.md lists the built-in shaders and what they read.
class Material : public PropertyBlock {
 public:
  explicit Material(const Engine::Shader& shader);
  explicit Material(std::string_view shaderName);  // throws std::invalid_argument for an unknown one
  // The one with the shader's defaults that everybody shares, so that equal meshes share a draw call.
  static const std::shared_ptr<Material>& Shared(std::string_view shaderName);

  std::string Name;  // at first the shader's
  int Queue;
  std::optional<DrawState> State;  // in place of that of the shader's first pass

  const Engine::Shader& Shader() const { return *shader_; }
  Color MainColor() const { return GetColor("_Color"); }
  void SetMainColor(Color color) { SetColor("_Color", color); }
  void SetMainTexture(std::shared_ptr<Texture> texture);  // "_MainTex", and the keyword "TEXTURED"

  bool HasKeyword(std::string_view keyword) const;
  void SetKeyword(std::string_view keyword, bool isOn);

  // Makes ready to draw with a pass. Each input takes its value from the first that has one: the overrides (each may
  // be none), the material, the surroundings, the global block.
  using Blocks = std::initializer_list<const PropertyBlock*>;
  ShaderProgram& Use(size_t pass, ShaderVariant variant = {}, Blocks overrides = {}, Blocks surroundings = {}) const;
  DrawState StateOf(size_t pass) const;

 private:
  uint32_t KeywordBits() const;

  const Engine::Shader* shader_;
  std::vector<std::string> keywords_;
};

}  // namespace Engine
