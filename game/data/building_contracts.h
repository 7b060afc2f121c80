/*
 * Interfaces through which a building can be asked for its footprint on the grid, its production
 * and its storage without naming a concrete record type; virtual inheritance lets one class
 * implement several of them and still hold a single Referable.
 */
#pragma once

#include "game/data/item_contracts.h"
#include "game/data/values/typed_collections.h"

namespace Game {

struct GridOccupancy;

// What the homebase asks about its buildings.

class IPlacableItem : public virtual Engine::Referable {
 public:
  virtual int CellWidth() const = 0;
  virtual int CellDepth() const = 0;
  virtual const GridOccupancy& GridOccupation() const = 0;
  virtual int Layer() const = 0;
};

class IProductionStation : public virtual Engine::Referable {
 public:
  virtual int ProductionEarlyCollect() const = 0;
  virtual const ResourceList& ProductionResourcesCapacity() const = 0;
  virtual const ResourceList& HourlyProductionResources() const = 0;
};

class IStorageStation : public virtual Engine::Referable {
 public:
  virtual const CategoryList& ResourceCapacity() const = 0;
};

}  // namespace Game
