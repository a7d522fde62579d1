// The script actions that need nothing from the game.
#include <nlohmann/json.hpp>

#include "engine/classes/Property.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TextRenderer.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptCall.h"

namespace engine {
namespace {

constexpr const char* kGeneral = "General";

const ScriptCall kGeneralRows[] = {
    {"SwitchObject",
     "Switches an object on or off.",
     {"target", {"on", true}},
     [](Ref<Object> target, bool on) { target->SetActive(on); }},
    {"WriteNumber",
     "Shows a number as the text of the target, which has a TextRenderer.",
     {"target", "number"},
     [](Ref<Object> target, int number) { target->Need<TextRenderer>().text = std::to_string(number); }},
    {"WaitForEvent",
     "Finishes when the script is sent an event for which it has no transition, such as ON LEVEL READY.",
     {"event"},
     [](ScriptAction& action, const std::string& event) {
       // This row takes the action itself because it finishes later, from the listener. The
       // callback keeps event by reference, so that string must live as long as the listener does.
       action.Listen(action.Script().OnUnanswered, [&action, event](std::string_view heard) {
         if (heard == event) action.Finish();
       });
     }},
};
const ScriptTable kGeneralTable(kGeneral, "", kGeneralRows);

// {"Wait": 5.5}
// Scripts go in circles with it for as long as a level lasts. So it is no row of the table: its FinishWhen would
// allocate memory in each round.
class Wait : public ScriptAction {
  DESCRIBED(Wait, ScriptAction)
  ScriptValue<float> seconds;
  Help About() const override { return {kGeneral, "Finishes after seconds of game time."}; }

 protected:
  void Enter() override {
    // The seconds are read once, on entry; a variable that changes later does not move the end.
    // Entered at clock 10 with 5.5, it ends at 15.5.
    _until = Time::clock + seconds;
    // Tested at once, so that a wait of 0 finishes on entry and not a frame later.
    Update();
  }
  void Update() override {
    // The clock is a sum of frame times and may fall just short: with an end at 15.5, a clock of
    // 15.49995 already counts. At time scale 0 the clock stands still and so does the wait.
    if (Time::clock >= _until - Time::kSlack) Finish();
  }

 private:
  double _until = 0;
};
DESCRIBE(Wait, FIELDS(seconds))

// {"Compare": {"value": "$life", "is": "<", "than": 30, "yes": "heal", "no": "go on"}}
class Compare : public ScriptAction {
  DESCRIBED(Compare, ScriptAction)
  ScriptValue<Value> value, than;
  std::string is = "==";
  ScriptEvent yes, no;
  Help About() const override { return {kGeneral, "Branches on a comparison: == != < <= > >=."}; }

 protected:
  void Check(const Reader& from) override {
    // The text is turned into a relation once, when the script is checked; Enter() relies on the
    // result.
    _relation = RelationFrom(is);
    if (_relation == Relation::None) from.Wrong('"' + is + "\" is none of == != < <= > >=");
  }
  // With life at 20, "<" and 30 this raises yes. If the chosen event is empty or changes no state,
  // the action just finishes and the state's other actions go on.
  void Enter() override { Finish(Holds(value, _relation, than) ? yes : no); }

 private:
  Relation _relation{};
};
DESCRIBE(Compare, FIELDS(value, is, than, yes, no))

// Base of actions on a target object; without one they work on the script's own object.
class OnObject : public ScriptAction {
  DESCRIBED(OnObject, ScriptAction)
  ScriptValue<Ref<Object>> target;

 protected:
  Object& Target() const {
    const Ref<Object> object = target;
    // What counts is whether a target was given, not whether it is null: only an omitted one falls
    // back to the script's own object.
    return target.Given() ? *object : Owner();
  }
  // A variable may hold another object by the time the action runs, and a given target that is
  // null leaves nothing to look at. The checks of the derived actions are skipped in both cases.
  bool IsKnown() const { return !target.variable && (!target.Given() || target); }  // when the script is loaded
};
DESCRIBE(OnObject, FIELDS(target))

// {"SetProperty": {"target": "../Lamp", "property": "burnSeconds", "value": 3}}
class SetProperty : public OnObject {
  DESCRIBED(SetProperty, OnObject)
  std::string property;
  ScriptValue<Value> value;
  Help About() const override {
    return {kGeneral,
            "Sets a field or property of a component of the target, or of the script's own object; also Object.active "
            "and BoxCollider.enabled."};
  }

 protected:
  // Defined further down, because it needs the typed actions, which themselves take over from a
  // SetProperty.
  std::unique_ptr<ScriptAction> Replacement() const override;
  void Check(const Reader& from) override {
    if (!IsKnown()) return;
    // Find() must succeed before the next test, which follows the type that _property writes.
    if (!Find(Target())) return from.Wrong(Target().name + " has no " + property + " to set");
    // A value from a variable is not judged here, since its content can change until the action
    // runs.
    if (!value.variable && !MatchScore(*_property.Writes(), value))
      from.Wrong(property + " wants a " + std::string(_property.Writes()->name));
  }
  void Enter() override {
    if ((_on && &_on->Host() == &Target()) || Find(Target())) _property.Set(*_on, value);
    // Finishes even if nothing could be set, so that a missing property does not hold up the
    // state.
    Finish();
  }

 private:
  // Takes the first component, in their order, whose property of this name can be written. One
  // that gives no type to write is passed over and the search goes on.
  bool Find(const Object& object) {
    for (const auto& component : object.Components()) {
      _property = Property(component->Class(), property);
      if (_property.Writes()) {
        _on = component.get();
        return true;
      }
    }
    return false;
  }
  Property _property;
  Ref<Component> _on;
};
DESCRIBE(SetProperty, FIELDS(property, value))

// An action that the loader may use instead of a SetProperty.
class ISetPropertyReplacement {
 public:
  virtual ~ISetPropertyReplacement() = default;
  // Takes over its target and value. False: it has no fitting target.
  virtual bool Replace(const SetProperty& setProperty) = 0;

 protected:
  // Shared by the typed actions. An omitted target becomes the script's own object here, since
  // they derive from ScriptAction and have no such fallback.
  template <class T>
  static bool Take(const SetProperty& from, ScriptValue<Ref<T>>& target, ScriptValue<bool>& on) {
    target = FromValue<Ref<T>>(Ref<Object>(from.target.Given() ? from.target.Get().Get() : &from.Owner()));
    on = FromValue<bool>(from.value);
    // The links to variables are taken over as well; with the values alone the new action would
    // keep what they were at loading.
    target.variable = from.target.variable;
    on.variable = from.value.variable;
    // A target from a variable is accepted without a look at its content. Otherwise the object
    // must have yielded a T: for a ColliderEnabled, a target without a collider gives false.
    return target.variable || target;
  }
};

class SceneObjectActive : public ScriptAction, public ISetPropertyReplacement {
  DESCRIBED(SceneObjectActive, ScriptAction)
  ScriptValue<Ref<Object>> target;
  ScriptValue<bool> active;
  Help About() const override { return {kGeneral, "Switches an object on or off."}; }
  bool Replace(const SetProperty& from) override { return Take(from, target, active); }
  // If this switches off the script's own object and the state is left inside SetActive, Finish()
  // finds the action no longer current and does nothing.
  void Enter() override { target->SetActive(active), Finish(); }
};
DESCRIBE(SceneObjectActive, FIELDS(target, active))

class ColliderEnabled : public ScriptAction, public ISetPropertyReplacement {
  DESCRIBED(ColliderEnabled, ScriptAction)
  ScriptValue<Ref<Collider>> target;
  ScriptValue<bool> enabled;
  Help About() const override { return {kGeneral, "Switches a collider on or off."}; }
  bool Replace(const SetProperty& from) override { return Take(from, target, enabled); }
  void Enter() override { target->SetEnabled(enabled), Finish(); }
};
DESCRIBE(ColliderEnabled, FIELDS(target, enabled))

class SpriteEnabled : public ScriptAction, public ISetPropertyReplacement {
  DESCRIBED(SpriteEnabled, ScriptAction)
  ScriptValue<Ref<SpriteRenderer>> target;
  ScriptValue<bool> enabled;
  Help About() const override { return {kGeneral, "Switches a sprite renderer on or off."}; }
  bool Replace(const SetProperty& from) override { return Take(from, target, enabled); }
  void Enter() override { target->SetEnabled(enabled), Finish(); }
};
DESCRIBE(SpriteEnabled, FIELDS(target, enabled))

// Replaces a SetProperty by a typed action for the properties that belong to the engine, not to a component's fields.
class ScriptActionFixer {
 public:
  // The result decides, not the pointer: on false, replacement may still hold an action that found
  // no target.
  static bool TryFixSetProperty(const SetProperty& setProperty, std::unique_ptr<ScriptAction>& replacement) {
    if (setProperty.property == "Object.active") return Fix<SceneObjectActive>(setProperty, replacement);
    // The action holds a Ref<Collider>, not a reference to a box in particular.
    if (setProperty.property == "BoxCollider.enabled") return Fix<ColliderEnabled>(setProperty, replacement);
    replacement = nullptr;
    return false;
  }

 private:
  template <std::derived_from<ISetPropertyReplacement> T>
  static bool Fix(const SetProperty& setProperty, std::unique_ptr<ScriptAction>& replacement) {
    // Made first, since Replace() fills the fields of the new action itself. T must also be a
    // ScriptAction, which this assignment demands and the constraint does not.
    replacement = std::make_unique<T>();
    return static_cast<T&>(*replacement).Replace(setProperty);
  }
};

std::unique_ptr<ScriptAction> SetProperty::Replacement() const {
  std::unique_ptr<ScriptAction> replacement;
  // An action whose Replace() failed is destroyed here with the local pointer, and the caller gets
  // null.
  return ScriptActionFixer::TryFixSetProperty(*this, replacement) ? std::move(replacement) : nullptr;
}

// {"CallOperation": {"target": "../Lamp", "operation": "Dim", "argument": 0.5, "answer": "$worked"}}: on every
// component that has it.
class CallOperation : public OnObject {
  DESCRIBED(CallOperation, OnObject)
  std::string operation;
  ScriptValue<Value> argument, answer;
  Help About() const override {
    return {kGeneral,
            "Calls an operation on each component of the target, or of the script's own object, that has it."};
  }

 protected:
  void Check(const Reader& from) override {
    // Comes before the early return, because Enter() needs the name also when the target is not
    // yet known.
    _name = OperationName(operation);
    if (!IsKnown()) return;
    const Value given = argument;
    // One component that takes the argument is enough; the others need not have the operation.
    for (const auto& component : Target().Components())
      if (component->Class().Find(_name, Arguments(given))) return;
    from.Wrong(Target().name + " has no " + operation + " that takes " + TextOf(given));
  }
  void Enter() override {
    // A local copy, since the span from Arguments() points to it and must stay valid through all
    // the calls.
    const Value given = argument;
    Value answered;
    const auto components = Target().Components();
    for (size_t i = 0; i < components.size(); ++i) Call(*components[i], _name, Arguments(given), &answered);
    // All calls share one answered, so a single value is stored however many components there are;
    // it is an empty one if no call fills it.
    if (answer.Given()) answer = answered;
    Finish();
  }

 private:
  // An omitted argument gives an empty span, not one empty value: 0.5 looks for an operation with
  // one argument, none for an operation without. The span does not own the value.
  std::span<const Value> Arguments(const Value& given) const { return {&given, argument.Given() ? 1u : 0u}; }
  OperationName _name;
};
DESCRIBE(CallOperation, FIELDS(operation, argument, answer))

}  // namespace
}  // namespace engine
