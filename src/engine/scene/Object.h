#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/NameId.h"
#include "engine/scene/Component.h"

namespace engine {
class Scene;

enum class Search { Active, All };  // whether switched-off objects count

// An object in a scene: a name, a transform, components, children.
class Object : public Referable {
 public:
  // A new object at the end of the parent's children, or of the active scene.
  static Object& Create(std::string name, Object* parent = nullptr);
  static Object& Create(std::string name, Scene& scene);
  ~Object() override;

  std::string name;
  std::string tag;
  NameId file;                    // the content file that describes it, for messages; none if code has made it
  int Id() const { return _id; }  // no other object or template has it
  int Layer() const { return _layer; }
  void SetLayer(int layer);  // leaves the children's layers alone

  // ---- being switched on
  bool ActiveSelf() const { return _activeSelf; }
  bool Active() const { return _active; }     // with all its parents; never inside a template
  int TimesOff() const { return _timesOff; }  // counts deactivations, so that others notice one that is over again
  void SetActive(bool on);
  // Removes it from its parent, look-ups, queries and contacts at once. Running code may still use it; OnDisable and
  // Gone come at the end of the frame, and then every reference reads as empty.
  void Destroy();
  bool Destroyed() const { return _destroyed; }
  bool InTemplate() const;

  // ---- hierarchy; the order of children is the drawing order on the interface
  Object* Parent() const { return _parent; }
  void SetParent(Object* parent, bool keepWorldTransform = true);
  std::span<Object* const> Children() const { return _children; }
  Object* Child(std::string_view childName) const;      // a direct one, or a path "list/exit", "../Gate"
  Object& NeedChild(std::string_view childName) const;  // throws an error if there is none
  int SiblingIndex() const;                             // in its parent's children
  void SetSiblingIndex(int index);
  static inline uint32_t reorders = 0;  // counts changes of sibling order and parent, for caches of a hierarchy's order
  Object& Root();
  bool IsWithin(const Object& ancestor) const;  // itself included
  Scene& InScene() const { return *_scene; }
  void Keep();  // survives scene changes, with its children

  // ---- transform; a turn is the rotation about the z axis in degrees
  const glm::vec3& LocalPosition() const { return _position; }
  const glm::quat& LocalRotation() const { return _rotation; }
  const glm::vec3& LocalScale() const { return _scale; }
  void SetLocalPosition(const glm::vec3& position) { _position = position, MarkMoved(); }
  void SetLocalRotation(const glm::quat& rotation) { _rotation = rotation, MarkMoved(); }
  void SetLocalScale(const glm::vec3& scale) { _scale = scale, MarkMoved(); }
  float LocalTurn() const;  // degrees about the z axis
  void SetLocalTurn(float degrees);

  glm::vec3 Position() const { return World()[3]; }
  glm::quat Rotation() const;
  glm::vec3 Scale() const;  // in the world; approximate below rotated parents
  float Turn() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);
  void SetTurn(float degrees);
  glm::vec3 Right() const;  // a half turn about the vertical axis turns it, a negative scale does not
  glm::vec3 Up() const;
  const glm::mat4& World() const {
    if (_moved) Refresh();
    return _world;
  }
  glm::vec3 ToWorld(const glm::vec3& point) const { return World() * glm::vec4(point, 1); }
  glm::vec3 ToLocal(const glm::vec3& point) const;

  // ---- components
  std::span<const std::unique_ptr<Component>> Components() const { return _components; }
  Component* Add(const ClassInfo& type);
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(T::StaticClass()));
  }
  void Remove(Component& component);  // as Destroy, for one component

  // ---- looking up: the first that is a T (a class, a base or an interface), or nothing
  template <class T>
  T* Get() const {
    for (const auto& component : _components)
      if (T* found = As<T>(*component)) return found;
    return nullptr;
  }
  Component* Get(const ClassInfo& type) const;  // for a class that is known by its name: ClassInfo::Named("Lantern")
  template <class T>
  T* GetOrAdd() {
    T* found = Get<T>();
    return found ? found : Add<T>();
  }
  // Itself, then its children, depth first.
  template <class T>
  T* GetBelow(Search search = Search::Active) const {
    T* found = nullptr;
    Visit(search, [&](const Object& object) { return (found = object.Get<T>()) != nullptr; });
    return found;
  }
  // Itself, then its parents.
  template <class T>
  T* GetAbove(Search search = Search::Active) const {
    for (const Object* object = this; object; object = object->_parent)
      if (object->Counts(search))
        if (T* found = object->Get<T>()) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> found;
    Gather(found);
    return found;
  }
  template <class T>
  std::vector<T*> GetAllBelow(Search search = Search::Active) const {
    std::vector<T*> found;
    Visit(search, [&](const Object& object) {
      object.Gather(found);
      return false;
    });
    return found;
  }

  // The same for what content must contain. If it is missing, they throw an error that names the object and its file.
  template <class T>
  T& Need() const {
    return Found(Get<T>());
  }
  template <class T>
  T& NeedBelow(Search search = Search::Active) const {
    return Found(GetBelow<T>(search));
  }
  template <class T>
  T& NeedAbove(Search search = Search::Active) const {
    return Found(GetAbove<T>(search));
  }

  // Calls an operation by name on every component that has it, on request also on the parents. Returns how
  // many components had it; 0 is no error.
  int Send(OperationName operation, std::span<const Value> arguments = {});
  int SendUp(OperationName operation, std::span<const Value> arguments = {});

  // Calls back for itself and what is below, depth first, until it answers true.
  template <class F>
  bool Visit(Search search, F&& visit) const {
    if (!Counts(search)) return false;
    if (visit(*this)) return true;
    for (size_t i = 0; i < _children.size(); ++i)
      if (_children[i]->Visit(search, visit)) return true;
    return false;
  }

  // Whether a component here overrides the contact callbacks; if none does, the calls are skipped.
  bool HearsContacts() const { return _hearsContacts; }
  bool HearsStays() const { return _hearsStays; }
  bool HearsBumps() const { return _hearsBumps; }

 private:
  friend class Component;
  friend class Copying;
  friend class Roster;
  friend class Scene;
  explicit Object(std::string name);

  template <class T>
  static T* As(Component& component) {
    if (component.Expired() || component._removed) return nullptr;
    return dynamic_cast<T*>(&component);
  }
  template <class T>
  void Gather(std::vector<T*>& found) const {
    for (const auto& component : _components)
      if (T* one = As<T>(*component)) found.push_back(one);
  }
  bool Counts(Search search) const;
  template <class T>
  T& Found(T* found) const {
    if (!found) ThrowMissing(typeid(T));
    return *found;
  }
  [[noreturn]] void ThrowMissing(const std::type_info& type) const;

  static Object& Create(std::string name, Object* parent, Scene& scene);
  void MarkMoved();
  void Refresh() const;
  void Attach(Object* parent, Scene& scene);
  void Detach();
  void ActivityChanged(bool parentActive);
  void MarkActive(bool parentActive);
  void WakeComponents();
  static void TurnOn(Object& top);
  static void TurnOff(Object& top);

  // Every move reads these, so they lie together.
  mutable bool _moved = false;
  bool _activeSelf = true, _active = false, _destroyed = false;
  bool _hearsContacts = false, _hearsStays = false, _hearsBumps = false;
  Object* _parent = nullptr;
  std::vector<Object*> _children;
  std::vector<Component*> _watchers;  // of moves
  glm::vec3 _position{0}, _scale{1};
  glm::quat _rotation{1, 0, 0, 0};
  mutable glm::mat4 _world{1};
  std::vector<std::unique_ptr<Component>> _components;
  Scene* _scene = nullptr;
  Object* _copy = nullptr;  // while its tree is copied
  int _id;
  int _layer = 0;
  int _timesOff = 0;
};

template <class T>
T* Component::Get() const {
  return _host->Get<T>();
}

template <class T>
T& Component::Need() const {
  return _host->Need<T>();
}

}  // namespace engine
