#include <glm/glm.hpp>

#include "engine/reflect/description.h"

// Vectors are described here, as they aren't ours to change: their members are written as x, y and z.
namespace glm {

static void Describe(Engine::ClassDescription<vec2>& about) {
  about.Attribute("Serializable").Field<&vec2::x>("x").Field<&vec2::y>("y");
}
static void Describe(Engine::ClassDescription<vec3>& about) {
  about.Attribute("Serializable").Field<&vec3::x>("x").Field<&vec3::y>("y").Field<&vec3::z>("z");
}

}  // namespace glm

namespace Engine {

static const Described<glm::vec2> vector2("Engine.Vector2");
static const Described<glm::vec3> vector3("Engine.Vector3");

}  // namespace Engine
