// The part of Object that begins slides. objectmotion.cpp carries them out.
#include "engine/objects/object.hpp"
#include "utils/utils.hpp"

using script::Any;
using script::Array;

// Fails alike for a missing world and a world without a map, so callers need not test the answer;
// `what` and `name` serve only the message.
static Any mapWith(const std::string& what, const Any& name) {
  const Any world = Any::global("Game")["world"];
  const Any map = world ? world["map"] : Any();
  if (!map) script::fail("there is no map now, and so no " + what + " " + utils::dump(name));
  return map;
}

// Takes one argument for a marker's name and two for coordinates, so that what is left begins
// right after the goal in both forms. A coordinate may come out empty; beginSlide refuses that.
Goal Goal::takeFrom(script::Rest& arguments) {
  using Number = std::optional<double>;
  if (arguments.first().isText()) {
    const Any marker = arguments.take<Any>("a marker");
    const auto [x, y] = script::invoke<std::tuple<Number, Number>>(mapWith("marker", marker), "getMarker", marker);
    return {x, y};
  }
  const Any x = arguments.take<Any>("x");
  const Any y = arguments.take<Any>("y");
  return {x.as<double>(), y.as<double>()};
}

// Uses up its argument even when that is false or nil, so that the ones behind it keep their
// places and the caller can put in a default.
template <class T>
static std::optional<T> takeUnlessFalse(script::Rest& arguments, const char* what) {
  const Any given = arguments.take<Any>(what);
  return given ? given.to<std::optional<T>>(what) : std::nullopt;
}

// Answers whether a slide began: an object already at the goal gets false, and `after` is called
// at once. The goal is checked before physics is touched, so a bad one leaves a path in progress
// alone.
bool Object::beginSlide(const Goal& goal, MoveTarget& slide, const Function& after) {
  if (!goal.x || !goal.y) script::fail("a slide needs a place to go to: x and y, or the name of a marker");
  physics->move_path = nullptr;
  if (x == *goal.x && y == *goal.y) {
    if (after) after();
    return false;
  }
  slide.x = *goal.x;
  slide.y = *goal.y;
  slide.after = after;
  physics->move_target = &slide;
  return true;
}

// The parameters are named for the form with x and y. With a marker they shift by one: in
// slideTo("door", 2), `to_y` holds the time.
bool Object::slideTo_(Any to_x, Any to_y, Any time, Any ease, Any after) {
  Rest given = {to_x, to_y, time, ease, after};
  const Goal goal = Goal::takeFrom(given);
  MoveTarget& slide = *script::make<MoveTarget>();
  slide.time = takeUnlessFalse<double>(given, "the time of a slide").value_or(1);
  slide.ease = takeUnlessFalse<std::string>(given, "the easing").value_or("linear");
  slide.timer = 0;
  slide.start_x = x;
  slide.start_y = y;
  return beginSlide(goal, slide, given.take<Function>("what follows a slide"));
}

bool Object::slideToSpeed_(Any to_x, Any to_y, Any speed, Any after) {
  Rest given = {to_x, to_y, speed, after};
  const Goal goal = Goal::takeFrom(given);
  MoveTarget& slide = *script::make<MoveTarget>();
  slide.speed = takeUnlessFalse<double>(given, "the speed of a slide").value_or(4);
  return beginSlide(goal, slide, given.take<Function>("what follows a slide"));
}

// --- paths

using PathPoint = Array<double>;
struct PathCorner : script::Table {  // as a map has it
  KEY(double, x)
  KEY(double, y)
};

static Array<PathPoint> pathOfMap(const Any& name, PathOptions& options) {
  const Any path = script::invoke<Any>(mapWith("path", name), "getPath", name);
  if (!path) script::fail("No path found for slidePath: " + name.to<std::string>());
  if (path["shape"] == "ellipse") script::fail("slidePath not compatible with ellipse paths");
  // Asks whether loop was given, not whether it is true: an explicit false keeps a closed path
  // from looping.
  if (path["closed"] && !options.loop()) options.loop(true);
  const auto corners = path["points"].to<Array<PathCorner>>("the points of a path");
  // Corners (100, 50), (130, 50) become (0, 0), (30, 0) if relative; slidePath then adds the
  // object's position.
  const PathCorner origin = options.relative() ? corners[1] : PathCorner().x(0).y(0);
  Array<PathPoint> points;
  for (const PathCorner& corner : corners) points.add({corner.x() - origin.x(), corner.y() - origin.y()});
  return points;
}

// {0, 0}, {3, 0}, {3, 4} give 3 + 4 = 7, and a single point gives 0. The way from the last point
// back to the first isn't counted.
static double lengthOfPath(const Array<PathPoint>& points) {
  double length = 0;
  for (lua_Integer i = 2; i <= points.size(); ++i)
    length += utils::dist(points[i - 1][1], points[i - 1][2], points[i][1], points[i][2]);
  return length;
}

void Object::slidePath_(Any path, PathOptions options) {
  if (path.isText()) path = pathOfMap(path, options);
  // Comes before the skipping, which therefore drops points from the end of the path as it was
  // given.
  if (path.isTable() && options.reverse() && !options.relative()) path = utils::call<Any>("reverse", path);
  auto points = path.as(Array<PathPoint>());
  for (double skipped = 1; skipped <= options.skip() && !points.empty(); ++skipped) points.removeAt(1);
  if (!Any(points)[1].isTable()) script::fail("slidePath needs points {x, y}, or the name of a path");

  const bool loops = options.loop().value_or(false);
  if (options.relative()) {
    for (PathPoint point : points) {
      point.set(1, point[1] + x);
      point.set(2, point[2] + y);
    }
  } else if (options.snap() || loops) {
    setPosition(points[1][1], points[1][2]);
  } else if (x != points[1][1] || y != points[1][2]) {
    // The slide starts where the object stands: from (0, 0), the path (10, 0), (20, 0) gets a
    // third point and the length 20. This must precede lengthOfPath.
    points.insert(1, {x, y});
  }

  MovePath* slide = script::make<MovePath>();
  slide->path = points;
  slide->length = lengthOfPath(points);
  slide->progress = slide->timer = 0;
  if (options.time()) slide->time = *options.time();
  if (options.speed()) slide->speed = *options.speed();
  slide->loop = loops;
  slide->ease = options.ease().value_or("linear");
  slide->after = options.after();
  slide->move_func = options.move_func();
  physics->move_target = nullptr;
  physics->move_path = slide;
}
