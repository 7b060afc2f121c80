/*
 * Registers a single asset and a family at namespace scope, then looks them up by address and
 * type. The registrations last for the whole run, while a made asset lives as long as somebody
 * holds it.
 */
#include "engine/assets/catalogue.h"

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

struct Paint {
  std::string name;
};
const Asset<Paint> redPaint("Paints/Red", [] { return std::make_shared<Paint>("the red"); });
// The family is asked with the part of the address after its prefix, and null means that it has no
// such asset.
const AssetFamily<Paint> mixedPaints("Paints/", [](std::string_view name) {
  return name.ends_with("ish") ? std::make_shared<Paint>(std::string(name)) : nullptr;
});

TEST(Catalogue, SharesAnAssetWhileItIsHeld) {
  std::shared_ptr<Paint> held = Catalogue::Find<Paint>("Paints/Red");
  held->name = "changed";
  EXPECT_EQ(redPaint.Get()->name, "changed");
  // This drops the last holder, so the next Get makes a new object and the changed name is gone.
  held.reset();
  EXPECT_EQ(redPaint.Get()->name, "the red");

  EXPECT_EQ(Catalogue::Find<Paint>("Paints/Bluish")->name, "Bluish");
  EXPECT_FALSE(Catalogue::Find<Paint>("Paints/Blue"));
  EXPECT_FALSE(Catalogue::Find<Template>("Paints/Red"));
  EXPECT_THROW(Asset<Paint>("Paints/Red", nullptr), std::logic_error);
}

Task<> NoteWhenLoaded(std::string address, std::vector<std::string>* loaded) {
  const std::shared_ptr<Paint> paint = co_await Catalogue::Load<Paint>(address);
  loaded->push_back(paint ? paint->name : "none");
}

TEST(Catalogue, EndsLoadsInTheOrderOfAsking) {
  // Holding the red paint means its load has nothing left to make, yet it must not overtake the
  // two asked for earlier.
  const std::shared_ptr<Paint> madeAlready = redPaint.Get();
  std::vector<std::string> loaded;
  for (const char* address : {"Paints/Greenish", "Nothing", "Paints/Red"}) (void)NoteWhenLoaded(address, &loaded);
  FrameLoop::Step(0.01);
  EXPECT_EQ(loaded, (std::vector<std::string>{"Greenish", "none", "the red"}));
}

TEST(Catalogue, KeepsTemplatesThatALoopHasMade) {
  for (const std::string tag : {"Oak", "Ash"}) {
    // The variable dies with each round, but what it registered has to stay findable.
    const Template tree("Test/Trees/" + tag, [tag](GameObject& root) { root.Tag = tag; });
  }
  EXPECT_EQ(Instantiate(*Catalogue::Find<Template>("Test/Trees/Oak")).Tag, "Oak");
}

}  // namespace
}  // namespace Engine
