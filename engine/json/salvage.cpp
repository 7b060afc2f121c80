#include "engine/json/salvage.h"

namespace Engine {

static thread_local int salvages = 0;  // other threads read documents of their own

Salvage::Salvage() {
  ++salvages;
  Log::Written().Subscribe<&Salvage::Hear>(*this);
}

Salvage::~Salvage() {
  --salvages;
}

bool Salvage::IsUnderWay() {
  return salvages > 0;
}

}  // namespace Engine
