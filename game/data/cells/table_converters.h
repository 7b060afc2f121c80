#pragma once

namespace Engine {
class Serializer;
}

namespace Game {

// Makes a serialiser read the cells of data tables. The first converter that accepts a type reads it.
void RegisterTableConverters(Engine::Serializer& serializer);

}  // namespace Game
