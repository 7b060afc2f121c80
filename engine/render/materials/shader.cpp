/*
 * Registers shaders by name and builds their programs when they are first asked for. Program cuts
 * the variant down to what the pass can use, looks it up, and otherwise joins the definitions, the
 * library and the pass's own code, in that order, for each stage. Global keywords are only
 * recorded here; a material reads them each time it is used.
 */
#include "engine/render/materials/shader.h"

#include <set>
#include <stdexcept>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "engine/render/materials/shader_library.h"

namespace Engine {

static std::map<std::string, const Shader*, std::less<>>& ShadersByName() {
  // Shaders are statics of several source files, whose order of construction is not fixed. Inside
  // the function the map exists as soon as the first of them registers.
  static std::map<std::string, const Shader*, std::less<>> shaders;
  return shaders;
}
static GameStatic<std::set<std::string, std::less<>>> globalKeywords;

Shader::Shader(ShaderDescription description) : description_(std::move(description)) {
  // The map keeps this address, so a shader must not move or go away while it can still be found.
  if (!ShadersByName().emplace(Name(), this).second) throw std::logic_error("Two shaders are called " + Name());
}

const Shader* Shader::Find(std::string_view name) {
  return ValueOrNone(ShadersByName(), name);
}

void Shader::SetGlobalKeyword(std::string_view keyword, bool isOn) {
  if (isOn) {
    globalKeywords->emplace(keyword);
  } else {
    globalKeywords->erase(std::string(keyword));
  }
}

bool Shader::HasGlobalKeyword(std::string_view keyword) {
  return globalKeywords->contains(keyword);
}

ShaderProgram& Shader::Program(size_t pass, ShaderVariant variant) const {
  const ShaderPass& code = description_.Passes.at(pass);
  // Shadows and light by pixel go back to their defaults, or one outline would be compiled again
  // for every shadow setting.
  if (code.Library != ShaderLibrary::Lighting) variant = {variant.Keywords, variant.BonesAVertex};
  const std::pair key(pass, variant);
  if (const auto known = programs_.find(key); known != programs_.end()) return known->second;

  const std::string definitions = Definitions(variant);
  // References into a std::map stay valid when others are added, so callers may hold on to the
  // program.
  return programs_
      .try_emplace(key, Name(), definitions + VertexLibrary(code.Library) + code.Vertex,
                   definitions + FragmentLibrary(code.Library) + code.Fragment)
      .first->second;
}

std::string Shader::Definitions(ShaderVariant variant) const {
  std::string lines;
  const auto define = [&](std::string_view name, size_t value) { lines += Format("#define {0} {1}\n", name, value); };
  define("MOST_BONES", BoneWeight::mostBones);
  define("MOST_LAMPS", mostLamps);
  define("BONES_A_VERTEX", variant.BonesAVertex);
  define("SHADOW_TAPS", variant.ShadowTaps);
  define("SHADOW_CASCADES", variant.ShadowCascades);
  // These are defined even when 0, so shader code must test them with #if; keywords are defined
  // only when on and suit #ifdef.
  define("LIT_BY_PIXEL", variant.IsLitByPixel);
  for (size_t bit = 0; bit < description_.Keywords.size(); ++bit) {
    if (variant.Keywords >> bit & 1) define(description_.Keywords[bit], 1);
  }
  return lines;
}

}  // namespace Engine
