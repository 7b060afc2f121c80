#pragma once

#include <string>

namespace Game {

class CategoryData;
class ResourceList;

// Reports that a cost was paid for one piece of something: a weapon, its repair, a building.
void TrackPaidWork(const std::string& transactorId, const std::string& productId, const ResourceList& cost,
                   const std::string& receivedId, const CategoryData* category);

}  // namespace Game
