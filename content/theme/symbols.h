/*
 * Names the letters of the symbol font that the theme draws as icons. SpriteOf casts a Symbol
 * straight to char32_t and draws that letter, so each number has to be the font's own code for it;
 * the order of the entries means nothing.
 */
#pragma once

namespace Game::Theme {

// Letters of the symbol font, named after what they mean here. The font's style sheet lists the others.
// clang-format off
enum class Symbol : char32_t {
  // None is no letter: SpriteOf returns null for it, and a tab given it gets no icon. The other
  // codes lie in Unicode's private use area, so they mean something in this font only.
  None = 0, Add = 0xF415, Alert = 0xF026, Armour = 0xF498, Back = 0xF04D, Book = 0xF0BE,
  Bookmark = 0xF0C0, Chat = 0xF369, Check = 0xF12C, Clock = 0xF150, Close = 0xF156, Clothes = 0xF53F,
  Crown = 0xF1A5, Discard = 0xF1C0, Down = 0xF140, Edit = 0xF3EB, Emoji = 0xF1F2, Everything = 0xF570,
  Eye = 0xF208, Fire = 0xF238, Flag = 0xF23B, Forward = 0xF054, Gift = 0xF2A1, Heading = 0xF390,
  Health = 0xF2D1, Help = 0xF2D6, Home = 0xF2DC, Information = 0xF2FC, Left = 0xF141, Lock = 0xF33E,
  Mail = 0xF1EE, Map = 0xF34D, Menu = 0xF35C, Move = 0xF1B6, News = 0xF395, Person = 0xF004,
  People = 0xF00E, Place = 0xF34E, Play = 0xF40A, Recycle = 0xF44C, Refresh = 0xF450, Remove = 0xF374,
  Repair = 0xF5B7, Right = 0xF142, Run = 0xF46E, Search = 0xF349, Send = 0xF48A, Settings = 0xF493,
  Shop = 0xF110, Sort = 0xF4BF, Sound = 0xF57E, Speed = 0xF241, Star = 0xF4CE, Sunset = 0xF59A,
  Sword = 0xF4E5, Tree = 0xF405, Trophy = 0xF538, Turn = 0xF467, Up = 0xF143, Upgrade = 0xF05E,
  Water = 0xF58C, Aim = 0xF1A4, Box = 0xF3D6, Rounds = 0xF1D8, Cold = 0xF382, Poison = 0xF0A7,
  Hand = 0xF1B7, Calendar = 0xF0ED, Flower = 0xF24A, Skip = 0xF211, Walk = 0xF583, Wall = 0xF2C1,
  ArrowDown = 0xF045, ArrowDownLeft = 0xF042, ArrowDownRight = 0xF043,
};
// clang-format on

}  // namespace Game::Theme
