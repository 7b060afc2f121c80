/*
 * Pairs a shader with values of its own and settles, input by input, what a draw reads. The
 * constructor copies the shader's defaults into the material's block, where later settings replace
 * them; Use turns the keywords into a program and then fills its inputs. The shader is held by a
 * bare pointer, so it must outlive its materials.
 */
#include "engine/render/materials/material.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<std::map<std::string, std::shared_ptr<Material>, std::less<>>> sharedMaterials;

static const Shader& ShaderCalled(std::string_view name) {
  if (const Shader* shader = Shader::Find(name)) return *shader;
  throw std::invalid_argument("There is no shader called " + std::string(name));
}

Material::Material(const Engine::Shader& shader)
    : Name(shader.Name()), Queue(shader.Description().Queue), shader_(&shader) {
  for (const auto& [id, value] : shader.Description().Defaults) SetVector(id, value);
}

Material::Material(std::string_view shaderName) : Material(ShaderCalled(shaderName)) {}

const std::shared_ptr<Material>& Material::Shared(std::string_view shaderName) {
  // An unknown name throws while the material is being made, before emplace runs, so it leaves no
  // entry behind.
  if (const auto known = sharedMaterials->find(shaderName); known != sharedMaterials->end()) return known->second;
  return sharedMaterials->emplace(shaderName, std::make_shared<Material>(shaderName)).first->second;
}

void Material::SetMainTexture(std::shared_ptr<Texture> texture) {
  // Must come before the move below, which leaves the pointer null.
  SetKeyword("TEXTURED", texture != nullptr);
  SetTexture("_MainTex", std::move(texture));
}

bool Material::HasKeyword(std::string_view keyword) const {
  return std::ranges::find(keywords_, keyword) != keywords_.end();
}

void Material::SetKeyword(std::string_view keyword, bool isOn) {
  std::erase(keywords_, keyword);
  if (isOn) keywords_.emplace_back(keyword);
}

uint32_t Material::KeywordBits() const {
  uint32_t bits = 0, bit = 1;
  // A keyword's bit is its place in the shader's list, which Shader::Definitions reads back the
  // same way: for "Lit", TEXTURED is bit 0. Keywords that the shader does not list are ignored.
  for (const std::string& keyword : shader_->Description().Keywords) {
    if (HasKeyword(keyword) || Engine::Shader::HasGlobalKeyword(keyword)) bits |= bit;
    bit <<= 1;
  }
  return bits;
}

ShaderProgram& Material::Use(size_t pass, ShaderVariant variant, Blocks overrides, Blocks surroundings) const {
  variant.Keywords = KeywordBits();
  ShaderProgram& program = shader_->Program(pass, variant);
  program.Use();
  for (const ShaderProgram::Input& input : program.Inputs()) {
    const auto gives = [&](const PropertyBlock* block) { return block && block->GiveTo(program, input.Id); };
    const bool isGiven = std::ranges::any_of(overrides, gives) || gives(this) ||
                         std::ranges::any_of(surroundings, gives) || gives(&Global());
    // A program is shared and keeps its inputs between draws, so without this it would still show
    // the previous material's value.
    if (!isGiven) program.Reset(input);
  }
  return program;
}

DrawState Material::StateOf(size_t pass) const {
  return pass == 0 && State ? *State : shader_->Description().Passes.at(pass).State;
}

}  // namespace Engine
