/*
 * Keeps shader values in a short list that is searched from the front, one entry for each id. The
 * setters go through Place, which finds or adds the entry, and the getters through Find, so that
 * asking never adds one. GiveTo hands a value to a program and reports whether there was one,
 * which lets a caller try several blocks in turn.
 */
#include "engine/render/materials/property_block.h"

#include "engine/base/game_static.h"
#include "engine/base/numbers.h"
#include "engine/gpu/shader_program.h"

namespace Engine {

static GameStatic<PropertyBlock> globalProperties;

PropertyBlock& PropertyBlock::Global() {
  return *globalProperties;
}

void PropertyBlock::SetVectors(PropertyId id, std::span<const Vector4> vectors) {
  Value& value = Place(id);
  if (!std::holds_alternative<std::vector<Vector4>>(value)) value = std::vector<Vector4>();
  std::get<std::vector<Vector4>>(value).assign(vectors.begin(), vectors.end());
}

int PropertyBlock::GetInteger(PropertyId id) const {
  // Integers are stored as floats, so beyond 16777216 neighbouring numbers can come back as one.
  return ToInteger(GetFloat(id));
}

Vector4 PropertyBlock::GetVector(PropertyId id) const {
  // Find answers null for a missing id, and get_if passes that on as null, just as it does for
  // another kind.
  const auto* vector = std::get_if<Vector4>(Find(id));
  return vector ? *vector : Vector4(0);
}

std::span<const Vector4> PropertyBlock::GetVectors(PropertyId id) const {
  const auto* vectors = std::get_if<std::vector<Vector4>>(Find(id));
  return vectors ? std::span(*vectors) : std::span<const Vector4>();
}

Matrix4 PropertyBlock::GetMatrix(PropertyId id) const {
  const auto* matrix = std::get_if<Matrix4>(Find(id));
  return matrix ? *matrix : Matrix4(1);
}

void PropertyBlock::Remove(PropertyId id) {
  std::erase_if(values_, [&](const auto& entry) { return entry.first == id; });
}

bool PropertyBlock::GiveTo(ShaderProgram& program, PropertyId id) const {
  const Value* value = Find(id);
  if (!value) return false;
  std::visit(
      [&]<class Kind>(const Kind& given) {
        if constexpr (std::is_same_v<Kind, std::shared_ptr<Texture>>) {
          // An empty texture pointer still counts as a value: it gives white and keeps blocks
          // further back from being asked.
          program.Set(id, given ? *given : *Texture::White());
        } else {
          program.Set(id, given);
        }
      },
      *value);
  return true;
}

PropertyBlock::Value& PropertyBlock::Place(PropertyId id) {
  for (auto& [name, value] : values_) {
    if (name == id) return value;
  }
  // Adding may move the other entries, so a reference from an earlier call must not be kept.
  return values_.emplace_back(id, Vector4(0)).second;
}

const PropertyBlock::Value* PropertyBlock::Find(PropertyId id) const {
  for (const auto& [name, value] : values_) {
    if (name == id) return &value;
  }
  return nullptr;
}

}  // namespace Engine
