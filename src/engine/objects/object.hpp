// What everything derives from that is updated or drawn: a node in a tree that moves, fades, collides and has children.
//
// The root of a tree is a Stage. Each tick it walks down: fullUpdate() sets the time of a subtree and calls update(),
// which moves the object first and then updates its children in the order of their layers. fullDraw() then draws the
// object, its children on top. What joins the tree during the walk is updated in the same walk; what leaves it is
// passed over at once, and taken out of its parent's list at the parent's next update or draw.
//
// Subclasses start with BASE(Object, init)(x, y, width, height), and call the base's update and draw from theirs.
#pragma once

#include "engine/colliders/target.hpp"
#include "engine/drawing/colorlist.hpp"
#include "engine/objects/motion.hpp"
#include "platform/transform.hpp"
#include "script/script.hpp"
#include "utils/colors.hpp"

class Camera;
class Canvas;
class Collider;
class FXBase;
class Stage;
class Transform;

class Object : public script::Instance {
  SCRIPT_MEMBERS(Object)

 public:
  using Pair = std::tuple<double, double>;  // auto [x, y] = object->getPosition();
  using Four = std::tuple<double, double, double, double>;

  // --- the tree

  FIELD(script::List<Object>, children){this};  // lower layers first
  FIELD(script::Ref<Object>, parent){this};
  FIELD(script::Ref<Stage>, stage){this};  // none while the object isn't on one
  FIELD(double, layer) = 0;
  // whether the parent updates and draws this subtree
  FIELD(bool, active) = true;
  FIELD(bool, visible) = true;
  FIELD(double, timescale) = 1;

  METHOD(init) void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {});

  METHOD(addChild) virtual Object* addChild_(Object& child);
  METHOD(removeChild) virtual Object* removeChild_(Object& child);
  METHOD(remove) virtual void remove_();
  METHOD(setParent) virtual void setParent_(Object* parent);
  METHOD(isRemoved) virtual bool isRemoved_();
  METHOD(getStage) virtual Object* getStage_();  // the root of its tree, which needn't be a stage
  METHOD(getLayer) virtual double getLayer_();
  METHOD(setLayer) virtual void setLayer_(double layer);

  METHOD(onAdd) virtual void onAdd_(Object* parent);
  METHOD(onRemove) virtual void onRemove_(Object* parent);  // late: when the parent's list is brought up to date
  METHOD(onAddToStage) virtual void onAddToStage_(Stage* stage);
  METHOD(onRemoveFromStage) virtual void onRemoveFromStage_(Stage* stage);

  METHOD(update) virtual void update_();
  METHOD(fullUpdate) virtual void fullUpdate_();
  METHOD(updateChildren) virtual void updateChildren_();
  METHOD(updateChildList) virtual void updateChildList_();
  METHOD(sortChildren) virtual void sortChildren_();
  METHOD(LAYER_SORT) bool LAYER_SORT_(Object& other);  // Object.LAYER_SORT(a, b): whether a comes before b
  METHOD(isFullyActive) virtual bool isFullyActive_();
  METHOD(isFullyVisible) virtual bool isFullyVisible_();

  // --- drawing

  FIELD(ColorList, color){this};
  FIELD(double, alpha) = 1;
  FIELD(bool, inherit_color) = false;
  FIELD(Number, draw_children_below);
  FIELD(Number, draw_children_above);
  FIELD(script::List<FXBase>, draw_fx){this};

  METHOD(draw) virtual void draw_();
  METHOD(fullDraw) virtual void fullDraw_(bool no_children = false, bool dont_transform = false);
  METHOD(drawSelf) virtual void drawSelf_(bool no_children = false, bool dont_transform = false);
  METHOD(drawChildren) virtual void drawChildren_(Number min_layer = {}, Number max_layer = {});
  METHOD(preDraw) virtual void preDraw_(bool dont_transform = false);
  METHOD(postDraw) virtual void postDraw_();

  METHOD(setColor) virtual void setColor_(Any r = {}, Number g = {}, Number b = {}, Number a = {});  // or a list
  void setColor(Color to) { setColor(to.r, to.g, to.b, to.a); }                                      // its alpha too
  METHOD(getColor) virtual Color getColor_();
  METHOD(getDrawColor) virtual Color getDrawColor_();

  METHOD(addFX) virtual FXBase* addFX_(FXBase& fx, Any id = {});
  METHOD(getFX) virtual FXBase* getFX_(Any id);
  METHOD(removeFX) virtual FXBase* removeFX_(Any id);
  METHOD(shouldProcessDrawFX) virtual std::tuple<bool, bool, bool> shouldProcessDrawFX_();
  METHOD(processDrawFX) virtual Canvas* processDrawFX_(Canvas* picture, std::optional<bool> transformed = {});

  // --- place, size and coordinates. The "screen" is the space of the tree's root.

  FIELD(double, x) = 0;
  FIELD(double, y) = 0;
  FIELD(double, width) = 0;
  FIELD(double, height) = 0;
  FIELD(double, init_x) = 0;
  FIELD(double, init_y) = 0;
  // before the latest update
  FIELD(double, last_x) = 0;
  FIELD(double, last_y) = 0;
  FIELD(double, scale_x) = 1;
  FIELD(double, scale_y) = 1;
  FIELD(double, rotation) = 0;
  FIELD(bool, flip_x) = false;
  FIELD(bool, flip_y) = false;
  FIELD(double, origin_x) = 0;
  FIELD(double, origin_y) = 0;
  FIELD(bool, origin_exact) = false;  // pixels; otherwise parts of the size
  FIELD(Number, scale_origin_x);
  FIELD(Number, scale_origin_y);
  FIELD(bool, scale_origin_exact) = false;
  FIELD(Number, rotation_origin_x);
  FIELD(Number, rotation_origin_y);
  FIELD(bool, rotation_origin_exact) = false;
  FIELD(double, camera_origin_x) = 0.5;
  FIELD(double, camera_origin_y) = 0.5;
  FIELD(bool, camera_origin_exact) = false;
  FIELD(Number, parallax_x);
  FIELD(Number, parallax_y);
  FIELD(Number, parallax_origin_x);
  FIELD(Number, parallax_origin_y);
  FIELD(Number, cutout_left);
  FIELD(Number, cutout_top);
  FIELD(Number, cutout_right);
  FIELD(Number, cutout_bottom);
  FIELD(script::Ref<Camera>, camera){this};

  METHOD(setPosition) virtual void setPosition_(Number x = {}, Number y = {});
  METHOD(getPosition) virtual Pair getPosition_();
  METHOD(setSize) virtual void setSize_(Number width = {}, Number height = {});
  METHOD(getSize) virtual Pair getSize_();
  METHOD(getScaledWidth) virtual double getScaledWidth_();
  METHOD(getScaledHeight) virtual double getScaledHeight_();
  METHOD(getScaledSize) virtual Pair getScaledSize_();
  METHOD(setScale) virtual void setScale_(Number x = {}, Number y = {});
  METHOD(getScale) virtual Pair getScale_();

  METHOD(setOrigin) virtual void setOrigin_(Number x = {}, Number y = {});
  METHOD(getOrigin) virtual Pair getOrigin_();
  METHOD(setOriginExact) virtual void setOriginExact_(Number x = {}, Number y = {});
  METHOD(getOriginExact) virtual Pair getOriginExact_();
  METHOD(setScaleOrigin) virtual void setScaleOrigin_(Number x = {}, Number y = {});
  METHOD(getScaleOrigin) virtual Pair getScaleOrigin_();
  METHOD(setScaleOriginExact) virtual void setScaleOriginExact_(Number x = {}, Number y = {});
  METHOD(getScaleOriginExact) virtual Pair getScaleOriginExact_();
  METHOD(setRotationOrigin) virtual void setRotationOrigin_(Number x = {}, Number y = {});
  METHOD(getRotationOrigin) virtual Pair getRotationOrigin_();
  METHOD(setRotationOriginExact) virtual void setRotationOriginExact_(Number x = {}, Number y = {});
  METHOD(getRotationOriginExact) virtual Pair getRotationOriginExact_();
  METHOD(setCameraOrigin) virtual void setCameraOrigin_(Number x = {}, Number y = {});
  METHOD(getCameraOrigin) virtual Pair getCameraOrigin_();
  METHOD(setCameraOriginExact) virtual void setCameraOriginExact_(Number x = {}, Number y = {});
  METHOD(getCameraOriginExact) virtual Pair getCameraOriginExact_();
  METHOD(shiftOrigin) virtual void shiftOrigin_(Number x = {}, Number y = {});
  METHOD(shiftOriginExact) virtual void shiftOriginExact_(Number x = {}, Number y = {});
  METHOD(isCameraAttachable) virtual bool isCameraAttachable_();

  METHOD(setParallax) virtual void setParallax_(Number x = {}, Number y = {});
  METHOD(getParallax) virtual Pair getParallax_();
  METHOD(setParallaxOrigin) virtual void setParallaxOrigin_(Number x = {}, Number y = {});
  METHOD(getParallaxOrigin) virtual std::tuple<Number, Number> getParallaxOrigin_();
  METHOD(setCutout) virtual void setCutout_(Number left = {}, Number top = {}, Number right = {}, Number bottom = {});
  METHOD(getCutout) virtual std::tuple<Number, Number, Number, Number> getCutout_();
  METHOD(applyScissor) virtual void applyScissor_();

  // The one place where the object's transform is made; drawing gives the size of a screen pixel to snap to.
  METHOD(applyTransformTo)
  virtual void applyTransformTo_(Transform& transform, Number floor_x = {}, Number floor_y = {});
  METHOD(createTransform) virtual Transform* createTransform_();
  METHOD(getTransform) virtual Transform* getTransform_();
  METHOD(getFullTransform) virtual Transform* getFullTransform_(double ancestor = 0);
  METHOD(getHierarchy) virtual std::vector<Object*> getHierarchy_();
  METHOD(getFullScale) virtual Pair getFullScale_();

  // What the two methods above answer, for native code: no object is made for scripts.
  platform::Transform transform();
  platform::Transform fullTransform();

  METHOD(localToScreenPos) virtual Pair localToScreenPos_(Number x = {}, Number y = {});
  METHOD(screenToLocalPos) virtual Pair screenToLocalPos_(Number x = {}, Number y = {});
  METHOD(getScreenPos) virtual Pair getScreenPos_();
  METHOD(setScreenPos) virtual void setScreenPos_(Number x = {}, Number y = {});
  METHOD(getRelativePos) virtual Pair getRelativePos_(Number x = {}, Number y = {}, Object* other = nullptr);
  METHOD(getRelativePosFor) virtual Pair getRelativePosFor_(Object& other);
  METHOD(getSortPosition) virtual Pair getSortPosition_();

  // Between start and end every transform is worked out once. Whoever moves an object in between uncaches it.
  // Native code writes `Object::Cache cache;` for the rest of a block.
  static void startCache();
  static void endCache();
  static void clearCache();
  void uncache();
  void uncacheFull();
  struct Cache {
    Cache() { startCache(); }
    ~Cache() { endCache(); }
    Cache(const Cache&) = delete;
  };

  // --- collision

  FIELD(script::Ref<Collider>, collider){this};
  FIELD(bool, collidable) = true;

  METHOD(collidesWith) virtual bool collidesWith_(Target other);  // an object or a collider
  METHOD(getHitbox) virtual script::Rest getHitbox_();
  METHOD(setHitbox) virtual void setHitbox_(Number x = {}, Number y = {}, Number width = {}, Number height = {});

  // --- motion, fading and shaking

  FIELD(script::Record<PhysicsRecord>, physics){this};
  FIELD(script::Record<GraphicsRecord>, graphics){this};

  METHOD(resetPhysics) virtual void resetPhysics_();
  METHOD(setPhysics) virtual void setPhysics_(Any physics);
  METHOD(resetGraphics) virtual void resetGraphics_();
  METHOD(setGraphics) virtual void setGraphics_(Any graphics);
  METHOD(updatePhysicsTransform) virtual void updatePhysicsTransform_();
  METHOD(updateGraphicsTransform) virtual void updateGraphicsTransform_();

  // All automatic motion, but slides. It answers nothing; subclasses that can be stopped tell how it went.
  METHOD(move) virtual Rest move_(Number x = {}, Number y = {}, Number speed = {}, bool keep_facing = false);
  METHOD(setSpeed) virtual void setSpeed_(Number x = {}, Number y = {});
  METHOD(getSpeedDir) virtual Pair getSpeedDir_();
  METHOD(getSpeedXY) virtual Pair getSpeedXY_();
  METHOD(setDirection) virtual void setDirection_(double direction);
  METHOD(getDirection) virtual double getDirection_();

  // The name of a marker may stand for x and y. The answer is whether there is a way to go.
  METHOD(slideTo) virtual bool slideTo_(Any x = {}, Any y = {}, Any time = {}, Any ease = {}, Any after = {});
  METHOD(slideToSpeed) virtual bool slideToSpeed_(Any x = {}, Any y = {}, Any speed = {}, Any after = {});
  // Along the path of the map with that name, or along a list of points {x, y}, which is changed.
  METHOD(slidePath) virtual void slidePath_(Any path = {}, PathOptions options = {});

  METHOD(fadeTo) virtual void fadeTo_(double target, Number time = {}, Any callback = {});
  METHOD(fadeToSpeed) virtual void fadeToSpeed_(Number target = {}, Number speed = {}, Any callback = {});
  METHOD(fadeOutAndRemove) virtual void fadeOutAndRemove_(Number time = {});
  METHOD(fadeOutSpeedAndRemove) virtual void fadeOutSpeedAndRemove_(Number speed = {});
  METHOD(shake) virtual void shake_(Number x = {}, Number y = {}, Number friction = {}, Number delay = {});
  METHOD(stopShake) virtual void stopShake_();

  // --- the mouse, explosions and the developer tools

  FIELD(bool, debug_select) = true;
  FIELD(script::Value, debug_rect){this};  // {x, y, width, height}

  METHOD(canDebugSelect) virtual bool canDebugSelect_();
  METHOD(getDebugRectangle) virtual std::vector<double> getDebugRectangle_();
  platform::Rect debugArea();  // that rectangle, or its size where a mod's class answers nothing
  METHOD(getDebugInfo) virtual std::vector<std::string> getDebugInfo_();
  METHOD(getDebugOptions) virtual Any getDebugOptions_(Any context);  // adds entries to that menu and answers it
  // Whether the mouse was pressed on it in this tick, and with which button.
  METHOD(clicked) virtual std::tuple<bool, double> clicked_(Number button = {});
  METHOD(explode) virtual Object* explode_(Number x = {}, Number y = {}, bool dont_remove = false, Any options = {});

  // --- copies

  METHOD(canDeepCopy) virtual bool canDeepCopy_();
  METHOD(canDeepCopyKey) virtual bool canDeepCopyKey_(Any key);
  METHOD(onClone) virtual void onClone_(Object& source);

  // What the walks keep on an object.
  FIELD(bool, update_child_list) = false;
  FIELD(bool, _dont_draw_children) = false;
  FIELD(script::List<Object>, children_to_remove){this};  // a set: its keys are the objects
  FIELD(Number, _runtime_update_offset);
  FIELD(Number, _runtime_draw_offset);
  FIELD(Number, _last_draw_scale_x);
  FIELD(Number, _last_draw_scale_y);
  int64_t joined_in = -1;  // the tick in which it came to its stage; a change of places within one doesn't count
  int64_t left_in = -1;

 private:
  void drawThroughFX(bool no_children, bool dont_transform, bool in_object_space, bool on_screen);
  void fall(double heading);
  void turn(double heading);
  bool beginSlide(const Goal& goal, MoveTarget& slide, const Function& after);
  void slideToTarget(MoveTarget& target);
  void slideAlongPath(MovePath& path);
  void updateShake();

  // The point of scaling or turning: that of the object, on each axis that has none of its own.
  Pair partOr(Pair origin, Number x, Number y, bool exact) const;
  Pair pixelsOr(Pair origin, Number x, Number y, bool exact) const;

  platform::Transform transformIn(const platform::Transform& outer, Number floor_x = {}, Number floor_y = {});
  platform::Transform ownTransform();
  platform::Transform ownFullTransform();
  struct Cached {
    unsigned bracket = 0;
    platform::Transform transform;
    template <class F>
    platform::Transform get(F&& make);
  };
  Cached cached_, cached_full_;
};

template <>
std::string script::wordFor<Object>();
