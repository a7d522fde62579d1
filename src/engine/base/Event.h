#pragma once
#include <cstring>
#include <new>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

namespace engine {

// One handler as a value: it copies, compares, and does nothing once its listener is gone.
template <class... Args>
class Callback {
 public:
  Callback() = default;

  template <class T, class C, class R>
  requires std::is_base_of_v<C, T> Callback(T* listener, R (C::*method)(Args...))
      : _listener(listener), _target(static_cast<C*>(listener)) {
    static_assert(sizeof method <= sizeof _state);
    std::memcpy(_state, &method, sizeof method);
    _call = [](const Callback& self, Args... args) {
      R (C::*method)(Args...);
      std::memcpy(&method, self._state, sizeof method);
      (static_cast<C*>(self._target)->*method)(args...);
    };
  }

  // A small lambda that belongs to a listener; it may hold up to two pointers.
  template <class F>
  requires(std::is_trivially_copyable_v<F> && sizeof(F) <= 16 && std::is_invocable_v<const F&, Args...>)
      Callback(const Referable* listener, F f)
      : _listener(listener) {
    std::memcpy(_state, &f, sizeof f);
    _call = [](const Callback& self, Args... args) {
      (*std::launder(reinterpret_cast<const F*>(self._state)))(args...);
    };
  }

  explicit operator bool() const { return _call && _listener.Alive(); }
  void operator()(Args... args) const {
    if (*this) _call(*this, args...);
  }
  bool operator==(const Callback& other) const {
    return _listener == other._listener && _call == other._call && _target == other._target &&
           !std::memcmp(_state, other._state, sizeof _state);
  }

 private:
  Identity _listener;
  void* _target = nullptr;
  void (*_call)(const Callback&, Args...) = nullptr;
  alignas(8) unsigned char _state[16] = {};
};

// Calls its handlers in the order of subscription, over the list as it stood when it was raised: one that is
// removed meanwhile is still called, one that is added is not. A subscription ends with its listener.
template <class... Args>
class Event {
 public:
  Event() = default;
  Event(const Event&) {}  // a copy starts without listeners
  Event& operator=(const Event&) { return *this; }
  ~Event() {
    if (!_list) return;
    if (_list->raising)
      _list->orphan = true;
    else
      delete _list;
  }

  template <class T, class F>
  void Add(T* listener, F handler) {
    if (!_list) _list = new List;
    // Without this an event that is never raised would keep all listeners there ever were.
    if (_list->entries.size() == _list->entries.capacity()) _list->dirty = true;
    Tidy();
    _list->entries.push_back({Callback<Args...>(listener, handler), _list->clock++, 0});
  }
  template <class T, class F>
  void Remove(T* listener, F handler) {
    if (!_list) return;
    const Callback<Args...> wanted(listener, handler);
    for (auto entry = _list->entries.rbegin(); entry != _list->entries.rend(); ++entry) {
      if (entry->removed || !(entry->callback == wanted)) continue;
      entry->removed = _list->clock++;
      _list->dirty = true;
      break;
    }
    Tidy();
  }
  void Clear() {
    if (!_list) return;
    for (Entry& entry : _list->entries)
      if (!entry.removed) entry.removed = _list->clock++;
    _list->dirty = true;
    Tidy();
  }

  // How many listeners it has that still exist.
  size_t Count() const {
    size_t count = 0;
    if (_list)
      for (const Entry& entry : _list->entries) count += !entry.removed && entry.callback;
    return count;
  }

  void operator()(Args... args) const {
    List* list = _list;
    if (!list || list->entries.empty()) return;
    const uint32_t now = list->clock++;
    ++list->raising;
    for (size_t i = 0, end = list->entries.size(); i < end && !list->orphan; ++i) {
      const Entry entry = list->entries[i];  // a copy: a handler may grow the list
      if (entry.removed && entry.removed < now) continue;
      if (!entry.callback) {
        list->dirty = true;
        continue;
      }
      Guarded("event", [&] { entry.callback(args...); });
    }
    if (--list->raising) return;
    if (list->orphan)
      delete list;
    else
      const_cast<Event*>(this)->Tidy();
  }

 private:
  struct Entry {
    Callback<Args...> callback;
    uint32_t added, removed;
  };
  // Lives on its own, since a handler may destroy the event that calls it.
  struct List {
    std::vector<Entry> entries;
    uint32_t clock = 1;
    int raising = 0;
    bool orphan = false, dirty = false;
  };

  void Tidy() {
    if (_list->raising || !_list->dirty) return;
    std::erase_if(_list->entries, [](const Entry& entry) { return entry.removed || !entry.callback; });
    _list->dirty = false;
  }

  List* _list = nullptr;
};

}  // namespace engine
