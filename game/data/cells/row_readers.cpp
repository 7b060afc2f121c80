#include "engine/json/serializer.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_variant_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

using Reading = Engine::Converter::Reading;

// Reads rows that come in runs, one item after another: the first row of a run tells all, those that follow only what
// differs, and the row of the last level ends it.
template <class Record>
class TemplatedRowReader : public Engine::ConverterFor<Record> {
 protected:
  Reading Read(const Engine::Json& row, Record& target, Engine::Serializer& serializer) override {
    if (firstOfRun_) target = *firstOfRun_;
    serializer.ReadPlainly(row, target);
    if (target.Level() == lastLevel) {
      firstOfRun_.reset();
    } else if (!firstOfRun_) {
      firstOfRun_ = std::make_unique<Record>(target);
    }
    return Reading::Converted;
  }

 private:
  static constexpr int lastLevel = 50;

  std::unique_ptr<Record> firstOfRun_;  // a copy: the row itself ends with its table if that can't be read
};

class WeaponDataConverter : public TemplatedRowReader<WeaponData> {};

class GearDataConverter : public TemplatedRowReader<GearData> {
  Reading Read(const Engine::Json& row, GearData& target, Engine::Serializer& serializer) override {
    TemplatedRowReader::Read(row, target, serializer);
    target.FindVariants();
    return Reading::Converted;
  }
};

// Registers the tag that the row is named after.
class GearVariantDataConverter : public Engine::ConverterFor<GearVariantData> {
  Reading Read(const Engine::Json& row, GearVariantData& target, Engine::Serializer& serializer) override {
    serializer.ReadPlainly(row, target);
    GameplayEffects::GameplayTags::RegisterTag(target.ID());
    return Reading::Converted;
  }
};

static const Engine::BoundConverter<WeaponData, WeaponDataConverter> weapon;
static const Engine::BoundConverter<GearData, GearDataConverter> gear;
static const Engine::BoundConverter<GearVariantData, GearVariantDataConverter> gearVariant;

}  // namespace Game
