#pragma once

#include "engine/base/vectors.h"
#include "engine/json/converter.h"
#include "game/data/values/resource_list.h"

namespace Game {

// The forms that values have in the save file and in messages to others, where these aren't the plain ones.

class Vec2Conv : public Engine::ConverterFor<Engine::Vector2> {
 public:
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, Engine::Vector2& target, Engine::Serializer&) override;
  Engine::Json Write(const Engine::Vector2& value, Engine::Serializer&) override;
};

// Each number as a text with two decimals. What can't be read is the zero vector.
class Vec3Conv : public Engine::ConverterFor<Engine::Vector3> {
 public:
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, Engine::Vector3& target, Engine::Serializer&) override;
  Engine::Json Write(const Engine::Vector3& value, Engine::Serializer&) override;
};

// An object of resource identifiers and amounts. An entry whose resource no longer exists is logged and left out:
// a data update must not cost the player the rest of the document.
class ResourceDictionaryConverter : public Engine::Converter {
 public:
  bool Accepts(const Engine::Type& type) const override;
  Reading Read(const Engine::Json& token, const Engine::Type& type, void* target, Engine::Serializer&) override;
  bool CanWrite() const override { return true; }
  Engine::Json Write(const void* value, const Engine::Type& type, Engine::Serializer&) override;
};

}  // namespace Game
