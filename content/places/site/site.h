#pragma once

#include <span>

#include "content/kit/scenery/landscape.h"
#include "content/places/site/region.h"
#include "game/data/enumerations/encounter_enumerations.h"

namespace Game {
class EncounterSpawner;
class TriggerBaseComponent;
}  // namespace Game

namespace Game::Armoury {
struct Hazard;
}

namespace Game::Places {

using Engine::Vector2;
using Engine::Vector3;
using Points = std::vector<Vector2>;

inline constexpr float facingCamera = 180;

inline Vector3 OnGround(Vector2 point) {
  return {point.x, 0, point.y};
}

// Whoever walks into it sets something off.
struct Zone {
  Vector2 Middle;
  float Radius;
};
void AddZone(Engine::GameObject& object, Zone zone);

// A piece of a level while it is being built: a shell, a module, or a part of one. It knows what room is taken, so that
// what is put by chance leaves ways between things. Points count from its object; the camera looks along their y.
// Its chance is the same on every device.
class Site {
 public:
  Site(Engine::GameObject& root, const Places::Region& region, Kit::Plot plot, uint32_t seed);

  Engine::GameObject& Root() const { return root_; }
  const Places::Region& Region() const { return region_; }
  Kit::Plot Plot() const { return plot_; }
  Kit::Ground& Ground() const { return ground_; }
  float Random(float least = 0, float most = 1) { return random_.Fraction(least, most); }

  // The ground
  void Path(const Points& points, float width = 1.7f);
  void Yard(Vector2 middle, float radius);
  void Cover(Vector2 from, Vector2 to, float radius, Kit::Paint paint);  // mud, ash
  void Crust(Vector2 from, Vector2 to, float radius, Kit::Paint paint);  // snow, ice, salt
  void Scorch(Vector2 point, float radius) { land_.Scorch(point, radius); }
  void Pond(Vector2 from, Vector2 to, float radius);
  void Bridge(Vector2 from, Vector2 to);  // planks, with the water below them; ponds may end at its sides

  // Models
  Engine::GameObject& Lay(std::string_view model, Vector2 point, Kit::Standing standing = {});  // to walk through
  Engine::GameObject& Put(std::string_view model, Vector2 point, Kit::Standing standing = {});  // solid and round
  Engine::GameObject& Raise(std::string_view model, Vector2 point, float heading = facingCamera, float scale = 1);
  void Float(std::string_view model, Vector2 point, float heading);            // in a pond
  void Block(Vector2 point, float radius);                                     // for a model that is solid only in part
  void PutAll(std::string_view model, const Points& points, float scale = 1);  // each a little different
  void Row(std::string_view model, const Points& corners, bool isSolid = true);  // end to end, along its x
  void Ring(std::string_view model, Vector2 middle, float radius, int count);    // open towards the camera
  void Campfire(Vector2 point);
  void Lamp(Vector2 point, float heading = facingCamera);
  void Glow(Vector2 point, float height, Engine::Color color);
  void Smoke(Vector2 point, float height);
  void Settle();  // the models so far will never move, and share their draw calls

  // What is played with: site_spawners.cpp
  Engine::GameObject& Spot(std::string_view address, Vector2 point);  // "Spots/BuriedLoot", "Props/CampFire"
  void RopeClimb(Vector2 foot);                                       // with something buried on top
  EncounterSpawner& Spawner(const std::string& id, EncounterSpawnType category, const Points& points);
  void Boxes(const Points& points) { Spawner("Boxes", EncounterSpawnType::container, points); }
  void PowderKegs(const Points& points) { Spawner("Kegs", EncounterSpawnType::harvestable, points); }
  void Treasure(Vector2 point) { Spawner("Treasure", EncounterSpawnType::rarityContainer, {point}); }
  void Companion(const std::string& name, std::string_view number, Vector2 point);  // of a row in FakePlayerData

  // What comes when its time has come: site_ambushes.cpp
  EncounterSpawner& Ambush(const std::string& entity, const Points& places, Zone zone);
  EncounterSpawner& Ambush(const std::string& entity, const Points& places, TriggerBaseComponent& trigger);
  EncounterSpawner& Chief(const std::string& entity, Vector2 place, Zone zone);  // with music of his own
  TriggerBaseComponent& Felled(EncounterSpawner& watched);                       // at each death of what it has placed
  TriggerBaseComponent& Used(Engine::GameObject& spot);                          // a fire that is lit
  TriggerBaseComponent& After(float seconds);
  TriggerBaseComponent& Every(float seconds, float first, int times);
  TriggerBaseComponent& ByTheClock(int seconds);  // at the same moments for all players of a place, whenever they came
  void Danger(const Armoury::Hazard& hazard, Vector2 point, TriggerBaseComponent& trigger);
  void Sound(std::string event, Vector2 point, TriggerBaseComponent& trigger);
  void Sound(std::string event, Zone zone);  // once, from its middle

  // What modules have besides
  void AddHarvest();
  void AddEnemies(int guards, int pack);

  // What grows where nothing else is: site_wilds.cpp
  void GrowThickets(float share);  // from 0 to 1
  void GrowFrame();                // around an open middle
  void GrowVerges();               // along the ways
  void GrowRim(Kit::Plot whole);   // around the plot

  // Room
  enum class Ways { Count, AreFree };
  void Claim(Vector2 from, Vector2 to, float radius);
  void Reserve(Kit::Plot plot) { reserved_.push_back(plot); }  // for another site
  float RoomAt(Vector2 point, Ways ways = Ways::Count) const;  // metres to the nearest thing

 private:
  struct Taken {
    Vector2 from, to;
    float radius;
    bool isWay;
  };

  Vector2 FindRoom(Ways ways, float wanted, float margin, const std::function<bool(Vector2)>& suits = {});
  std::string_view AnyOf(std::span<const std::string_view> models);
  std::string_view AnyTree();
  void ForEachSeed(Kit::Plot plot, float apart, const std::function<void(Vector2)>& sow);
  void Grow(const std::function<float(Vector2)>& densityAt);
  bool WouldHideAWay(Vector2 point) const;

  Engine::GameObject& root_;
  const Places::Region& region_;
  Kit::Plot plot_;
  Kit::Ground& ground_;
  Engine::GameObject& scenery_;
  Kit::Landscape land_;
  Engine::Random random_;
  std::vector<Taken> taken_;
  std::vector<Kit::Plot> reserved_;
};

uint32_t SeedOf(std::string_view name);
Vector2 NearestOnLine(Vector2 point, Vector2 from, Vector2 to);
inline Kit::Plot Around(Vector2 middle, Vector2 reach) {
  return {middle - reach, middle + reach};
}

}  // namespace Game::Places
