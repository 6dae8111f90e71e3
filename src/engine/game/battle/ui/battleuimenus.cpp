// The part of BattleUI that draws what the battle's state offers: the menu, the enemies, the party.
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/attackbox.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/layout.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "script/answered.hpp"
#include "utils/texts.hpp"

namespace panel {
namespace {

using script::Any;

// All three show a page of rows at a time.
constexpr int rows = 3;
constexpr double first_row_y = 50;
constexpr double row_height = 30;
constexpr double heart_drop = 10;  // below the top of a row, as are an enemy's signs
constexpr double up_arrow_y = 70;
constexpr double down_arrow_y = 120;

// The menu.
constexpr int columns = 2;
constexpr double column_width = 230;
constexpr double menu_heart_x = 5;
constexpr double menu_text_x = 30;
constexpr double menu_arrow_x = 470;
constexpr double head_width = 30;
constexpr double description_x = 500;
constexpr double description_line_height = 32;

// The lists of enemies and of the party.
constexpr double list_arrow_x = 20;
constexpr double list_heart_x = 55;
constexpr double name_x = 80;
constexpr double sign_spacing = 20;
constexpr double xact_x = 142;  // and the width of the longest name
constexpr double comment_gap = 60;
constexpr double comment_limit = 415;  // a comment whose middle would reach this is squeezed
constexpr double heading_y = 39;
constexpr double bar_drop = 5;
constexpr double bar_height = 16;
constexpr double bar_text_inset = 4;
constexpr double enemy_bar_width = 81;
constexpr double health_x = 420;
constexpr double lone_health_x = 510;  // without mercy bars
constexpr double mercy_x = 520;
constexpr double party_bar_x = 400;
constexpr double party_bar_width = 101;

constexpr Color grey(double level) { return {level, level, level}; }

Texture* textureOf(const Any& texture_or_id) {
  return texture_or_id.isText() ? Assets->getTexture(texture_or_id) : texture_or_id.object<Texture>();
}

// The guard keeps an empty or negative width from reaching the renderer, so callers may pass a
// share of zero without checking it first.
void drawBar(Color color, double x, double row_y, double width) {
  if (width <= 0) return;
  Draw->setColor(color);
  Graphics->rectangle("fill", x, row_y + bar_drop, width, bar_height);
}

// The background goes down first at full width and the share is painted over it. Rounding up keeps
// a sliver in view for a battler who is barely alive: a share of 0.01 on a bar 81 wide gives 0.81,
// drawn as 1 pixel.
void drawHealthBar(double x, double row_y, double width, double share) {
  drawBar(palette("action_health_bg"), x, row_y, width);
  drawBar(palette("action_health"), x, row_y, std::ceil(share * width));
}

void printHalfHigh(const std::string& text, Color color, double bar_x, double y) {
  Draw->setColor(color);
  Graphics->print(text, bar_x + bar_text_inset, y, 0, 1, 0.5);
}

// Rounds up like the bar beside it, so 0.3 shows as 1% and 0% appears only when nothing is left.
void printPercentage(double percent, Color color, double bar_x, double row_y) {
  printHalfHigh(utils::numberText(std::ceil(percent)) + '%', color, bar_x, row_y + bar_drop);
}

// Accepts three shapes of answer: nothing gives an empty list, a table that starts with a number
// is one colour, and any other answer must convert to a list of colours. Testing the first entry
// tells {1, 0, 0} from {{1, 0, 0}, {0, 0, 1}}.
std::vector<Color> nameColorsOf(EnemyBattler& enemy) {
  const Any answer = enemy.getNameColors();
  if (!answer) return {};
  if (answer.isTable() && answer[1].isNumber()) return {answer.to<Color>()};
  return answer.to<std::vector<Color>>("the answer of getNameColors");
}

// From left to right through all the colours.
void printGradient(const std::string& text, Font& font, const std::vector<Color>& colors, double x, double y) {
  const double count = double(colors.size());
  // The scissor in force belongs to the panel's place on the screen and would clip the two small
  // canvases, so it is lifted while they are filled. It is back before the letters are drawn to
  // the panel.
  Draw->pushScissor();
  Graphics->setScissor();
  // A strip with one pixel for each colour; three colours make it 3 by 1. The shader receives it
  // as its palette, together with that size.
  Canvas* steps = Draw->pushCanvas(count, 1);
  for (size_t i = 0; i < colors.size(); ++i) {
    Draw->setColor(colors[i]);
    Graphics->rectangle("fill", double(i), 0, 1, 1);
  }
  // Passing true goes with the unlockCanvas at the end: the strip is still needed as the shader's
  // input while a second canvas is taken for the letters. Leaving out the unlock would keep it
  // held after this call.
  Draw->popCanvas(true);
  Canvas* letters = Draw->pushCanvas(font.getWidth(text), font.getHeight());
  Draw->setColor();
  Graphics->print(text, 0, 0);
  Draw->popCanvas();
  Draw->popScissor();

  Draw->pushShader("DynGradient", script::table("colors", steps, "colorSize", std::vector<double>{count, 1}));
  Draw->drawCanvas(letters, x, y);
  Draw->popShader();
  Draw->unlockCanvas(steps);
}

// The rows around the cursor.
class Page {
 protected:
  // Picks the page from the cursor's row, which counts from 1. The integer division drops the
  // remainder: row 5 gives 4 / 3 * 3 = 3 skipped rows, and row 0 is held at 0. The font set here
  // is the one the subclasses measure with, so they can print without setting it again.
  explicit Page(BattleUI& panel)
      : ui(panel),
        battle(*game().battle),
        font(Any(Assets->getFont("main")).need<Font>()),
        skipped(std::max<lua_Integer>(0, battle.current_menu_y - lua_Integer(1)) / rows * rows) {
    Graphics->setFont(font);
  }

  // Rows 0, 1 and 2 have their tops at 50, 80 and 110. The caller subtracts the skipped rows
  // first.
  static double rowY(lua_Integer row) { return first_row_y + row_height * double(row); }  // from 0, on this page

  void drawHeart(double x) {
    Draw->setColor(battle.encounter->getSoulColor());
    Draw->draw(ui.heart_sprite, x, rowY(battle.current_menu_y - skipped - 1) + heart_drop);
  }

  // One sprite serves both arrows; the vertical scale of -1 turns it upward. The sine moves them
  // by at most 2 pixels, with opposite signs, so they drift apart and together in step.
  void drawArrows(double x, bool more_above, bool more_below) {
    const double bob = 2 * std::sin(6 * Vantora->getTime());
    Draw->setColor();
    if (more_below) Draw->draw(ui.arrow_sprite, x, down_arrow_y + bob);
    if (more_above) Draw->draw(ui.arrow_sprite, x, up_arrow_y - bob, 0, 1, -1);
  }

  BattleUI& ui;
  Battle& battle;
  Font& font;
  // Initialised from `battle`, so it has to stay declared after it: members are set up in the
  // order of declaration, whatever the order of the constructor's list.
  const lua_Integer skipped;  // rows on earlier pages
};

// Acts, spells or items, in two columns.
class MenuPage : Page {
 public:
  explicit MenuPage(BattleUI& panel) : Page(panel) {}

  void draw() {
    drawHeart(menu_heart_x + column_width * (battle.current_menu_x - 1.0));
    // Skipped rows become skipped entries, two to a row. On the second page 3 rows make 6 entries,
    // so the loop shows items 7 to 12. They fill a row before the next one starts: i = 3 lands in
    // the right column of the middle row, at x 260 and y 80.
    const lua_Integer before = skipped * columns;
    for (int i = 0; i < rows * columns && before + i < battle.menu_items.size(); ++i)
      drawEntry(battle.menu_items[before + i + 1], menu_text_x + column_width * (i % columns), rowY(i / columns));

    const std::optional<BattleMenuItem> hovered = battle.hoveredItem();
    if (hovered) drawDescription(*hovered);
    // Set on every draw of the menu, and to zero when the cursor is on no entry, so that the cost
    // of the entry hovered before does not linger.
    game().setTensionPreview(hovered ? hovered->tp() : 0);
    drawArrows(menu_arrow_x, skipped > 0, battle.menu_items.size() > before + rows * columns);
  }

 private:
  // Works from left to right, with each step handing on the x where the next begins: heads of
  // helpers, icons before the name, the name, icons after it. An entry that can't be chosen is
  // gray throughout, its own colour included; otherwise that colour applies to the name alone,
  // which is why the tint is set again afterwards.
  void drawEntry(const BattleMenuItem& entry, double x, double y) {
    const bool able = battle.canSelectMenuItem(entry);
    const Color tint = able ? Color() : namedColor("gray");
    Draw->setColor(tint);
    x = drawHelpers(entry, x, y);
    x = drawIcons(entry, false, x, y);
    Draw->setColor(able ? entry.color() : tint);
    Graphics->print(entry.name(), x, y);
    Draw->setColor(tint);
    drawIcons(entry, true, x + font.getWidth(entry.name()), y);
  }

  // This and the next answer the x at which the entry goes on.
  double drawHelpers(const BattleMenuItem& entry, double x, double y) {
    // Shows who else must take part. The member now choosing is left out, as is an id the game has
    // no member for; neither takes up room. The offset of a head shifts only its picture, not the
    // 30 pixels it occupies.
    for (const std::string& id : entry.party()) {
      PartyMember* member = game().getPartyMember(id);
      if (!member || battle.getPartyIndex(id) == battle.current_selecting) continue;
      const auto [offset_x, offset_y] = member->getHeadIconOffset();
      Draw->draw(Assets->getTexture(headIcon(*member)), x + offset_x, y + offset_y);
      x += head_width;
    }
    return x;
  }

  // An icon is a texture or its id, or {either, whether it follows the name, x offset, y offset, width}.
  double drawIcons(const BattleMenuItem& entry, bool after_name, double x, double y) {
    if (!entry.icons()) return x;
    for (const Any& given : entry.icons().to<script::Array<Any>>("the key icons")) {
      const bool bare = given.isText() || given.object<Texture>();
      // A bare texture or id is wrapped in a list of one, so the lines below read a single form.
      // Its missing second entry counts as false, which places it before the name. drawEntry calls
      // this once for each side, and the test below lets an icon through in just one of the two.
      const Any icon = bare ? Any(script::Array<Any>{given}) : given;
      if (bool(icon[2]) != after_name) continue;
      Texture* texture = textureOf(icon[1]);
      Draw->draw(texture, x + icon.get(3, 0.0), y + icon.get(4, 0.0));
      // The fifth value overrides the room the icon takes, not its drawn size. Without it the
      // texture's own width is used, or 0 if there is no texture.
      x += icon.get<double>(5, texture ? texture->getWidth() : 0);
    }
    return x;
  }

  // An empty description takes a line; only an absent one takes none.
  void drawDescription(const BattleMenuItem& entry) {
    double y = first_row_y;
    if (entry["description"]) {
      const std::string description = entry.description();
      Draw->setColor(namedColor("gray"));
      Graphics->print(description, description_x, y);
      // Moves the cost below the description by counting line breaks: two lines take 2 * 32 = 64
      // pixels, which puts the cost at y 114.
      y += description_line_height * double(std::ranges::count(description, '\n') + 1);
    }
    if (entry.tp() == 0) return;
    // Rounds down, so a cost of 12.8% is shown as 12.
    const std::string percent = utils::numberText(std::floor(entry.tp() / game().getMaxTension() * 100));
    Draw->setColor(palette("tension_desc"));
    Graphics->print(percent + "% " + game().getConfig("tpName").as<std::string>(""), description_x, y);
  }
};

// Whom an action is for, or with each one's X-Action.
class EnemyPage : Page {
 public:
  explicit EnemyPage(BattleUI& panel) : Page(panel) {}

  // Walks through the whole list of enemies instead of one page's worth, because the enemies off
  // the page decide which arrows appear.
  void draw() {
    drawHeart(list_heart_x);
    // The heading belongs to the health column, which is absent while an X-Action is being chosen:
    // drawRow then prints the action instead.
    if (mercy_bars && !for_xaction) printHalfHigh("HP", Color(), health_x, heading_y);
    if (mercy_bars) printHalfHigh("仁慈", Color(), mercy_x, heading_y);
    for (EnemyBattler* enemy : battle.getActiveEnemies())
      ui.xact_x_pos = std::max(ui.xact_x_pos, font.getWidth(enemy->name) + xact_x);

    bool more_above = false;
    bool more_below = false;
    for (int position = 1; position <= battle.enemies_index.size(); ++position) {
      EnemyBattler* enemy = battle.enemyInRow(position);
      // A gap in the list keeps its row, so the rows still match the cursor, but it is not a
      // reason to show an arrow.
      if (!enemy) continue;
      // With 3 rows skipped, position 2 gives row -2 and calls for the upper arrow, position 4
      // gives row 0 at the top of the page, and position 7 gives row 3 and calls for the lower
      // one.
      const lua_Integer row = position - skipped - 1;
      more_above |= row < 0;
      more_below |= row >= rows;
      if (row >= 0 && row < rows) drawRow(*enemy, rowY(row));
    }
    drawArrows(list_arrow_x, more_above, more_below);
  }

 private:
  void drawRow(EnemyBattler& enemy, double y) {
    const double name_end = name_x + font.getWidth(enemy.name);
    drawName(enemy, y);
    drawSigns(enemy, name_end, y + heart_drop);
    if (for_xaction)
      drawXAction(enemy, y);
    else {
      // Starts 60 pixels past the name, beyond the sign places at 20 and 40. It is drawn before
      // the bars, so they cover a comment that reaches them.
      drawComment(enemy.comment, name_end + comment_gap, y);
      if (enemy.selectable) drawHealth(enemy, y);
    }
    if (mercy_bars) drawMercy(enemy, y);
  }

  void drawName(EnemyBattler& enemy, double y) {
    const std::vector<Color> colors = nameColorsOf(enemy);
    // A gradient needs at least two colours. With one colour, that colour wins even for an enemy
    // who can't be selected; only without any does the choice between white and grey apply.
    if (colors.size() > 1) return printGradient(enemy.name, font, colors, name_x, y);
    Draw->setColor(!colors.empty() ? colors[0] : enemy.selectable ? Color() : grey(0.5));
    Graphics->print(enemy.name, name_x, y);
  }

  // The star and the mark take the places of the enemy's own first two icons.
  void drawSigns(EnemyBattler& enemy, double x, double y) {
    // A tired enemy shows the star only if canSpare agrees; for the others full mercy is enough.
    const bool star = enemy.tired ? enemy.canSpare() : enemy.mercy >= EnemyBattler::full_mercy;
    Draw->setColor();
    if (star) Draw->draw(ui.sparestar, x + sign_spacing, y);
    if (enemy.tired) Draw->draw(ui.tiredmark, x + 2 * sign_spacing, y);
    Any::of(enemy.icons).each([&](const Any& key, const Any& icon) {
      // The key is the place, counted from 1 after the name: 3 means 60 pixels past it. A key that
      // is not a number reads as 0 and is passed over.
      const double slot = key.as<double>(0);
      if (slot < 1 || (slot == 1 && star) || (slot == 2 && enemy.tired)) return;
      Draw->draw(textureOf(icon), x + slot * sign_spacing, y);
    });
  }

  void drawXAction(EnemyBattler& enemy, double y) {
    PartyBattler* chooser = battle.party[battle.current_selecting];
    if (!chooser || !battle.selected_xaction) return;
    const ChosenXAction xaction = *battle.selected_xaction;
    Draw->setColor(chooser->chara->getXActColor());
    // Id 0 stands for the action the enemy itself names for this chooser, so the text can differ
    // from row to row. Other ids carry their own name, which is then the same in each row.
    const std::string name =
        xaction.id() == 0 ? script::answered(enemy.getXAction(chooser), "getXAction") : xaction.name().value_or("");
    Graphics->print(name, ui.xact_x_pos, y);
  }

  void drawComment(const std::string& comment, double x, double y) {
    // Half its width is what a squeezed comment occupies, so the test asks where it would end
    // after squeezing. At x 260 with a width of 320 that is 420, past the limit, and it is printed
    // 160 wide at full height.
    const bool squeezed = x + font.getWidth(comment) / 2 >= comment_limit;
    Draw->setColor(grey(128 / 255.0));
    Graphics->print(comment, x, y, 0, squeezed ? 0.5 : 1, 1);
  }

  void drawHealth(EnemyBattler& enemy, double y) {
    const double x = mercy_bars ? health_x : lone_health_x;
    const double share = enemy.health / enemy.max_health;
    drawHealthBar(x, y, enemy_bar_width, share);
    if (percentages) printPercentage(share * 100, palette("action_health_text"), x, y);
  }

  void drawMercy(EnemyBattler& enemy, double y) {
    // Background, then either the cross or the yellow share. The early return leaves a crossed-out
    // bar without a share or a percentage. With no mercy the share is 0 wide and drawBar skips it.
    drawBar(enemy.selectable ? palette("battle_mercy_bg") : grey(127 / 255.0), mercy_x, y, enemy_bar_width);
    if (enemy.disable_mercy) return crossOutMercy(y);
    drawBar({1, 1, 0}, mercy_x, y, enemy.mercy / EnemyBattler::full_mercy * enemy_bar_width);
    if (percentages && enemy.selectable) printPercentage(enemy.mercy, palette("battle_mercy_text"), mercy_x, y);
  }

  static void crossOutMercy(double y) {
    const double right = mercy_x + enemy_bar_width;
    const double top = y + bar_drop + 1;
    const double bottom = y + bar_drop + bar_height;
    // A named local lasts to the end of the function and so spans both lines; an unnamed temporary
    // would be gone before the first.
    const LineWidth line_width(2);
    Draw->setColor(palette("battle_mercy_text"));
    Graphics->line(script::Rest{mercy_x, top, right, bottom});
    Graphics->line(script::Rest{mercy_x, bottom, right, top});
  }

  // Read once for each page object. drawState_ builds a new one at every draw, so a change of
  // state or configuration shows at the next draw. The base class is constructed first, which is
  // what makes `battle` usable here.
  const bool for_xaction = battle.state == Battle::State::XACTENEMYSELECT;
  const bool mercy_bars = bool(game().getConfig("mercyBar"));
  const bool percentages = bool(game().getConfig("enemyBarPercentages"));
};

class PartyPage : Page {
 public:
  explicit PartyPage(BattleUI& panel) : Page(panel) {}

  void draw() {
    drawHeart(list_heart_x);
    for (int row = 0; row < rows; ++row) {
      PartyBattler* battler = battle.party[skipped + row + 1];
      // The first missing member ends the page, so the party is taken to have no gaps, unlike the
      // list of enemies.
      if (!battler) break;
      PartyMember& member = *battler->chara;
      Draw->setColor();
      Graphics->print(member.getName(), name_x, rowY(row));
      drawHealthBar(party_bar_x, rowY(row), party_bar_width, member.getHealth() / member.getStat("health"));
    }
    drawArrows(list_arrow_x, skipped > 0, battle.party.size() > skipped + rows);
  }
};

// Between the rows of the attack boxes. In the old layout one above an empty row runs on to the left.
void drawAttackLines(BattleUI& ui) {
  const bool old = isOldLayout();
  const std::vector<AttackBox*> boxes = ui.attack_boxes.copy();
  constexpr double right = 303;
  Draw->setColor(palette("battle_attack_lines"));
  for (const int index : {2, 3}) {
    const bool taken = std::ranges::any_of(boxes, [index](AttackBox* box) { return box->index == index; });
    // The lines lie at y 78 and 116, the tops of the second and third rows. They all end at x 303,
    // so moving the left end from 77 to 2 lengthens a line from 226 to 301.
    const double left = !old ? 79 : taken ? 77 : 2;
    Graphics->rectangle("fill", left, attackRowTop(index), right - left, old ? 3 : 2);
  }
}

}  // namespace
}  // namespace panel

// EnemyPage only ever pushes this position to the right, so without a reset the column would keep
// the width of the longest name seen before.
void BattleUI::resetXACTPosition_() { xact_x_pos = panel::xact_x; }

// Draws at most one page, and none in states that offer no list. The attack lines are decided
// separately, since `attacking` can outlast the ATTACKING state.
void BattleUI::drawState_() {
  const Battle::State state = game().battle->state;
  if (state == Battle::State::MENUSELECT)
    panel::MenuPage(*this).draw();
  else if (state == Battle::State::ENEMYSELECT || state == Battle::State::XACTENEMYSELECT)
    panel::EnemyPage(*this).draw();
  else if (state == Battle::State::PARTYSELECT)
    panel::PartyPage(*this).draw();
  const AttackBox* box = attack_boxes[1];
  // The first box speaks for the rest. With no boxes at all nothing counts as hidden, and
  // `attacking` alone is enough to draw the lines.
  const bool hidden = box && !box->visible;  // behind the words of a scene
  if (state == Battle::State::ATTACKING || (attacking && !hidden)) panel::drawAttackLines(*this);
}
