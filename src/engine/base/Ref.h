#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>

namespace engine {

// Tells a Ref whether its object still exists. These records are never freed, only reused with the next generation.
struct LifeRecord {
  uint32_t generation = 1;
};
LifeRecord* AcquireLifeRecord();
void ReleaseLifeRecord(LifeRecord* life);
extern const LifeRecord kNoLifeRecord;

// Base of everything a Ref can point to: objects, components, assets and the game's plain objects.
class Referable {
 public:
  Referable() : _life(AcquireLifeRecord()), _generation(_life->generation) {}
  Referable(const Referable&) : Referable() {}
  Referable& operator=(const Referable&) { return *this; }
  virtual ~Referable() {
    Expire();
    ReleaseLifeRecord(_life);
  }

  // From here on every reference to it reads as empty, although its memory is still there.
  void Expire() {
    if (!Expired()) ++_life->generation;
  }
  bool Expired() const { return _life->generation != _generation; }

 private:
  friend struct Identity;
  LifeRecord* _life;
  uint32_t _generation;
};

// Identifies an object even after its address has been reused.
struct Identity {
  const LifeRecord* life = &kNoLifeRecord;
  uint32_t generation = 0;

  Identity() = default;
  Identity(const Referable* of) {
    if (of) {
      life = of->_life;
      generation = of->_generation;
    }
  }
  bool Alive() const { return life->generation == generation; }
  bool operator==(const Identity&) const = default;
};

struct EmptyReference : std::runtime_error {
  using runtime_error::runtime_error;
};
[[noreturn]] void ThrowEmpty(const std::type_info& type);

// A reference that reads as empty once its object is removed, and throws when an empty one is used.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(U* to) : _pointer(to) {
    if (!to) return;
    if constexpr (std::is_base_of_v<Referable, U>)
      _identity = Identity(to);
    else
      _identity = Identity(dynamic_cast<const Referable*>(to));
  }
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other)
      : _pointer(other._pointer), _identity(other._identity) {}

  T* Get() const { return _identity.Alive() ? _pointer : nullptr; }
  operator T*() const { return Get(); }
  explicit operator bool() const { return Get(); }
  T* operator->() const {
    if (T* to = Get()) [[likely]]
      return to;
    ThrowEmpty(typeid(T));
  }
  T& operator*() const { return *operator->(); }

 private:
  template <class>
  friend class Ref;
  T* _pointer = nullptr;
  Identity _identity;
};

}  // namespace engine
