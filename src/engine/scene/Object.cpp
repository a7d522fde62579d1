/*
 * Keeps the tree of objects: their places in it, their transforms, their components and whether
 * they are active. A scene holds the roots and a parent holds its children; Attach and Detach keep
 * those lists in step with _parent and _scene. Moving an object marks its subtree, and the world
 * matrix is worked out later by Refresh. A change of activity first marks the whole subtree and
 * then runs callbacks, which may themselves change the tree, so the loops around them go by index
 * and test again. Destroy only marks and unlinks; freeing is left to the Roster.
 */
#include "engine/scene/Object.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/quaternion.hpp>

#include "engine/base/Trace.h"
#include "engine/scene/Roster.h"
#include "engine/scene/Scene.h"

namespace engine {

static int nextId = 1;

Object::Object(std::string itsName) : name(std::move(itsName)), _id(nextId++) {}

Object& Object::Create(std::string name, Object* parent) {
  return Create(std::move(name), parent, parent ? *parent->_scene : Scene::Active());
}

Object& Object::Create(std::string name, Scene& scene) { return Create(std::move(name), nullptr, scene); }

Object& Object::Create(std::string name, Object* parent, Scene& scene) {
  auto* object = new Object(std::move(name));  // owned by its scene
  object->Attach(parent, scene);
  // Set directly, without callbacks, as there are no components yet.
  object->_active = scene.Alive() && (!parent || parent->_active);
  return *object;
}

Object::~Object() {
  while (!_children.empty()) {
    // Each child is cut loose before it is deleted, so that its own destructor doesn't call Detach
    // on lists that are being taken apart.
    Object* last = _children.back();
    _children.pop_back();
    last->_parent = nullptr;
    last->_scene = nullptr;
    delete last;
  }
  if (_scene) Detach();
}

bool Object::InTemplate() const { return _scene == &Scene::Templates(); }

bool Object::Counts(Search search) const {
  // In a scene that isn't alive no object gets switched on, so there the object's own switch
  // decides instead.
  return !_destroyed && (search == Search::All || (_scene->Alive() ? _active : _activeSelf));
}

void Object::Attach(Object* parent, Scene& scene) {
  _parent = parent;
  (parent ? parent->_children : scene._roots).push_back(this);
  // The whole subtree must agree on its scene; the walk is skipped if the scene stays the same.
  if (_scene != &scene) {
    const auto enter = [&scene](auto& self, Object& object) -> void {
      object._scene = &scene;
      for (Object* child : object._children) self(self, *child);
    };
    enter(enter, *this);
  }
  MarkMoved();
}

// Leaves _scene as it is, which Attach compares to see whether the subtree changes scenes.
void Object::Detach() {
  std::erase(_parent ? _parent->_children : _scene->_roots, this);
  _parent = nullptr;
}

void Object::SetParent(Object* parent, bool keepWorldTransform) {
  // IsWithin also counts the object itself, so neither it nor a descendant can become its parent,
  // which would close a loop.
  if (parent == _parent || _destroyed || (parent && parent->IsWithin(*this))) return;
  ++reorders;
  // Must be read before Detach, while the old parent still counts.
  const glm::vec3 position = Position(), scale = Scale();
  const glm::quat rotation = Rotation();
  Detach();
  // Without a parent the object becomes a root of the scene it is already in.
  Attach(parent, parent ? *parent->_scene : *_scene);
  if (keepWorldTransform) {
    SetPosition(position);
    SetRotation(rotation);
    // The local scale is the world scale divided by the parent's: 6 under a parent of 2 gives 3.
    // Where the parent's is 0, the axis keeps its local scale.
    const glm::vec3 above = parent ? parent->Scale() : glm::vec3(1);
    for (int axis = 0; axis < 3; ++axis)
      if (above[axis] != 0) _scale[axis] = scale[axis] / above[axis];
    MarkMoved();
  }
  // Watchers hear of the new parent once the transform is settled, but before any switching on or
  // off.
  Visit(Search::All, [](const Object& object) {
    for (Component* watcher : object._watchers) watcher->ParentChanged();
    return false;
  });
  ActivityChanged(!parent || parent->_active);
}

Object* Object::Child(std::string_view path) const {
  const Object* at =
      this;  // null stands for the scene, whose children are the roots; so "../Gate" works from a root, too
  while (!path.empty()) {
    const size_t end = path.find('/');
    const std::string_view step = path.substr(0, end);
    path = end == path.npos ? "" : path.substr(end + 1);
    if (step == ".") continue;
    // From the scene there is no way further up, and a template can't reach the other roots beside
    // it.
    if (!at && (step == ".." || InTemplate())) return nullptr;
    if (step == "..") {
      at = at->_parent;
      continue;
    }
    const auto& among = at ? at->_children : _scene->_roots;
    // Among siblings of the same name the first is taken.
    const auto found = std::ranges::find(among, step, &Object::name);
    if (found == among.end()) return nullptr;
    at = *found;
  }
  // An empty path gives the object itself; a path that ends at the scene gives null.
  return const_cast<Object*>(at);
}

static std::string NamedWithFile(const Object& object) {
  return object.name + (object.file ? " (" + std::string(object.file.Text()) + ')' : "");
}

Object& Object::NeedChild(std::string_view path) const {
  if (Object* found = Child(path)) return *found;
  throw EmptyReference(NamedWithFile(*this) + " has no child \"" + std::string(path) + '"');
}

void Object::ThrowMissing(const std::type_info& type) const {
  throw EmptyReference(NamedWithFile(*this) + " has no " + Demangled(type.name()));
}

int Object::SiblingIndex() const {
  const auto& siblings = _parent ? _parent->_children : _scene->_roots;
  // An object that is no longer in the list, as after Destroy, gets the list's size.
  return int(std::ranges::find(siblings, this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  ++reorders;
  auto& siblings = _parent ? _parent->_children : _scene->_roots;
  std::erase(siblings, this);
  // The index counts without the object itself: moving A to 1 in A, B, C gives B, A, C. An index
  // too large puts it last, a negative one first.
  siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

Object& Object::Root() {
  Object* top = this;
  while (top->_parent) top = top->_parent;
  return *top;
}

bool Object::IsWithin(const Object& ancestor) const {
  for (const Object* object = this; object; object = object->_parent)
    if (object == &ancestor) return true;
  return false;
}

// The object becomes a root of the kept scene with its local transform unchanged. One that is
// already in that scene stays under its parent.
void Object::Keep() {
  if (_scene == &Scene::Kept()) return;
  Detach();
  Attach(nullptr, Scene::Kept());
}

void Object::SetLayer(int layer) {
  if (layer == _layer) return;
  _layer = layer;
  // Only this object's watchers are told, as children have layers of their own.
  for (Component* watcher : _watchers) watcher->Moved();
}

// ---- place, turn and size

void Object::MarkMoved() {
  // The descendants of a marked object are marked already.
  if (!_moved) {
    _moved = true;
    for (Object* child : _children) child->MarkMoved();
  }
  // Watchers of this object are told on every move, those further down only when the mark newly
  // reaches them.
  for (Component* watcher : _watchers) watcher->Moved();
}

void Object::Refresh() const {
  const glm::mat4 above = _parent ? _parent->World() : glm::mat4(1);
  // The usual case without a rotation saves building and multiplying a local matrix.
  if (_rotation == glm::quat(1, 0, 0, 0)) {
    _world = glm::scale(glm::translate(above, _position), _scale);
  } else {
    const glm::mat3 turn = glm::mat3_cast(_rotation);
    glm::mat4 local(1);
    // The columns are the turned axes, each stretched by its scale, so scaling comes first, then
    // the turn, then the shift.
    for (int axis = 0; axis < 3; ++axis) local[axis] = glm::vec4(turn[axis] * _scale[axis], 0);
    local[3] = glm::vec4(_position, 1);
    _world = above * local;
  }
  _moved = false;
}

// Skips parents without a rotation, as most are, since this is called many times a frame.
glm::quat Object::Rotation() const {
  glm::quat rotation = _rotation;
  for (const Object* above = _parent; above; above = above->_parent)
    if (above->_rotation != glm::quat(1, 0, 0, 0)) rotation = above->_rotation * rotation;
  return rotation;
}

// Multiplies axis by axis and ignores rotations in between: 2 above 3 gives 6.
glm::vec3 Object::Scale() const { return _parent ? _parent->Scale() * _scale : _scale; }

// A turn by an angle about z has z = sin and w = cos of half that angle, so 90 degrees reads as 45
// and is doubled.
static float Degrees(const glm::quat& rotation) { return glm::degrees(2 * std::atan2(rotation.z, rotation.w)); }

static float Wrapped(float degrees) {
  // Brings the angle into -180 to 180: 270 becomes -90.
  degrees = std::remainder(degrees, 360.f);
  return degrees;
}

float Object::LocalTurn() const { return Wrapped(Degrees(_rotation)); }
float Object::Turn() const { return Wrapped(Degrees(Rotation())); }
void Object::SetLocalTurn(float degrees) {
  SetLocalRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
}
void Object::SetTurn(float degrees) { SetRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1))); }

void Object::SetPosition(const glm::vec3& position) {
  SetLocalPosition(_parent ? _parent->ToLocal(position) : position);
}

void Object::SetRotation(const glm::quat& rotation) {
  // Takes the parent's rotation out: 90 degrees in the world under a parent at 30 becomes 60.
  SetLocalRotation(_parent ? glm::inverse(_parent->Rotation()) * rotation : rotation);
}

glm::vec3 Object::Right() const { return Rotation() * glm::vec3(1, 0, 0); }
glm::vec3 Object::Up() const { return Rotation() * glm::vec3(0, 1, 0); }

glm::vec3 Object::ToLocal(const glm::vec3& point) const {
  // A flat object (an axis scaled to 0) has no inverse; the lost coordinate reads as 0.
  const glm::vec3 shifted = point - glm::vec3(World()[3]);
  const glm::mat3 axes(World());
  if (axes == glm::mat3(1)) return shifted;  // like most parents, it is neither turned nor scaled
  // The threshold keeps out matrices too close to flat for a usable inverse.
  if (std::abs(glm::determinant(axes)) > 1e-12f) return glm::inverse(axes) * shifted;
  glm::vec3 local(0);
  for (int axis = 0; axis < 3; ++axis)
    if (const float length = glm::dot(axes[axis], axes[axis]); length > 0)
      local[axis] = glm::dot(axes[axis], shifted) / length;
  return local;
}

// ---- components

Component* Object::Add(const ClassInfo& type) {
  if (!type.make) throw std::logic_error(type.name + " can't be put on an object");
  std::unique_ptr<Described> made = type.make();
  auto* component = dynamic_cast<Component*>(made.get());
  if (!component) throw std::logic_error(type.name + " is no component");
  // Until here the unique_ptr frees the instance if the checks throw; from now on the object's
  // list owns it.
  made.release();
  component->_host = this;
  _components.emplace_back(component);
  // These flags sum up the hooks of the components added so far; Remove doesn't take them back.
  _hearsContacts |= type.hooks.contacts;
  _hearsStays |= type.hooks.stays;
  _hearsBumps |= type.hooks.bumps;
  if (_active) component->WakeUp();
  // Tested again, because Wake may have switched the object off.
  if (_active) component->Switch(true);
  return component;
}

Component* Object::Get(const ClassInfo& type) const {
  for (const auto& component : _components)
    if (!component->_removed && component->Class().Is(type)) return component.get();
  return nullptr;
}

void Object::Remove(Component& component) {
  if (component._removed || _destroyed) return;
  // From here on Get and Send pass over the component, though it is still in the list.
  component._removed = true;
  component.Leave();
  Roster::Remove(component);
}

int Object::Send(OperationName operation, std::span<const Value> arguments) {
  int taken = 0;
  // Goes by index and reads the size each time, since an operation may add components and so move
  // the list's storage.
  for (size_t i = 0; i < _components.size(); ++i)
    if (Component& component = *_components[i]; !component._removed) taken += Call(component, operation, arguments);
  return taken;
}

int Object::SendUp(OperationName operation, std::span<const Value> arguments) {
  int taken = 0;
  // The parent is read after Send, so a handler that moves the object also changes the way up.
  for (Ref<Object> object = this; object; object = object->_parent) taken += object->Send(operation, arguments);
  return taken;
}

// ---- being switched on

void Object::SetActive(bool on) {
  if (_destroyed) return;
  _activeSelf = on;
  ActivityChanged(!_parent || _parent->_active);
}

void Object::ActivityChanged(bool parentActive) {
  const bool now = _activeSelf && parentActive && !_destroyed && _scene->Alive();
  // If this object's state stays the same, so does that of everything below it, and no callback is
  // due.
  if (now == _active) return;
  // Marks the whole tree before the first callback, which may ask whether other objects are active.
  MarkActive(parentActive);
  if (now)
    TurnOn(*this);
  else
    TurnOff(*this);
}

void Object::MarkActive(bool parentActive) {
  const bool active = parentActive && _activeSelf && !_destroyed;
  // Counts one for each change from active to inactive.
  _timesOff += _active && !active;
  _active = active;
  for (Object* child : _children) child->MarkActive(_active);
}

void Object::WakeComponents() {
  // Stops as soon as a Wake switches the object off.
  for (size_t i = 0; i < _components.size() && _active; ++i) _components[i]->WakeUp();
}

void Object::TurnOn(Object& top) {
  const auto wake = [](auto& self, Object& object) -> void {
    if (!object._active) return;
    object.WakeComponents();
    for (size_t i = 0; i < object._children.size(); ++i) self(self, *object._children[i]);
  };
  const auto enable = [](auto& self, Object& object) -> void {
    if (!object._active) return;
    for (size_t i = 0; i < object._components.size() && object._active; ++i) object._components[i]->Switch(true);
    for (size_t i = 0; i < object._children.size(); ++i) self(self, *object._children[i]);
  };
  // Two passes, so that every component in the tree that gets woken has had Wake before the first
  // OnEnable, which may use the others.
  wake(wake, top);
  enable(enable, top);
}

void Object::TurnOff(Object& top) {
  for (size_t i = 0; i < top._components.size(); ++i) {
    top._components[i]->Switch(false);
    // Also needed for disabled components, for which Switch does nothing but whose sequences may
    // still run.
    top._components[i]->StopSequences();
  }
  for (size_t i = 0; i < top._children.size(); ++i)
    if (!top._children[i]->_active) TurnOff(*top._children[i]);
}

// Takes the object out of its list, so that Child no longer finds it, and marks the subtree.
// Components leave the Roster and stop their sequences at once, while OnDisable and Gone wait for
// Frame::RemoveDestroyed.
void Object::Destroy() {
  if (_destroyed) return;
  std::erase(_parent ? _parent->_children : _scene->_roots, this);  // it keeps its _parent, and so its world transform
  const auto mark = [](auto& self, Object& object) -> void {
    object._destroyed = true;
    for (const auto& component : object._components) component->Leave();
    for (Object* child : object._children) self(self, *child);
  };
  mark(mark, *this);
  // Only the top is handed over; its children remain in its list, and its destructor deletes them.
  Roster::Remove(*this);
}

}  // namespace engine
