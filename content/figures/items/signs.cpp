/*
 * Enters pictures for emojis, classes, shop shelves and offers, and the few models that serve just
 * these. Small classes do this in their constructors and keep nothing afterwards; the arrays
 * merely run them in a row. A picture is made either of one named model or by a lambda that places
 * named models on a stage. Models are known by string alone, so renaming an item means changing it
 * here too, and the order of construction between source files is not fixed, unlike the order
 * within this one.
 */
#include "content/kit/model.h"
#include "content/kit/studio.h"

// Pictures that stand for something else: what figures say, the classes of weapons and enemies, the shop's shelves.
namespace Game::Figures {
namespace {

using Engine::GameObject;
using Kit::PictureOfModel;
using Kit::Shape;
namespace Palette = Kit::Palette;

constexpr Kit::Paint alarmRed = 0xF03C38;
// Emoji takes the direction from here but sets its own roll, so moving this camera moves those
// pictures as well.
constexpr Kit::Shot fromTheFront{.From = {-0.2, 0.15, 1}};

// So many fingers are stretched, counted from the thumb's side.
void DrawHandSign(Shape& shape, int stretched, Kit::Paint skin = Palette::skin,
                  Kit::Paint sleeve = Palette::blueCloth) {
  shape.Box({0, 0.25, 0}, {0.54, 0.48, 0.2}, skin, {.Bevel = 0.08});
  // The thumb is not part of the count and stands out whatever is stretched.
  shape.Box({0.33, 0.28, 0.03}, {0.15, 0.36, 0.16}, skin, {.Bevel = 0.05, .Turn = {0, 0, -38}});
  for (int finger = 0; finger < 4; ++finger) {
    // Gives 0.21, 0.07, -0.07 and -0.21. The thumb is at positive x, so finger 0 is the one next
    // to it.
    const float across = 0.21f - 0.14f * static_cast<float>(finger);
    // A stretched finger is shorter the further it stands from 0.05: 0.44, 0.51, 0.46 and 0.39 in
    // turn. A bent one is 0.2. With stretched at 0 this is a fist, and from 4 on an open hand.
    const float length = finger < stretched ? 0.52f - std::abs(across - 0.05f) * 0.5f : 0.2f;
    // Half the length is added so that fingers of different length all start at y 0.4. Bent ones
    // come 0.07 forward, and the turn, about 5 degrees at the outside, fans them out.
    shape.Box({across * 1.06f, 0.4f + length / 2, finger < stretched ? 0 : 0.07f}, {0.13, length, 0.17}, skin,
              {.Bevel = 0.045, .Turn = {0, 0, -across * 25}});
  }
  shape.Box({0, -0.14, 0}, {0.46, 0.2, 0.26}, sleeve);
  shape.Box({0, -0.01, 0}, {0.54, 0.13, 0.32}, Palette::fur, {.Bevel = 0.05});
}

class Emoji {
 public:
  // Hand, for example, becomes the model EmojiHand and the picture 2d/Emoji/Hand. The prefix keeps
  // the model's name apart from an item's.
  Emoji(const std::string& name, Kit::Model::Builder build, float lean = 0) {
    const Kit::Model model("Emoji" + name, std::move(build));
    const PictureOfModel picture("2d/Emoji/" + name, "Emoji" + name, {.From = fromTheFront.From, .Roll = lean});
  }
};

const Emoji handEmoji("Hand", [](Shape& shape) { DrawHandSign(shape, 4); });
// The one stretched finger points up as drawn; the lean of 80 lays it over to the right.
const Emoji pointEmoji("Handpoint", [](Shape& shape) { DrawHandSign(shape, 1); }, 80);
const Emoji waveEmoji(
    "Handwave",
    [](Shape& shape) {
      DrawHandSign(shape, 4);
      shape.BothSides([&] { shape.Limb({{0.58, 0.55, 0}, {0.55, 0.75, 0}, {0.44, 0.92, 0}}, 0.035, Palette::gold); });
    },
    22);
const Emoji handshakeEmoji("Handshake", [](Shape& shape) {
  // Turned by 112 degrees, the fingers point inwards and slightly down. The hands are 0.16 apart
  // along z, so they pass each other instead of filling the same space.
  shape.At({{0.42, 0, 0.08}, {0, 0, 112}, {1, 0.85, 1}}, [&] { DrawHandSign(shape, 4); });
  // The scale of -1 along x makes this the mirror image of the first hand, which is why its turn
  // has the opposite sign.
  shape.At({{-0.42, 0, -0.08}, {0, 0, -112}, {-1, 0.85, 1}},
           [&] { DrawHandSign(shape, 4, 0xA86C48, Palette::redCloth); });
});

const Emoji aggroEmoji(
    "Aggro",
    [](Shape& shape) {
      shape.Box({0, 0.62, 0}, {0.19, 0.7, 0.16}, alarmRed, {.Bevel = 0.05, .Taper = 1.7});
      shape.Box({0, 0.1, 0}, 0.22, alarmRed, {.Bevel = 0.06});
    },
    8);
const Emoji warnedEmoji(
    "ReceiveBroadcastAggro",
    [](Shape& shape) {
      // From the front, positive x is on the left of the picture. The hook of the question mark
      // therefore begins at x 0.22 and swings over to negative x.
      shape.Limb({{0.22, 0.74, 0},
                  {0.13, 0.9, 0},
                  {-0.08, 0.92, 0},
                  {-0.22, 0.79, 0},
                  {-0.19, 0.61, 0},
                  {0, 0.48, 0},
                  {0, 0.3, 0}},
                 0.095, Palette::gold);
      shape.Box({0, 0.1, 0}, 0.21, Palette::gold, {.Bevel = 0.06});
    },
    8);
const Emoji unavailableEmoji("Unavailable", [](Shape& shape) {
  shape.Hoop({0, 0, 0}, 0.42, 0.085, alarmRed, {.Sides = 16, .Turn = {90, 0, 0}});
  // The ends lie about 0.42 from the middle, the ring's own radius, so the bar stops within the
  // ring.
  shape.Rod({-0.3, -0.3, 0}, {0.3, 0.3, 0}, 0.075, alarmRed);
});
const Emoji doorEmoji("Door", [](Shape& shape) {
  // The door is built in layers towards the viewer: the frame's front is at z 0.02, the boards' at
  // 0.07 and the hinges' at 0.1. A piece moved back would sink into the one behind it.
  shape.Box({0, 0, -0.04}, {0.86, 1.2, 0.12}, Palette::bark);
  for (const float board : {-0.23f, 0.f, 0.23f}) {
    shape.Box({board, -0.03, 0.02}, {0.22, 1.06, 0.1}, Palette::paleWood, {.Bevel = 0.02});
  }
  for (const float hinge : {-0.32f, 0.28f}) {
    shape.Box({0.14, hinge, 0.08}, {0.5, 0.09, 0.04}, Palette::darkIron, {.Bevel = 0.01});
  }
  shape.Blob({-0.22, -0.04, 0.11}, 0.075, Palette::gold);
});

// Uses a stage instead of a Shape because it consists of models that exist already and just need
// placing.
const PictureOfModel campfireEmoji("2d/Emoji/FireCamp", [](GameObject& stage) {
  Kit::Place(stage, "FirePit");
  Kit::Place(stage, "Flame", {.Position = {0, 0.15, 0}, .Scale = 1.2});
});

// One bar is turned by 45 degrees and its mirror image crosses it. It is a model of its own so
// that ToolEmoji can lay it over a tool by name.
const Kit::Model crossModel("RedCross", [](Shape& shape) {
  shape.BothSides([&] { shape.Box({0, 0, 0}, {0.15, 0.66, 0.1}, alarmRed, {.Turn = {0, 0, 45}}); });
});

class ToolEmoji {
 public:
  ToolEmoji(const std::string& name, const std::string& model, float lean, bool isBroken = false) {
    const PictureOfModel picture(
        "2d/Emoji/" + name,
        [=](GameObject& stage) {
          Kit::Place(stage, model,
                     {.Turn = Engine::ToAngles(Engine::FromAngles({0, 0, lean}) * Engine::FromAngles({0, -90, 0}))});
          // Placed at z 0.2, in front of the tool.
          if (isBroken) Kit::Place(stage, "RedCross", {{-0.32, -0.02, 0.2}});
        },
        fromTheFront);
  }
};
// The leans repeat those given to ItemModel::Held, so emoji and item picture look alike. Addresses
// and models are spelled differently in places, as with PickAxe and Pickaxe.
const std::array toolEmojis{ToolEmoji("Axe", "Axe", 24), ToolEmoji("BrokenAxe", "Axe", 24, true),
                            ToolEmoji("PickAxe", "Pickaxe", 38), ToolEmoji("BrokenPickaxe", "Pickaxe", 38, true),
                            ToolEmoji("Shovel", "Shovel", 220)};

// A class is shown by its plainest weapon, in colour and as a white shape.
class WeaponClass {
 public:
  WeaponClass(const std::string& name, const std::string& model, float lean = -32) {
    // Held things face along z, so a camera on the x side sees their profile. Both pictures use
    // this one shot, which makes their outlines match.
    const Kit::Shot shot{.From = {1, 0, 0}, .Roll = lean, .Size = {96, 96}};
    const PictureOfModel coloured("2d/Classes/" + name, model, shot);
    const PictureOfModel white(
        "2d/Classes/" + name + "White",
        [model](GameObject& stage) { Kit::Show(stage, model).Overrides().SetColor("_FlashColor", {}); }, shot);
  }
};
// The billhook passes the lean of its item picture. The others take the default of -32, which for
// the bow differs from the -40 of its item.
const std::array weaponClasses{WeaponClass("Melee", "Billhook", 26), WeaponClass("Bow", "Longbow"),
                               WeaponClass("Pistol", "Revolver"),    WeaponClass("Shotgun", "Shotgun"),
                               WeaponClass("SMG", "Stuttergun"),     WeaponClass("Assault", "PatrolRifle"),
                               WeaponClass("Sniper", "LongRifle"),   WeaponClass("Heavy", "PotLauncher")};

const Kit::Model skullModel("Skull", [](Shape& shape) {
  shape.Box({0, 0.5, 0}, {0.8, 0.68, 0.66}, Palette::fur, {.Bevel = 0.2});
  // The teeth reach down to about y 0 while the head ends at 0.16, so their lower part shows. At
  // 0.14 wide and 0.15 apart they leave a narrow gap.
  for (const float tooth : {-0.15f, 0.f, 0.15f}) shape.Box({tooth, 0.12, 0.16}, {0.14, 0.26, 0.26}, Palette::fur);
  shape.BothSides(
      [&] { shape.Box({0.16, 0.48, 0.31}, {0.21, 0.22, 0.08}, Palette::ink, {.Bevel = 0.035, .Turn = {0, 0, 12}}); });
});
const Kit::Model hoofprintModel("Hoofprint", [](Shape& shape) {
  shape.BothSides([&] {
    // The inner edge starts at x 0.05, so the half and its mirror image leave a cleft 0.1 wide at
    // the bottom.
    shape.Plate({{0.05, 0}, {0.3, 0.02}, {0.38, 0.28}, {0.28, 0.6}, {0.1, 0.8}}, Palette::hemp,
                {.Middle = {0.2, 0.3}, .Edge = Palette::hide});
    shape.Blob({0.28, -0.18, 0}, {0.1, 0.12, 0.05}, Palette::hemp);
  });
});
const PictureOfModel undeadClass("2d/Classes/Undead", "Skull", fromTheFront);
const PictureOfModel critterClass("2d/Classes/Critter", "Hoofprint", fromTheFront);
const PictureOfModel magicalClass("2d/Classes/Magical", "Flame", fromTheFront);
const PictureOfModel humanClass("2d/Classes/Human", "Punch", fromTheFront);

// Goods as the shop shows them: one thing, and perhaps two smaller ones before it.
PictureOfModel Goods(const std::string& address, const std::string& main, const std::string& left = {},
                     const std::string& right = {}) {
  // Copies the names, since the lambda may outlive the arguments of this call.
  const auto arrange = [=](GameObject& stage) {
    Kit::Place(stage, main, {.Scale = 1.25});
    // Left means left in the picture, which is positive x from the front. An omitted name is empty
    // and places nothing, so an offer can show one, two or three things.
    if (!left.empty()) Kit::Place(stage, left, {{0.27, 0, 0.32}, {0, 15, -10}, 0.68});
    if (!right.empty()) Kit::Place(stage, right, {{-0.32, 0, 0.24}, {0, -20, 12}, 0.6});
  };
  return {address, arrange, {.Size = {256, 256}}};
}
// Repeating a name is fine: the same model is placed again, smaller and turned.
const std::array shopShelves{Goods("2d/Shop/GemStore", "Gem", "Gem", "Gem"),
                             Goods("2d/Shop/FoodStore", "Food", "Food", "Water"),
                             Goods("2d/Shop/BoxStore", "WardensCrate", "SmithsCrate", "TravellersBag"),
                             Goods("2d/Shop/BundleStore", "TravellersBag", "Gem", "Food"),
                             Goods("2d/Shop/PassStore", "CircleToken", "Gem", "HuntersChest")};
// Timber, for example, shows Wood at 1.25 with Plank at 0.68 before it on the left. These factors
// come on top of the 0.55 that Goods has already built into the items from this folder.
const std::array offers{Goods("2d/Offers/Newcomer", "HealthPack", "Longbow", "Hide"),
                        Goods("2d/Offers/Wanderer", "HealthPack", "BillhookRare", "Hide"),
                        Goods("2d/Offers/Warden", "HealthPack", "RevolverRare", "Cloth"),
                        Goods("2d/Offers/Builder", "Wood", "Stone", "Plank"),
                        Goods("2d/Offers/Smith", "IronBar", "Brick", "Powder"),
                        Goods("2d/Offers/Road", "Water", "HealthPack", "Rope"),
                        Goods("2d/Offers/HesksCart", "Cloth", "Hide", "Fibre"),
                        Goods("2d/Offers/HesksDozen", "HealthPack", "HealthPack", "HealthPack"),
                        Goods("2d/Offers/HesksPledge", "HuntersChest", "Rope"),
                        Goods("2d/Offers/TravellersBag", "TravellersBag"),
                        Goods("2d/Offers/HuntersChest", "HuntersChest"),
                        Goods("2d/Offers/SmithsCrate", "SmithsCrate"),
                        Goods("2d/Offers/WardensCrate", "WardensCrate"),
                        Goods("2d/Offers/DailyGems", "Gem"),
                        Goods("2d/Offers/PedlarGems", "Gem", "Gem", "Gem"),
                        Goods("2d/Offers/FoodBasket", "Food"),
                        Goods("2d/Offers/FoodSack", "Food", "Food", "Food"),
                        Goods("2d/Offers/FoodBarrel", "TravellersBag", "Food", "Food"),
                        Goods("2d/Offers/Timber", "Wood", "Plank"),
                        Goods("2d/Offers/Masonry", "Stone", "Brick"),
                        Goods("2d/Offers/Weaver", "Cloth", "Hide", "Fibre"),
                        Goods("2d/Offers/Miner", "IronOre", "IronBar"),
                        Goods("2d/Offers/Powder", "Powder", "Saltpetre", "Resin"),
                        Goods("2d/Offers/BattlePass", "CircleToken", "Gem", "HuntersChest")};

}  // namespace
}  // namespace Game::Figures
