// The plain tables in the lists of a Shop.
#pragma once

#include "engine/game/common/data/item.hpp"
#include "utils/colors.hpp"

// How a good is offered. Registering it fills in what isn't given, from the item.
struct GoodOptions : script::Table {
  using Text = std::optional<std::string>;
  KEY(Text, name)
  KEY(Text, description)
  KEY(std::optional<double>, price)
  KEY(std::optional<script::Table>, bonuses)  // stat to number, for the preview only
  KEY(std::optional<Color>, color)
  KEY(std::optional<double>, stock)  // how many are left; absent: no end of them
  KEY(Text, flag)                    // the shop's flag that keeps the stock

  bool isSoldOut() const { return stock() && *stock() <= 0; }
};

struct Good : script::Table {
  KEY(Item&, item)  // the player gets copies of it
  KEY(GoodOptions, options)

  double price() const { return options().price().value_or(0); }
};

// {label, target}: in the main menu a state or a function, in the sell menu the id of a storage.
struct ShopOption : script::Table {
  static ShopOption of(const char* label, const char* target) {
    return Any(script::Array<Any>{label, target}).to<ShopOption>();
  }
  std::string label() const { return (*this)[1].to<std::string>("the label of a shop's option"); }
  Any target() const { return (*this)[2]; }
};

// {name, {color = ...}}
struct Topic : script::Table {
  static Topic of(const std::string& name, Color color) {
    return Any(script::Array<Any>{name, script::table("color", color)}).to<Topic>();
  }
  std::string name() const { return (*this)[1].to<std::string>("the name of a topic"); }
  Color color() const { return utils::colorOf((*this)[2]["color"]); }
};

// {position, successor}: a topic that takes another's place once a flag of the shop has a value.
struct TopicReplacement : script::Table {
  struct Successor : script::Table {
    KEY(std::string, name)
    KEY(std::string, flag)
    KEY(Any, value)  // true, unless it is given
    KEY(Color, color)
  };
  static TopicReplacement of(int position, const Successor& successor) {
    return Any(script::Array<Any>{position, successor}).to<TopicReplacement>();
  }
  int position() const { return (*this)[1].to<int>("the position of a topic"); }
  Successor successor() const { return (*this)[2].to<Successor>("a topic's replacement"); }
};

// Where leaving leads: the first of menu, x and marker that is given decides. With none the party stays where it was.
struct LeaveOptions : script::Table {
  using Text = std::optional<std::string>;
  KEY(bool, menu)
  KEY(Text, map)  // the current one, unless given
  KEY(std::optional<double>, x)
  KEY(std::optional<double>, y)
  KEY(Text, marker)
  KEY(Text, facing)

  bool saysAnything() const { return menu() || map() || x() || marker() || facing(); }
};
