#pragma once

namespace Game {

class MetaDataManagerComponent;

// One subject of the static data: its tables, as the load has filled them in, and the look-ups in them. A table that
// isn't filled yet is null.
//
// Look-ups match identifiers exactly, visit rows in table order, and answer none on a miss unless they say otherwise.
// Each says by its result how long the answer holds, and is written with the helper of rows.h that gives this result:
//
//   HomebaseItemData*                 one row                           FindRow(buildingData, test)
//   std::vector<HomebaseItemData*>    the rows that fit now             FindRows(buildingData, test)
//   Rows<HomebaseItemData>            the rows that fit at each walk    {buildingData, test}
//   const Table<HomebaseItemData>&    the table itself, to be read      AllRows(buildingData)
//
// The test is a lambda that takes a row. It asks for Enabled itself where disabled rows don't count.
class DataPart {
 public:
  explicit DataPart(MetaDataManagerComponent& all) : all_(&all) {}

 protected:
  MetaDataManagerComponent& All() const { return *all_; }

 private:
  MetaDataManagerComponent* all_;
};

}  // namespace Game
