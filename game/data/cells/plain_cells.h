#pragma once

#include "engine/json/converter.h"

namespace Game {

// The cell formats of plain values. Cells are texts; a token of another kind is left to the plain rules.

// A member's name; an empty cell, or one that is no text, is the member of the smallest value. An unknown name means
// nothing. Written as the name everywhere.
class NullableStringEnumConverter : public Engine::Converter {
 public:
  bool Accepts(const Engine::Type& type) const override { return type.Kind() == Engine::TypeKind::Enumeration; }
  Reading Read(const Engine::Json& token, const Engine::Type& type, void* target, Engine::Serializer&) override;
  bool CanWrite() const override { return true; }
  Engine::Json Write(const void* value, const Engine::Type& type, Engine::Serializer&) override;
};

// "3,7,11": numbers, texts or names of enumeration members.
class StringToListConverter : public Engine::Converter {
 public:
  bool Accepts(const Engine::Type& type) const override;
  Reading Read(const Engine::Json& token, const Engine::Type& type, void* target, Engine::Serializer&) override;
};

// "1:5,2:8": keys and values of one kind.
class StringToDictionnaryConverter : public Engine::Converter {
 public:
  bool Accepts(const Engine::Type& type) const override;
  Reading Read(const Engine::Json& token, const Engine::Type& type, void* target, Engine::Serializer&) override;
};

// "1.5,2" or "1,2,3", as many numbers as the vector has.
class StringToVectorConverter : public Engine::Converter {
 public:
  bool Accepts(const Engine::Type& type) const override;
  Reading Read(const Engine::Json& token, const Engine::Type& type, void* target, Engine::Serializer&) override;
};

}  // namespace Game
