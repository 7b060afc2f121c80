#pragma once

#include <memory>
#include <span>
#include <variant>
#include <vector>

#include "engine/gpu/property_id.h"
#include "engine/gpu/texture.h"

namespace Engine {

class ShaderProgram;

// Values for shaders, by name. Asking for one that is missing, or of another kind, answers 0 or none.
class PropertyBlock {
 public:
  static PropertyBlock& Global();  // what every shader reads where nobody nearer says otherwise

  void SetFloat(PropertyId id, float number) { SetVector(id, Vector4(number)); }
  void SetInteger(PropertyId id, int number) { SetFloat(id, static_cast<float>(number)); }
  void SetColor(PropertyId id, Color color) { SetVector(id, AsVector(color)); }
  void SetVector(PropertyId id, Vector3 vector) { SetVector(id, Vector4(vector, 0)); }
  void SetVector(PropertyId id, Vector4 vector) { Place(id) = vector; }
  void SetVectors(PropertyId id, std::span<const Vector4> vectors);
  void SetMatrix(PropertyId id, const Matrix4& matrix) { Place(id) = matrix; }
  void SetTexture(PropertyId id, std::shared_ptr<Texture> texture) { Place(id) = std::move(texture); }

  float GetFloat(PropertyId id) const { return GetVector(id).x; }
  int GetInteger(PropertyId id) const;
  Color GetColor(PropertyId id) const { return AsColor(GetVector(id)); }
  Vector4 GetVector(PropertyId id) const;
  std::span<const Vector4> GetVectors(PropertyId id) const;
  Matrix4 GetMatrix(PropertyId id) const;  // the identity

  bool Has(PropertyId id) const { return Find(id) != nullptr; }
  bool IsEmpty() const { return values_.empty(); }
  void Remove(PropertyId id);
  void Clear() { values_.clear(); }

  bool GiveTo(ShaderProgram& program, PropertyId id) const;  // false when it has no such value

 private:
  using Value = std::variant<Vector4, Matrix4, std::vector<Vector4>, std::shared_ptr<Texture>>;
  Value& Place(PropertyId id);
  const Value* Find(PropertyId id) const;

  std::vector<std::pair<PropertyId, Value>> values_;
};

}  // namespace Engine
