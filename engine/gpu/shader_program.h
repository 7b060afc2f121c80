#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/gpu/property_id.h"
#include "engine/gpu/texture.h"

namespace Engine {

// A vertex and a fragment shader in GLSL ES 3.00, without the lines for version and precision.
class ShaderProgram {
 public:
  ShaderProgram(std::string name, std::string vertex, std::string fragment);

  // What is drawn from now on uses it. The first use compiles it, and throws std::runtime_error with the compiler's
  // words when that fails.
  void Use();

  // These work on the program in use. A value that it doesn't read is passed over, and a number becomes the kind that
  // the program declares.
  bool Reads(PropertyId id) const { return Find(id) != nullptr; }
  void Set(PropertyId id, float number);
  void Set(PropertyId id, Vector2 vector) { Set(id, Vector4(vector, 0, 0)); }
  void Set(PropertyId id, Vector3 vector) { Set(id, Vector4(vector, 0)); }
  void Set(PropertyId id, Vector4 vector) { Set(id, std::span(&vector, 1)); }
  void Set(PropertyId id, Color color) { Set(id, AsVector(color)); }
  void Set(PropertyId id, std::span<const Vector4> vectors);
  void Set(PropertyId id, const Matrix4& matrix);
  void Set(PropertyId id, const Texture& texture);

  struct Input {
    PropertyId Id;
    int Location;
    uint32_t Type;
    int TextureUnit;
  };
  std::span<const Input> Inputs() const { return inputs_; }
  void Reset(const Input& input);  // to 0, the identity or a white texture

 private:
  void Compile();
  void Attach(uint32_t stage, const std::string& source);
  void ListInputs();
  const Input* Find(PropertyId id) const;

  std::string name_, vertex_, fragment_;
  GpuName program_{GpuName::Kind::Program};
  std::vector<Input> inputs_;
  std::vector<int> placeOfInput_;  // by the number of its name; -1 for none
};

}  // namespace Engine
