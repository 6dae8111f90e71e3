/*
 * Gives a box its focus, its size, its measures and its drawing. Each tick update_() runs the
 * object's own update and then a reflow, in which the layout places the children, the two sizings
 * give the new size, and the children and, after a change, the parent reflow in turn. The measures
 * build on one another: around() adds up what lies outside the box, the total size scales that,
 * and a parent measures its content from the totals of its children. Focus lives in
 * Input->component_stack, which all components share and where the topmost entry that isn't
 * refused reads the keys.
 */
#include "engine/ui/component.hpp"

#include <algorithm>

#include "engine/core/meanwhile.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/stage.hpp"
#include "engine/ui/components/scrollbarcomponent.hpp"
#include "engine/ui/layouts/layout.hpp"
#include "engine/ui/sizing/fillsizing.hpp"
#include "utils/texts.hpp"

using script::castTo;

namespace {

// A child that grows reflows its parent, which reflows the other children, which may grow. What is left after this
// many rounds waits for the next tick: some sizes never settle.
constexpr int most_nested_reflows = 2;
constexpr const char* endless_nesting = "components that hold each other without end";

constexpr Color margin_color{0, 1, 1, 0.25};
constexpr Color focus_color{1, 0, 0};

// A missing side falls back on its opposite, and a missing top on the left: 4 alone gives {4, 4,
// 4, 4}, while 4 and 2 give {4, 2, 4, 2}. The bottom tries the top before the left.
Object::Four sidesFrom(double left, utils::Number top, utils::Number right, utils::Number bottom) {
  return {left, top.value_or(left), right.value_or(left), bottom.value_or(top.value_or(left))};
}

// "Total Size: (18, 28)"
template <class Values>
std::string measureLine(const std::string& label, const Values& values) {
  std::string listed;
  const auto add = [&](double value) { listed += (listed.empty() ? "" : ", ") + utils::numberText(value); };
  std::apply([&](auto... value) { (add(value), ...); }, values);
  return label + ": (" + listed + ")";
}

}  // namespace

void Component::init_(Sizing* across, Sizing* down, Any) {
  BASE(Object, init)(0, 0, 0, 0);
  setLayout(*script::make<Layout>());
  // A missing `down` takes whatever `across` ends up as, so with neither given one plain Sizing is
  // shared by both axes.
  if (!across) across = script::make<Sizing>();
  setSizing(*across, down ? *down : *across);
}

// --- the focus

void Component::setFocused_() {
  Input->component_stack.add(this);
  onFocused();
}

static bool isRefused(Component& component) {
  return std::ranges::any_of(component.getHierarchy(), [](Object* around) {
    const Component* menu = castTo<Component>(around);
    return menu && menu->refused;
  });
}

// The last one in the stack, without those that were refused: a menu takes the focus before it is opened, and mustn't
// keep the keys from the one that is there.
static Component* readerOfKeys() {
  const auto& stack = Input->component_stack;
  for (lua_Integer position = stack.size(); position > 0; --position)
    if (Component* there = stack[position].object<Component>(); there && !isRefused(*there)) return there;
  // With every entry refused, the top one gets the keys after all.
  return stack[stack.size()].object<Component>();
}

bool Component::isFocused_() {
  // Two components can be focused at once: a refused one on top of the stack, and the one further
  // down that reads the keys meanwhile.
  const auto& stack = Input->component_stack;
  return stack[stack.size()] == this || readerOfKeys() == this;
}

void Component::setUnfocused_() {
  if (!isFocused()) return;
  auto& stack = Input->component_stack;
  // Being focused means being in the stack, so the search can stop at 1 without comparing. In a
  // stack of A below a refused B, A is focused: the search passes B, removes A at 1, and B is then
  // told that it has the focus.
  lua_Integer position = stack.size();
  while (position > 1 && !(stack[position] == this)) --position;  // past those that were refused
  stack.removeAt(position);
  onUnfocused();
  if (Component* next = readerOfKeys()) next->onFocused();
}

// Wherever it waits for the focus: it would get it one day, and keep it from a menu that is there.
void Component::onRemoveFromStage_(Stage* left) {
  BASE(Object, onRemoveFromStage)(left);
  auto& stack = Input->component_stack;
  // The top entry is left to setUnfocused(), which also tells the next reader. Counting down keeps
  // the remaining positions right after a removal.
  for (lua_Integer position = stack.size() - 1; position > 0; --position)
    if (stack[position] == this) stack.removeAt(position);
  setUnfocused();
}

// --- the box

void Component::setMargins_(double left, Number top, Number right, Number bottom) {
  margins = sidesFrom(left, top, right, bottom);
}

void Component::setPadding_(double left, Number top, Number right, Number bottom) {
  padding = sidesFrom(left, top, right, bottom);
}

void Component::setScrollbar_(ScrollbarComponent& next) {
  if (scrollbar) removeChild(*scrollbar);
  // Set before the child is added, so that getComponents() never takes the new scrollbar for
  // content.
  scrollbar = &next;
  addChild(next);
}

void Component::setLayout_(Layout& next) {
  layout = &next;
  next.parent = this;
}

void Component::setSizing_(Sizing& across, Sizing& down) {
  x_sizing = &across;
  y_sizing = &down;
  across.parent = this;
  down.parent = this;
}

std::vector<Object*> Component::getComponents_() {
  std::vector<Object*> placed;
  children.each([&](Object* child) {
    // The scrollbar stands outside the box: it is neither placed by the layout nor counted as
    // content, and reflow_() updates it separately.
    if (child->parent == this && child != scrollbar) placed.push_back(child);
  });
  return placed;
}

void Component::takeSize() {
  width = x_sizing->getWidth();
  height = y_sizing->getHeight();
}

void Component::reflow_(Object* ignore) {
  if (!stage) return;
  const script::Level level(endless_nesting);
  // Counts how deep this component is in its own reflows, which a child reads below before it asks
  // for another one.
  const Meanwhile nested(reflows_under_way_, reflows_under_way_ + 1);
  layout->refresh();
  // Kept before the sizings are asked, since the comparison below decides whether the parent hears
  // of a change.
  old_width = width;
  old_height = height;
  takeSize();

  // The child that asked is passed over, because it is in the middle of its own reflow.
  for (Object* child : getComponents())
    if (Component* inner = castTo<Component>(child); inner && inner != this && inner != ignore) inner->reflow(this);

  Component* outer = castTo<Component>(parent);
  const bool resized = width != old_width || height != old_height;
  // Say the parent is in its first reflow, with a count of 1. A child that grows may start a
  // second one inside it, which raises the count to 2; a sibling that grows during that one finds
  // 2 < 2 false and leaves the rest to the next tick.
  if (resized && outer && outer->reflows_under_way_ < most_nested_reflows) outer->reflow(this);
  if (scrollbar) scrollbar->updatePosition();
}

void Component::onAddToStage_(Stage* joined) {
  BASE(Object, onAddToStage)(joined);
  refused = false;
  // Places the children and takes a size at once, so that the box has its measures before its
  // first update. The parent isn't told here.
  layout->refresh();
  takeSize();
}

void Component::update_() {
  BASE(Object, update)();
  reflow();
}

// --- measures

double Component::around(Axis axis) {
  // The scrollbar stands to the right, so it takes room only across.
  return bothSides(axis, margins.get()) + (axis == Axis::across ? getScrollbarGutter() : 0);
}

// The scale applies to the margins and the gutter too: a width of 100 with margins of 5 and 5, a
// gutter of 10 and a scale of 2 gives 240.
double Component::getTotalWidth_() { return (width + around(Axis::across)) * scale_x; }
double Component::getTotalHeight_() { return (height + around(Axis::down)) * scale_y; }
Object::Pair Component::getTotalSize_() { return {getTotalWidth(), getTotalHeight()}; }

Object::Pair Component::getWorkingSize_() {
  const Four sides = padding.get();
  return {(width - bothSides(Axis::across, sides)) * scale_x, (height - bothSides(Axis::down, sides)) * scale_y};
}

Object::Four Component::scaled(const SideList& sides) const {
  const auto [left, top, right, bottom] = sides.get();
  return {left * scale_x, top * scale_y, right * scale_x, bottom * scale_y};
}

Object::Four Component::getScaledMargins_() { return scaled(margins); }
Object::Four Component::getScaledPadding_() { return scaled(padding); }

double Component::contentAlong(Axis axis) {
  // Where unscrolled content would begin, moved by the scroll, so that scrolling cancels out of
  // the result. With a padding of 10 and a scroll of 30, start is -20; a child at -15 with a left
  // margin of 5 and an extent of 60 reaches -15 + 20 - 5 + 60 = 60.
  const double start = along(axis, padding.get()) - along(axis, Pair{scroll_x, scroll_y});
  double reach = 0;
  for (Object* child : getComponents()) {
    // Children that fill don't count, so content made only of them measures 0.
    if (fills(*child, axis)) continue;
    const Component* inner = castTo<Component>(child);
    const double margin = inner ? along(axis, inner->margins.get()) : 0;
    reach = std::max(reach, placeAlong(axis, *child) - start - margin + extentOf(*child, axis));
  }
  return reach;
}

double Component::getInnerWidth_() { return contentAlong(Axis::across); }
double Component::getInnerHeight_() { return contentAlong(Axis::down); }
Object::Pair Component::getInnerSize_() { return {getInnerWidth(), getInnerHeight()}; }

double Component::getScrollbarGutter_() {
  if (!scrollbar) return 0;
  // The scrollbar's total width includes the gutter of a scrollbar of its own, so this call can
  // nest.
  const script::Level level("a scrollbar that is its own scrollbar");
  return scrollbar->getTotalWidth();
}

double Component::getScrollbarPosition_() {
  // The left margin of the scrollbar keeps it off the box: a width of 100 and a margin of 4 put it
  // at 104.
  return width + (scrollbar ? along(Axis::across, scrollbar->margins.get()) : 0);
}

double Component::extentOf(Object& child, Axis axis) {
  Component* component = castTo<Component>(&child);
  return along(axis, component ? component->getTotalSize() : child.getScaledSize());
}

Object::Four Component::scaledMarginsOf(Object& child) {
  Component* component = castTo<Component>(&child);
  return component ? component->getScaledMargins() : Four();
}

static FillSizing* fillSizingOf(Object& child, Axis axis) {
  Component* component = castTo<Component>(&child);
  return component ? castTo<FillSizing>(axis == Axis::across ? component->x_sizing : component->y_sizing) : nullptr;
}

bool Component::fills(Object& child, Axis axis) { return fillSizingOf(child, axis); }

double Component::needOf(Object& child, Axis axis) {
  FillSizing* sizing = fillSizingOf(child, axis);
  if (!sizing) return extentOf(child, axis);
  const script::Level level(endless_nesting);
  Component& filling = *castTo<Component>(&child);
  // The same sum as in the total size, with the fitted length in place of the current one: a fit
  // of 40, margins of 3 and 3 and a scale of 2 need 92.
  return (sizing->fitAlong(axis) + filling.around(axis)) * along(axis, Pair{filling.scale_x, filling.scale_y});
}

// --- drawing

void Component::draw_() {
  if (DEBUG_RENDER) drawBoxModel();
  // Decided once, so that push and pop stay paired even if the overflow changes while the children
  // draw.
  const bool clips = cutsOff();
  if (clips) {
    Draw->pushScissor();
    // The scrollbar is drawn as a child, so the area has to include its gutter or it would be cut
    // off.
    Draw->scissor(0, 0, width + getScrollbarGutter(), height);
  }
  BASE(Object, draw)();
  if (clips) Draw->popScissor();
}

void Component::drawBoxModel() {
  const LineWidth thin(1);
  const auto [left, top, right, bottom] = margins.get();
  Draw->setColor(margin_color);
  // The left strip takes both left corners, and the upper and lower strips take the right ones.
  // Without overlap the translucent colour stays even.
  Graphics->rectangle("fill", -left, -top, left, top + height + bottom);
  Graphics->rectangle("fill", 0, -top, width + right, top);
  Graphics->rectangle("fill", 0, height, width + right, bottom);
  Graphics->rectangle("fill", width, 0, right, height);

  const auto [inner_left, inner_top, inner_right, inner_bottom] = padding.get();
  const double between = width - inner_left - inner_right;
  Draw->setColor(Layout::free_space_color);
  Graphics->rectangle("fill", 0, 0, inner_left, height);
  Graphics->rectangle("fill", inner_left, 0, between, inner_top);
  Graphics->rectangle("fill", inner_left, height - inner_bottom, between, inner_bottom);
  Graphics->rectangle("fill", width - inner_right, 0, inner_right, height);

  Draw->setColor(Color());
  Graphics->rectangle("line", 0, 0, width, height);
  layout->draw();
  if (!isFocused()) return;
  Draw->setColor(focus_color);
  Graphics->rectangle("line", 0, 0, width, height);
}

std::vector<std::string> Component::getDebugInfo_() {
  std::vector<std::string> lines = BASE(Object, getDebugInfo)();
  // Margins, padding and logical size are listed unscaled, but total and working size with the
  // scale, so the lines only add up at a scale of 1.
  lines.push_back(measureLine("Margins", margins.get()));
  lines.push_back(measureLine("Padding", padding.get()));
  lines.push_back(measureLine("Logical Size", Pair{width, height}));
  lines.push_back(measureLine("Total Size", getTotalSize()));
  lines.push_back(measureLine("Working Size", getWorkingSize()));
  lines.push_back(measureLine("Inner Size", getInnerSize()));
  return lines;
}

SCRIPT_CLASS(Component, Object) {}
