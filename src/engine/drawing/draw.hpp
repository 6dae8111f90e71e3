// The drawing service: colour, pictures, text, and the stacks of canvases, scissors and shaders.
#pragma once

#include <map>
#include <set>

#include "engine/drawing/graphics.hpp"

class Draw : public script::Instance {
  SCRIPT_MEMBERS(Draw)

 public:
  using Four = std::tuple<double, double, double, double>;
  static constexpr bool service = true;

  // Native code may give these where scripts give a table.
  struct CanvasOptions {
    std::optional<bool> clear = {};  // absent: clear a canvas of the pool, leave a given one
    bool stencil = true, keep_transform = false;
    void push() const;
    operator Any() const {
      push();
      return Any::pop();
    }
  };

  // --- canvases: (options), (canvas, options) or (width, height, options)

  METHOD(pushCanvas) Canvas* pushCanvas_(Any a = {}, Any b = {}, Any c = {});
  METHOD(popCanvas) Canvas* popCanvas_(bool keep = false);  // `keep`: nobody else gets the canvas yet
  // Around scripts that draw: they must pop what they push, or the error names the line that pushed.
  size_t openCanvases() const { return _canvas_stack.size(); }
  void expectCanvases(size_t open);
  void closeCanvases(size_t open);  // all but so many; for destructors: it calls no script, and leaves the transform
  void closeAll();                  // what a tick that failed has left open, with the locks
  METHOD(setCanvas) void setCanvas_(Canvas* canvas, Any options = {});
  METHOD(unlockCanvas) void unlockCanvas_(Canvas* canvas);
  METHOD(pushCanvasLocks) void pushCanvasLocks_();
  METHOD(popCanvasLocks) void popCanvasLocks_();
  METHOD(_clearUnusedCanvases) void _clearUnusedCanvases_();  // at the end of a frame
  METHOD(_clearStacks) void _clearStacks_();                  // when a mod is left
  METHOD(captureObject)
  Canvas* captureObject_(Any object, std::optional<std::string> mode = {}, bool no_children = false, Number pad_x = {},
                         Number pad_y = {});

  // --- scissors, in the current coordinates

  METHOD(pushScissor) void pushScissor_();
  METHOD(popScissor) void popScissor_();
  METHOD(scissor) void scissor_(double x, double y, double width, double height);
  METHOD(scissorPoints) void scissorPoints_(Number x1 = {}, Number y1 = {}, Number x2 = {}, Number y2 = {});
  METHOD(getScissor) Four getScissor_();
  void forgetScissors() { _scissor_stack.clear(); }

  // --- shaders: a shader or the name of a built-in one, with its inputs by name

  METHOD(pushShader) Shader* pushShader_(Any shader, Any inputs);
  METHOD(popShader) void popShader_();

  // --- drawing

  METHOD(setColor) void setColor_(Any r = {}, Number g = {}, Number b = {}, Number a = {});  // or a list and an alpha
  void setColor(Color color) { setColor(color.r, color.g, color.b, color.a); }
  METHOD(draw)
  void draw_(Resource* what, Spot a = {}, Spot b = {}, Number c = {}, Number d = {}, Number e = {}, Number f = {},
             Number g = {}, Number h = {}, Number i = {}, Number j = {});
  METHOD(drawCanvas)
  void drawCanvas_(Resource* what, Spot a = {}, Spot b = {}, Number c = {}, Number d = {}, Number e = {}, Number f = {},
                   Number g = {}, Number h = {}, Number i = {}, Number j = {});
  METHOD(drawPart)
  void drawPart_(Texture* texture, Number x, Number y, double cx, double cy, double cw, double ch, Number r = {},
                 Number sx = {}, Number sy = {}, Number ox = {}, Number oy = {}, Number kx = {}, Number ky = {});
  METHOD(drawCanvasPart)
  void drawCanvasPart_(Texture* canvas, Number x, Number y, double cx, double cy, double cw, double ch, Number r = {},
                       Number sx = {}, Number sy = {}, Number ox = {}, Number oy = {}, Number kx = {}, Number ky = {});
  METHOD(drawWrapped)
  void drawWrapped_(Texture* texture, bool wrap_x, bool wrap_y, Number x = {}, Number y = {}, Number r = {},
                    Number sx = {}, Number sy = {}, Number ox = {}, Number oy = {}, Number kx = {}, Number ky = {});
  std::vector<platform::Point> tiles(Texture& texture, bool wrap_x, bool wrap_y);  // places that fill the screen
  METHOD(rectangle) void rectangle_(std::string type, double x, double y, double width, double height);
  METHOD(printShadow)
  void printShadow_(Words text, Number x = {}, Number y = {}, Number offset = {}, std::optional<std::string> align = {},
                    Number limit = {});
  METHOD(printAlign)
  void printAlign_(Words text, double x, double y, Any align = {}, Number r = {}, Number sx = {}, Number sy = {},
                   Number ox = {}, Number oy = {}, Number kx = {}, Number ky = {});

 private:
  using CanvasRef = platform::CanvasRef;
  using CanvasSet = std::set<std::weak_ptr<platform::Canvas>, std::owner_less<>>;
  struct Pushed {
    CanvasRef before;                              // the target to come back to; none: the window
    std::string line;                              // of the mod
    platform::Graphics::StencilTest stencil_test;  // set aside: what is marked there isn't marked in this canvas
  };
  CanvasRef takeFromPool(double width, double height);

  std::map<std::pair<double, double>, std::vector<CanvasRef>> _canvases;
  CanvasSet _used_canvas, _locked_canvas;
  std::vector<CanvasSet> _locked_canvas_stack;
  std::vector<Pushed> _canvas_stack;
  std::vector<std::optional<platform::Rect>> _scissor_stack;
  std::vector<platform::ShaderRef> _shader_stack;
};
SERVICE(Draw)
