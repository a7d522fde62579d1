#pragma once
#include "engine/picture/CommandList.h"

namespace engine {

// The window's OpenGL ES context: draws what the Painter has recorded. At the end of a frame only those render targets
// are drawn whose commands differ from the last frame's, so a screen on which nothing moves costs nothing.
class GraphicsContext {
 public:
  GraphicsContext();  // once the window has a context of SDL
  ~GraphicsContext();

  // Another number for each context; 0 while there is none. OpenGL's ids are valid only in the context that made them.
  static int CurrentId() { return _currentId; }

  CommandList& Commands() { return _commands; }
  void Flush();         // draws now what was recorded so far
  Pixels ReadScreen();  // what the last frame showed
  void TextureAdded() { _texturesAdded = true; }
  void ShowAgain() { _screen->stale = true; }  // in the next frame, even if nothing has changed

  static void Present();  // ends a frame: draws what has changed, and shows it

 private:
  void Finish();
  void DrawStale();
  void BindBuffers();
  void Draw(const CommandList::Pass& pass) const;
  void Apply(const CommandList::MaterialState& state, const CommandList::Pass& pass) const;
  void Apply(const CommandList::UniformValue& value) const;

  static inline int _currentId = 0, _opened = 0;

  const std::shared_ptr<RenderTarget> _screen = std::make_shared<RenderTarget>();
  CommandList _commands{_screen};
  unsigned _vertexBuffer = 0, _indexBuffer = 0;
  size_t _indexedQuads = 0;     // for which the index buffer suffices
  bool _texturesAdded = false;  // in this frame; they may have the ids of others that were deleted
};

}  // namespace engine
