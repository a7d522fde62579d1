// What every script needs, whatever the game is about.
#include <nlohmann/json.hpp>

#include "engine/classes/Property.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptCall.h"

namespace engine {
namespace {

const ScriptCall calls[] = {
    {"SwitchObject", {"target", {"on", true}}, [](const Ref<Object>& target, bool on) { target->SetActive(on); }},
};

// {"Wait": 0.5}: seconds of game time.
class Wait : public ScriptAction {
  DESCRIBED(Wait, ScriptAction)
  ScriptValue<float> seconds;

 protected:
  void Enter() override {
    _until = Time::clock + seconds;
    Update();
  }
  void Update() override {
    if (Time::clock >= _until - Time::kSlack) Finish();
  }

 private:
  double _until = 0;
};
DESCRIBE(Wait, FIELDS(seconds))

// {"WaitForEvent": "BOSS DEAD"}: finishes when the script hears it and no transition answers.
class WaitForEvent : public ScriptAction {
  DESCRIBED(WaitForEvent, ScriptAction)
  std::string event;

 protected:
  void Enter() override { Script().OnUnanswered.Add(this, &WaitForEvent::Hear); }
  void Exit() override { Script().OnUnanswered.Remove(this, &WaitForEvent::Hear); }

 private:
  void Hear(std::string_view heard) {
    if (heard == event) Finish();
  }
};
DESCRIBE(WaitForEvent, FIELDS(event))

// {"Compare": {"value": "$life", "is": "<", "than": 30, "yes": "heal", "no": "go on"}}
class Compare : public ScriptAction {
  DESCRIBED(Compare, ScriptAction)
  ScriptValue<Value> value, than;
  std::string is = "==";
  ScriptEvent yes, no;

 protected:
  void Check(const Reader& from) override {
    _relation = RelationFrom(is);
    if (_relation == Relation::None) from.Wrong('"' + is + "\" is none of == != < <= > >=");
  }
  void Enter() override {
    Raise(Holds(value, _relation, than) ? yes : no);
    Finish();
  }

 private:
  Relation _relation{};
};
DESCRIBE(Compare, FIELDS(value, is, than, yes, no))

// What both actions below have: an object, or nothing for the script's own.
class OnObject : public ScriptAction {
  DESCRIBED(OnObject, ScriptAction)
  ScriptValue<Ref<Object>> target;

 protected:
  Object& Target() const {
    const Ref<Object> object = target;
    return target.Given() ? *object : Owner();
  }
  bool IsKnown() const { return !target.variable && (!target.Given() || target); }  // when the script is loaded
};
DESCRIBE(OnObject, FIELDS(target))

// {"SetProperty": {"target": "../Lamp", "property": "burnSeconds", "value": 3}}
class SetProperty : public OnObject {
  DESCRIBED(SetProperty, OnObject)
  std::string property;
  ScriptValue<Value> value;

 protected:
  void Check(const Reader& from) override {
    if (!IsKnown()) return;
    if (!Find(Target())) return from.Wrong(Target().name + " has no " + property + " to set");
    if (!value.variable && !Suits(*_property.Writes(), value))
      from.Wrong(property + " wants a " + std::string(_property.Writes()->name));
  }
  void Enter() override {
    if ((_on && &_on->Host() == &Target()) || Find(Target())) _property.Set(*_on, value);
    Finish();
  }

 private:
  bool Find(const Object& object) {
    for (const auto& component : object.Components()) {
      _property = Property(component->Class(), property);
      if (_property.Writes()) return _on = component.get(), true;
    }
    return false;
  }
  Property _property;
  Ref<Component> _on;
};
DESCRIBE(SetProperty, FIELDS(property, value))

// {"CallOperation": {"target": "../Lamp", "operation": "Dim", "argument": 0.5, "answer": "$worked"}}: on every
// component that has it.
class CallOperation : public OnObject {
  DESCRIBED(CallOperation, OnObject)
  std::string operation;
  ScriptValue<Value> argument, answer;

 protected:
  void Check(const Reader& from) override {
    _name = OperationName(operation);
    if (!IsKnown()) return;
    const Value given = argument;
    for (const auto& component : Target().Components())
      if (component->Class().Find(_name, Arguments(given))) return;
    from.Wrong(Target().name + " has no " + operation + " that takes " + TextOf(given));
  }
  void Enter() override {
    const Value given = argument;
    Value answered;
    const auto components = Target().Components();
    for (size_t i = 0; i < components.size(); ++i) Call(*components[i], _name, Arguments(given), &answered);
    if (answer.Given()) answer = answered;
    Finish();
  }

 private:
  std::span<const Value> Arguments(const Value& given) const { return {&given, argument.Given() ? 1u : 0u}; }
  OperationName _name;
};
DESCRIBE(CallOperation, FIELDS(operation, argument, answer))

}  // namespace
}  // namespace engine
