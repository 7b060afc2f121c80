#pragma once

#include "engine/json/converter.h"
#include "game/data/values/grid_occupancy.h"
#include "game/data/values/resource_path.h"
#include "game/data/values/timer_duration.h"
#include "game/data/values/typed_collections.h"

namespace Game {

// An asset's address, or the saved object form of one. Anything else is an empty address.
class StringToResourcePathConverter : public Engine::ConverterFor<ResourcePath> {
  Reading Read(const Engine::Json& token, ResourcePath& target, Engine::Serializer&) override;
};

// "1d12h", or the saved object form of a duration.
class StringToTimerDurationConverter : public Engine::ConverterFor<TimerDuration> {
 public:
  // Units come in the order w, d, h, m, s; a number without a unit behind it counts nothing.
  static int ConvertDurationToSec(std::string_view text);

 private:
  Reading Read(const Engine::Json& token, TimerDuration& target, Engine::Serializer&) override;
};

// "[[true,true],[true,false]]"
class StringToGridOccupationConverter : public Engine::ConverterFor<GridOccupancy> {
  Reading Read(const Engine::Json& token, GridOccupancy& target, Engine::Serializer&) override;
};

// For collections that are made of their cell's text.
template <class T>
class StringToGenericValuedDicoConverter : public Engine::ConverterFor<T> {
  using Reading = Engine::Converter::Reading;
  Reading Read(const Engine::Json& token, T& target, Engine::Serializer&) override {
    if (!token.is_string()) return Reading::Declined;
    target = T(token.get_ref<const std::string&>());
    return Reading::Converted;
  }
};

}  // namespace Game
