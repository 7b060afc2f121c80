#pragma once

#include <functional>

#include "engine/reflect/type.h"

namespace Engine {

// Shows every date that is saved with an object of a described class, to be changed where it is. Objects that several
// share are visited once; what plain pointers name belongs to somebody else.
void ForEachSavedDate(void* object, const Class& about, const std::function<void(DateTime&)>& change);

}  // namespace Engine
