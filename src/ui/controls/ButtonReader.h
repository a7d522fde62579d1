#pragma once
#include <utility>

// A screen that reads the menu buttons itself. While one answers that it takes them, UIController routes none.
class ButtonReader {
 public:
  virtual bool TakesButtons() const = 0;

  static bool AnyTakesButtons() {
    for (const ButtonReader* screen = _first; screen; screen = screen->_next)
      if (screen->TakesButtons()) return true;
    return false;
  }

 protected:
  ButtonReader() : _next(std::exchange(_first, this)) {}
  ButtonReader(const ButtonReader&) = delete;
  virtual ~ButtonReader() {
    ButtonReader** link = &_first;
    while (*link != this) link = &(*link)->_next;
    *link = _next;
  }

 private:
  static inline ButtonReader* _first = nullptr;  // of all that exist, those in templates too
  ButtonReader* _next;
};
