// What nearly every file above the engine needs, parsed once. Include what you use all the same.
#pragma once

#include "cmake/precompiled.h"
#include "engine/assets/catalogue.h"
#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/ordered_map.h"
#include "engine/base/text.h"
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
