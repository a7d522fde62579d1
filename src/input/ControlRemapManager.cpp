/*
 * Puts the player's choice of keys and buttons into the engine's controller maps and finds the
 * button of an action in them. Update does the setup once: it builds the table of conflicting
 * actions and then loads the files, since the loading counts conflicts by that table. A capture
 * goes from StartListeningInput to the mappers, comes back through OnInputMapped with the new
 * binding and ends in OnStopped. Conflicts are let in while the player edits; RivalsOf finds them
 * afterwards, for the menu and for the code that decides whether a map is saved.
 */
#include "input/ControlRemapManager.h"

#include <algorithm>

#include "core/util/Text.h"
#include "engine/input/Actions.h"
#include "engine/texts/Texts.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"

using engine::ControllerKind;
using engine::ControllerMap;
using engine::Pole;

// ---- the rules

static constexpr int userUnassignableActionIds[] = {InputActions::Dialog_Skip,
                                                    InputActions::Inventory_Left,
                                                    InputActions::Inventory_Lore,
                                                    InputActions::Inventory_Right,
                                                    InputActions::Inventory_Scroll_Down,
                                                    InputActions::Inventory_Scroll_Up,
                                                    InputActions::UI_Back,
                                                    InputActions::UI_Contextual,
                                                    InputActions::UI_Horizontal,
                                                    InputActions::UI_Submit,
                                                    InputActions::UI_Vertical};
// The order of the rows in the menu. An axis fills two of them, the positive half first.
static constexpr int kRebindableInOrder[] = {
    InputActions::Move_Vertical, InputActions::Move_Horizontal, InputActions::Attack,
    InputActions::Jump,          InputActions::Interact,        InputActions::Dash,
    InputActions::Parry,         InputActions::Range_Attack,    InputActions::Grab_Cancel,
    InputActions::Flask,         InputActions::Prayer,          InputActions::Inventory,
    InputActions::Pause,         InputActions::Move_RVertical,  InputActions::Move_RHorizontal};
// One entry holds for both directions. Range_Attack and Dash have no pair of their own, so these
// two still conflict with each other.
static constexpr std::pair<int, int> exceptionsWithoutConflictActions[] = {
    {InputActions::Grab_Cancel, InputActions::Range_Attack}, {InputActions::Grab_Cancel, InputActions::Dash}};
static constexpr std::string_view consoleButtonsNotAllowed[] = {
    "TOUCH PAD", "LEFT STICK UP", "LEFT STICK DOWN", "LEFT STICK LEFT", "LEFT STICK RIGHT", "PS BUTTON"};
static constexpr std::string_view kKeysNotAllowed[] = {"RETURN", "ESCAPE", "KEYPAD ENTER"};

static bool Assignable(int action) { return !std::ranges::count(userUnassignableActionIds, action); }

// Only the keyboard has its own list; the mouse goes by the one for pads. The menu rows and the
// capture both ask here, so they agree on what can be bound.
static bool MayBeBound(const ControllerMap& map, int element) {
  const std::string name = UpperCase(map.controller->NameOf(element));
  if (map.kind == ControllerKind::Keyboard) return !std::ranges::count(kKeysNotAllowed, name);
  return !std::ranges::count(consoleButtonsNotAllowed, name);
}

// ---- maps and names

engine::Controller* ControlRemapManager::controller() { return Core::Input->ActiveController(); }
ControllerMap* ControlRemapManager::controllerMap() { return player().Map(*controller(), DEFAULT_CATEGORY); }
ControllerMap* ControlRemapManager::mouseControllerMap() {
  return player().Map(engine::Input::Mouse(), DEFAULT_CATEGORY);
}

// The map of the mouse counts together with that of the keyboard.
static const ControllerMap* MouseBeside(const ControllerMap* map, const ControllerMap* mouseMap) {
  // Null for a pad; the functions that take the result skip a null map.
  return map && map->kind == ControllerKind::Keyboard ? mouseMap : nullptr;
}

static std::vector<ElementMap> BindingsOf(std::initializer_list<const ControllerMap*> maps) {
  std::vector<ElementMap> all;
  for (const ControllerMap* map : maps)
    if (map)
      for (const engine::Binding& binding : map->Bindings()) all.push_back({map, &binding});
  return all;
}

std::string ControlRemapManager::GetActionNameWithPolarity(engine::Action inputAction, Pole axisRange) {
  if (!inputAction) return engine::Note("GetActionNameWithPolarity: inputAction is null!"), "";
  const engine::ActionInfo& action = engine::Actions::All()[inputAction.Index()];
  // A button has one name for both poles, and GetAllActionNamesInOrder relies on that.
  if (!action.axis) return action.name;
  return action.name + (axisRange == Pole::Negative ? " Neg" : " Pos");
}

static std::string ActionNameOf(const ElementMap& bound) {
  return ControlRemapManager::GetActionNameWithPolarity(bound.binding->action, bound.binding->pole);
}

static const std::string& PlainNameOf(int action) {
  return engine::Actions::All()[engine::Actions::Index(action)].name;
}

// ---- life cycle

void ControlRemapManager::Initialize() {
  for (engine::InputMapper* mapper : {&keyboardAndJoystickInputMapper, &mouseInputMapper}) {
    mapper->allows = &OnIsElementAllowed;
    mapper->onConflict = &OnConflictFound;
    mapper->OnMapped.Add(this, &ControlRemapManager::OnInputMapped);
    mapper->OnStopped.Add(this, &ControlRemapManager::OnStopped);
  }
  Core::Input->JoystickPressed.Add(this, &ControlRemapManager::ActiveInputChanged);
  Core::Input->KeyboardPressed.Add(this, &ControlRemapManager::ActiveInputChanged);
  TouchControllerVisibility::OnFingersTakeOver.Add(this, &ControlRemapManager::ActiveInputChanged);
  engine::Input::OnConnected.Add(this, &ControlRemapManager::OnControllerConnected);
}

void ControlRemapManager::Update() {
  ControllerMap* map = controllerMap();
  // Until the device in hand has bindings, nothing below runs, and the steps that are done once
  // wait for a later frame.
  if (!map || map->Bindings().empty()) return;
  if (!prevControllerMap) prevControllerMap = map;
  if (!_listeningForInput && timeSinceStoppingListening > 0) --timeSinceStoppingListening;
  // Must come before the loading: with an empty table MendLoadedMap would find no conflict in a
  // file. The exchange returns the old flag, so this runs once.
  if (!std::exchange(definedConflictingActions, true)) DefineConflictingActions();
  if (std::exchange(readControlsSetting, true)) return;
  DeleteDeprecatedControlsSettingsFiles();
  LoadKeyboardAndMouseControlsSettingsFromFile();
  InitialLoadJoystickControlsSettingsFromFile();
}

// The menu shows the conflicts of the device in hand only, so one that the player puts down gets its defaults back.
void ControlRemapManager::ActiveInputChanged() {
  if (!controllerMap() || !prevControllerMap || prevControllerMap == controllerMap()) return;
  if (CountConflictingActions(prevControllerMap) > 0) LoadDefaults(prevControllerMap->kind);
  prevControllerMap = controllerMap();
}

// The keyboard and the mouse go back together; otherwise an action that was moved to the mouse
// would stay there beside its usual key.
void ControlRemapManager::LoadDefaults(ControllerKind kind) {
  player().LoadDefaults(kind);
  if (kind == ControllerKind::Keyboard) player().LoadDefaults(ControllerKind::Mouse);
}

void ControlRemapManager::RestoreDefaultMaps() { LoadDefaults(controller()->kind); }

// ---- the rows of the controls menu

std::vector<std::string> ControlRemapManager::GetAllActionNamesInOrder() {
  std::vector<std::string> names;
  // Each action is named for both poles. For a button the second name equals the one just added
  // and is dropped: Jump gives one row, Move_Vertical gives two.
  for (const int action : kRebindableInOrder)
    for (const Pole pole : {Pole::Positive, Pole::Negative})
      if (std::string name = GetActionNameWithPolarity(action, pole); names.empty() || names.back() != name)
        names.push_back(std::move(name));
  return names;
}

std::string ControlRemapManager::LocalizeActionName(std::string_view actionName) {
  const std::string term = "UI_Controls/" + FormattedId(actionName);
  if (const std::string* text = engine::Texts::Find(term)) return *text;
  engine::Error("Action Name: '" + term + "' has no localization term!");
  return term;
}

// If an action has several bindings, its row shows the newest one. The cross comes before the left stick, though, since
// the stick could not be bound again.
std::vector<std::pair<std::string, ElementMap>> ControlRemapManager::GetRebindeableAemsByActionName(
    const std::vector<std::string>& actionNames) {
  using Row = std::pair<std::string, ElementMap>;
  std::vector<Row> rows;
  // The names go in first, which fixes the order of the rows. A name without a binding keeps an
  // empty ElementMap.
  for (const std::string& name : actionNames) rows.emplace_back(name, ElementMap());
  std::vector<ElementMap> all = BindingsOf({controllerMap(), MouseBeside(controllerMap(), mouseControllerMap())});
  // Later bindings overwrite earlier ones in the loop below, so the preferred one is sorted last:
  // first those that can't be bound again, then the others, each group by rising id. With a stick
  // direction as id 40 and the cross as id 12, the order is 40, 12, and the row shows the cross.
  std::ranges::sort(all, {}, [](const ElementMap& one) {
    return std::pair(MayBeBound(*one.map, one.binding->element), one.binding->id);
  });
  for (const ElementMap& bound : all) {
    if (!Assignable(bound.binding->action)) continue;
    const std::string name = ActionNameOf(bound);
    const auto row = std::ranges::find(rows, name, &Row::first);
    (row == rows.end() ? rows.emplace_back() : *row) = {name, bound};
  }
  return rows;
}

// ---- capturing

void ControlRemapManager::StartListeningInput(int actionElementMapId) {
  ControllerMap* map = controllerMap();
  const bool withMouse = MouseBeside(map, mouseControllerMap());
  const engine::Binding* old = map ? map->Find(actionElementMapId) : nullptr;
  if (!old && withMouse) old = mouseControllerMap()->Find(actionElementMapId);
  if (!old)
    return engine::Note("Found no action element map assigned to action element map id: " +
                        std::to_string(actionElementMapId));
  // Set only after the binding was found: with an unknown id no mapper starts, so none would stop
  // and clear the flag. While one capture runs, a second request changes nothing.
  if (std::exchange(_listeningForInput, true)) return;
  currentActionElementMapId = old->id;
  keyboardAndJoystickInputMapper.Start(*map, old->action, old->pole, old->id);
  if (withMouse) mouseInputMapper.Start(*mouseControllerMap(), old->action, old->pole, old->id);
}

// The flag is left to OnStopped, which is called when a mapper stops.
void ControlRemapManager::StopListeningInput() {
  keyboardAndJoystickInputMapper.Stop();
  mouseInputMapper.Stop();
}

bool ControlRemapManager::OnIsElementAllowed(const engine::InputMapper::Candidate& info) {
  return MayBeBound(info.map, info.element);
}

engine::InputMapper::Answer ControlRemapManager::OnConflictFound(const engine::InputMapper::Conflict& data) {
  engine::Note("OnConflictFound: data.assignment.action.name: " + PlainNameOf(data.wanted.action));
  engine::Note("OnConflictFound: data.conflicts[0].action.name: " + PlainNameOf(data.others.front().action));
  // A conflict is added, not refused, so two actions can trade buttons one after the other. Until
  // it is solved, WriteMap won't save the map. Only a locked binding leads to a cancel.
  return data.locked ? engine::InputMapper::Answer::Cancel : engine::InputMapper::Answer::Add;
}

// An InputMapper replaces a binding only in its own map. If a mouse button replaces a key, or a key a mouse button, the
// old binding is still in the other map.
void ControlRemapManager::OnInputMapped(ControllerMap& map, const engine::Binding& added) {
  for (ControllerMap* other : player().Maps()) other->Remove(currentActionElementMapId);
  const std::string button = map.PrintedOn(added);
  engine::Note("Button " + button + " is now assigned to the Action " + PlainNameOf(added.action));
  engine::Note("It has been assigned with pole: " + std::string(engine::NameOf(added.pole)));
  // The listeners hear of one capture only: they are dropped right after the call.
  InputMappedEvent(button, added.id);
  InputMappedEvent.Clear();
}

void ControlRemapManager::OnStopped() {
  StopListeningInput();  // stops the other mapper, too
  currentActionElementMapId = -1;
  // A capture that ends without a new binding doesn't pass through OnInputMapped, so the listeners
  // are dropped here as well.
  InputMappedEvent.Clear();
  _listeningForInput = false;
  // Update counts these 30 frames down, half a second at 60 frames a second; only then is
  // ListeningForInputDone true.
  timeSinceStoppingListening = ListeningCooldown;
}

// ---- looking up

static bool IsFor(std::string_view actionName, const ElementMap& bound) {
  // The first test builds no string and rules out other actions early. The second checks the half
  // of an axis: for "Move Vertical Neg", a positive binding of that axis passes the first and
  // fails the second.
  return actionName.starts_with(PlainNameOf(bound.binding->action)) && ActionNameOf(bound) == actionName;
}

static std::vector<ElementMap> Matches(std::string_view actionName, const ControllerMap* map) {
  std::vector<ElementMap> found = BindingsOf({map});
  std::erase_if(found, [&](const ElementMap& one) { return !IsFor(actionName, one); });
  return found;
}

// Prompts ask as the player walks past them, so this makes no list.
static ElementMap LastMatch(std::string_view actionName, const ControllerMap* map) {
  if (!map) return {};
  // Goes from the back, so the result is the one that would come last in the list of Matches.
  for (auto binding = map->Bindings().rbegin(); binding != map->Bindings().rend(); ++binding)
    if (const ElementMap bound{map, &*binding}; IsFor(actionName, bound)) return bound;
  return {};
}

std::vector<ElementMap> ControlRemapManager::FindAllElementMapsByActionName(std::string_view actionName,
                                                                            const ControllerMap* map,
                                                                            const ControllerMap* mouseMap) {
  // The mouse goes first: once the next line has swapped the map, MouseBeside would judge a
  // different one from the caller's. If the mouse has the action, the keys aren't listed at all.
  std::vector<ElementMap> found = Matches(actionName, MouseBeside(map, mouseMap));
  if (actionName.starts_with("UI")) map = player().Map(*controller(), MENU_CATEGORY);
  if (found.empty()) found = Matches(actionName, map);
  if (found.empty() && mouseMap) engine::Note("actionElementMap not found! actionName: " + std::string(actionName));
  return found;
}

ElementMap ControlRemapManager::FindLastElementMapByActionName(std::string_view actionName, const ControllerMap* map,
                                                               const ControllerMap* mouseMap) {
  if (const ElementMap onMouse = LastMatch(actionName, MouseBeside(map, mouseMap))) return onMouse;
  // Menu actions are looked up in a map of their own, that of the device in hand, whichever map
  // the caller passed.
  if (actionName.starts_with("UI")) map = player().Map(*controller(), MENU_CATEGORY);
  const ElementMap found = LastMatch(actionName, map);
  if (!found && mouseMap)
    engine::Note("FindFirstElementMapByActionName: actionElementMap not found! actionName: " + std::string(actionName));
  return found;
}

ElementMap ControlRemapManager::FindLastElementMapByInputAction(engine::Action inputAction, Pole axisRange,
                                                                const engine::Controller& device) {
  if (!inputAction) return {};
  return FindLastElementMapByActionName(GetActionNameWithPolarity(inputAction, axisRange),
                                        player().Map(device, DEFAULT_CATEGORY), mouseControllerMap());
}

// ---- conflicts

static bool MayShareAButton(int one, int other) {
  return std::ranges::any_of(exceptionsWithoutConflictActions, [&](const std::pair<int, int>& pair) {
    return pair == std::pair(one, other) || pair == std::pair(other, one);
  });
}

// Reads the default bindings, since the player's own may have been loaded already.
void ControlRemapManager::DefineConflictingActions() {
  const engine::InputPlayer& defaults = engine::Input::System();
  std::map<std::string, int> actions;
  for (const ElementMap& bound : BindingsOf({defaults.Map(engine::Input::Mouse()), defaults.Map(*controller())}))
    if (Assignable(bound.binding->action)) actions[ActionNameOf(bound)] = bound.binding->action;
  // Each pair is met from both sides, so both lists get the other's name. The halves of an axis
  // differ in name and so conflict, too: "Move Vertical Pos" and "Move Vertical Neg" can't be on
  // one button.
  for (const auto& [name, action] : actions)
    for (const auto& [otherName, other] : actions)
      if (name != otherName && !MayShareAButton(action, other)) conflictingActions[name].push_back(otherName);
}

// The bindings of other actions that conflict with this one: they use the same button.
std::vector<ElementMap> ControlRemapManager::RivalsOf(const std::string& actionName, const ControllerMap* map,
                                                      const ControllerMap* mouseMap) const {
  // The name must be a key of conflictingActions, or at() throws; both callers take it from there.
  std::vector<ElementMap> rivals;
  // Each map is compared with itself only, so a key and a mouse button with the same element
  // number are no rivals.
  for (const ControllerMap* one : {map, MouseBeside(map, mouseMap)})
    for (const ElementMap& own : Matches(actionName, one))
      for (const ElementMap& other : BindingsOf({one}))
        if (other.binding->element == own.binding->element &&
            std::ranges::count(conflictingActions.at(actionName), ActionNameOf(other)))
          rivals.push_back(other);
  return rivals;
}

int ControlRemapManager::CountConflictingActions(const ControllerMap* map, const ControllerMap* mouseMap) const {
  if (!map) return engine::Note("CountConflictingActions: controllerMap is null!"), 0;
  if (!mouseMap && MouseBeside(map, mouseControllerMap()))
    engine::Note("CountConflictingActions: mouseControllerMap is null!");
  // Counts actions, not buttons: Jump and Dash on one button make 2, and a third action there that
  // conflicts with them makes 3.
  int count = 0;
  for (const auto& [actionName, others] : conflictingActions) {
    if (RivalsOf(actionName, map, mouseMap).empty()) continue;
    engine::Note("CountConflictingActions: Conflict! actionName: " + actionName);
    ++count;
  }
  return count;
}

std::map<int, std::string> ControlRemapManager::GetAllCurrentConflictingButtonsByAemId() const {
  // Keyed by the binding's id, so one that several actions find is listed once. If Jump has id 7
  // and Dash id 9 on one button, the round for Jump adds 9 and the one for Dash adds 7, so both
  // are marked.
  std::map<int, std::string> buttons;
  for (const auto& [actionName, others] : conflictingActions) {
    const std::vector<ElementMap> rivals = RivalsOf(actionName, controllerMap(), mouseControllerMap());
    if (rivals.empty()) continue;
    engine::Note("Conflict! actionName: " + actionName + ", searchResults.Count: " + std::to_string(rivals.size()));
    for (const ElementMap& rival : rivals) buttons[rival.binding->id] = rival.ElementName();
  }
  return buttons;
}
