/*
 * Turns the input of a frame into handler calls on objects. The selection is noted at
 * Stage::Input; at Stage::Interface pointers are heard first, then directions and submit, which
 * reach the selected object if it is still the noted one. A pointer takes the topmost hit among
 * the touchable canvases and looks from there upwards for a parent with the fitting handler.
 * Selection, held direction and pointers live in statics, so all canvases share them.
 */
#include "engine/interface/Interface.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Controls.h"
#include "engine/interface/InterfaceSettings.h"
#include "engine/scene/Frame.h"

namespace engine {

// ---- what is selected

static Ref<Object> selected;
static Ref<Object> selectedBefore;  // as the frame began

Object* Interface::Selected() { return selected; }

void Interface::Select(Object* object) {
  if (object == selected) return;
  InterfaceEvent event;
  // A Ref, because OnDeselect runs before it is used and may destroy the object.
  const Ref<Object> wanted = object;
  // The selection is already empty while OnDeselect runs, so a handler can call Select itself, and
  // that choice wins.
  Dispatch(std::exchange(selected, nullptr), &DeselectHandler::OnDeselect, &event);
  if (selected) return;  // OnDeselect has selected another object
  selected = wanted;
  Dispatch(wanted, &SelectHandler::OnSelect, &event);
}

// ---- directions and the submit button

static void Move(Object& object, MoveDirection direction, glm::vec2 axis) {
  MoveEvent event;
  event.direction = direction;
  event.axis = axis;
  // A control follows its neighbour before the others on its object hear of the move.
  const Ref<Object> from = &object;
  const Ref<Selectable> control = object.Get<Selectable>();
  if (control && control->Running()) Guarded("interface", [&] { control->OnMove(&event); });
  // The control's OnMove may have destroyed or switched off the object. The others on it still
  // hear the move, even if the selection has gone on to a neighbour; the control is left out,
  // having had its turn.
  if (!from || !from->Active()) return;
  for (MoveHandler* handler : from->GetAll<MoveHandler>())
    if (auto* component = dynamic_cast<Component*>(handler); component != control && component->Running())
      Guarded("interface", [&] { handler->OnMove(&event); });
}

void Interface::Move(MoveDirection direction) {
  // Indexed by the value of MoveDirection, so the order must stay Left, Up, Right, Down.
  static constexpr glm::vec2 kAxes[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
  if (selected && selected->Active()) engine::Move(*selected, direction, kAxes[int(direction)]);
}

void Interface::Submit(Object& object) {
  InterfaceEvent event;
  Dispatch(&object, &SubmitHandler::OnSubmit, &event);
}

// Calls the handlers of this very object: no parent is searched, and no pointer down or up goes
// with the click.
void Interface::Click(Object& object) {
  PointerEvent event;
  event.position = object.Position();
  event.pressed = &object;
  Dispatch(&object, &PointerClickHandler::OnPointerClick, &event);
}

// A direction moves when it is first pushed, and again and again while it is held.
class HeldDirection {
 public:
  bool Moves(glm::vec2 pushed, MoveDirection& direction) {
    // The stronger axis decides, and a tie counts as vertical: (0.3, -0.9) is judged by its -0.9
    // and means Down.
    const bool sideways = std::abs(pushed.x) > std::abs(pushed.y);
    const float push = sideways ? pushed.x : pushed.y;
    if (std::abs(push) < ButtonBuffer::kDown) {
      _held = false;
      return false;
    }
    direction = sideways   ? push < 0 ? MoveDirection::Left : MoveDirection::Right
                : push < 0 ? MoveDirection::Down
                           : MoveDirection::Up;
    // A first push or a new direction moves at once and starts the long wait. With 0.4 and 0.12
    // seconds, a held direction moves at about 0, 0.4, 0.52 and 0.64.
    if (!std::exchange(_held, true) || direction != _direction) {
      _direction = direction;
      _wait = InterfaceSettings::Get().repeatAfter;
      return true;
    }
    _wait -= Time::unscaledDelta;
    if (_wait > Time::kSlack) return false;
    // Added, not assigned, so that a late frame doesn't slow the pace: 0.02 seconds too late
    // leaves 0.10 until the next move.
    _wait += InterfaceSettings::Get().repeatEvery;
    return true;
  }

 private:
  bool _held = false;
  MoveDirection _direction = MoveDirection::Left;
  float _wait = 0;
};

static void HearButtons() {
  static HeldDirection held;
  const InterfaceSettings& settings = InterfaceSettings::Get();
  // Without a horizontal action neither directions nor submit are heard.
  if (settings.horizontal.empty()) return;
  static const Action horizontal(settings.horizontal), vertical(settings.vertical), submit(settings.submit);
  const InputPlayer& player = Input::Player();
  const glm::vec2 pushed(player.AxisRaw(horizontal), player.AxisRaw(vertical));
  MoveDirection direction{};
  // Asked before the selection is checked, so that the hold is tracked without a selection too,
  // and a direction still held isn't taken for a new push later.
  const bool moves = held.Moves(pushed, direction);
  if (!moves && !player.WentDown(submit)) return;

  // An object that a script selected in this frame must not get the press that led there.
  if (!selected || selected != selectedBefore || !selected->Active()) return;
  if (const auto* field = selected->Get<InputField>(); field && field->CapturesKeys()) return;
  if (moves) Move(*selected, direction, pushed);
  // Move may have changed the selection or destroyed the object. A submit in the same frame
  // belongs to what was selected as the frame began, not to the neighbour just reached.
  if (player.WentDown(submit) && selectedBefore && selectedBefore->Active()) Interface::Submit(*selectedBefore);
}

// ---- pointers

namespace {
// A finger or the mouse, and what it is busy with.
struct Pointer {
  PointerEvent event;
  Ref<Canvas> canvas;  // a drag belongs to the one where it began
  Ref<Object> over, down, clicked, dragged;
  glm::vec2 began{0};
};
}  // namespace

// The topmost thing at a place on the window, with its canvas.
static Object* TopAt(glm::vec2 pixel, Ref<Canvas>& canvas) {
  // Goes from the last canvas to the first, as the last lies on top. The canvas is set only
  // together with a hit.
  const auto canvases = Canvas::All();
  for (size_t i = canvases.size(); i-- > 0;) {
    if (!canvases[i]->touchable) continue;
    const auto& hits = canvases[i]->HitTest(canvases[i]->FromWindow(pixel));
    if (!hits.empty()) return canvas = canvases[i], hits.front();
  }
  return nullptr;
}

std::vector<Object*> Interface::HitTest(glm::vec2 pixel) {
  std::vector<Object*> all;
  const auto canvases = Canvas::All();
  for (size_t i = canvases.size(); i-- > 0;) {
    if (!canvases[i]->touchable) continue;
    const auto& hits = canvases[i]->HitTest(canvases[i]->FromWindow(pixel));
    all.insert(all.end(), hits.begin(), hits.end());
  }
  return all;
}

static void Begin(Pointer& pointer, Object* top) {
  // Each handler is looked up by itself, so a press can belong to a button and its drag to a list
  // around it. All are settled before OnPointerDown, which may change what lies under the pointer.
  pointer.down = Interface::FindHandler<PointerDownHandler>(top);
  pointer.clicked = Interface::FindHandler<PointerClickHandler>(top);
  pointer.dragged = Interface::FindHandler<DragHandler>(top);
  pointer.began = pointer.event.position;
  pointer.event.pressed = top;
  pointer.event.dragging = false;
  Interface::Dispatch(pointer.down, &PointerDownHandler::OnPointerDown, &pointer.event);
}

static void Drag(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  if (!event.dragging) {
    if (glm::distance(event.position, pointer.began) < InterfaceSettings::Get().dragAfter) return;
    event.dragging = true;
    // The first drag covers the whole way since the press: with a threshold of 6, a pointer that
    // jumps 7 points reports all 7.
    event.moved = event.position - pointer.began;
    Interface::Dispatch(pointer.dragged, &BeginDragHandler::OnBeginDrag, &event);
  }
  if (event.moved != glm::vec2(0)) Interface::Dispatch(pointer.dragged, &DragHandler::OnDrag, &event);
}

static void End(Pointer& pointer, Object* top) {
  PointerEvent& event = pointer.event;
  Interface::Dispatch(pointer.down, &PointerUpHandler::OnPointerUp, &event);
  // A long slide spoils the click only if some object could take the drag. Otherwise releasing
  // over the same click handler still clicks.
  const bool slid = event.dragging && pointer.dragged;
  if (event.dragging) Interface::Dispatch(pointer.dragged, &EndDragHandler::OnEndDrag, &event);
  if (!slid && pointer.clicked && pointer.clicked == Interface::FindHandler<PointerClickHandler>(top))
    Interface::Dispatch(pointer.clicked, &PointerClickHandler::OnPointerClick, &event);
  // Cleared last, as the calls above need the targets and the dragging flag.
  pointer.down = pointer.clicked = pointer.dragged = nullptr;
  event.pressed = nullptr;
  event.dragging = false;
}

static void Hover(Pointer& pointer, Object* top) {
  Object* over = Interface::FindHandler<PointerEnterHandler>(top);
  // Moving between children of the same handler is neither an exit nor an enter.
  if (over == pointer.over) return;
  const Ref<Object> left = std::exchange(pointer.over, Ref<Object>(over));
  Interface::Dispatch(left, &PointerExitHandler::OnPointerExit, &pointer.event);
  Interface::Dispatch(over, &PointerEnterHandler::OnPointerEnter, &pointer.event);
}

static void Follow(Pointer& pointer, glm::vec2 pixel, const Touch* touch) {
  Ref<Canvas> canvas;
  Object* top = TopAt(pixel, canvas);
  // A touch keeps the canvas where it began, even when it slides over another, so its positions
  // stay in the same points.
  if (!touch || touch->began) pointer.canvas = canvas;
  if (pointer.canvas) {
    const glm::vec2 position = pointer.canvas->FromWindow(pixel);
    // A new touch has no earlier position to compare with, so its movement starts at zero.
    pointer.event.moved = touch && touch->began ? glm::vec2(0) : position - pointer.event.position;
    pointer.event.position = position;
  }
  // A lifted finger hovers over nothing, while the mouse stays where it is.
  Hover(pointer, touch && touch->ended && touch->finger != Touch::kMouse ? nullptr : top);
  if (!touch) return;
  if (touch->began)
    Begin(pointer, top);
  else
    Drag(pointer);
  // A touch that begins and ends in one frame gets both Begin and End, and so can still click.
  if (touch->ended) End(pointer, top);
}

static void TurnWheel(Pointer& mouse) {
  Ref<Canvas> canvas;
  Object* top = TopAt(Input::Pointer(), canvas);
  mouse.event.wheel = Input::Wheel();
  Interface::Dispatch(Interface::FindHandler<ScrollHandler>(top), &ScrollHandler::OnScroll, &mouse.event);
  // Reset, because later events of the mouse reuse this same struct.
  mouse.event.wheel = 0;
}

static void HearPointers() {
  static std::vector<Pointer> pointers(1);  // the mouse is always there
  static glm::vec2 mouseBefore{0};
  const auto touches = Input::Touches();
  for (const Touch& touch : touches) {
    auto pointer = std::ranges::find(pointers, touch.finger, [](const Pointer& one) { return one.event.finger; });
    if (pointer == pointers.end()) {
      pointer = pointers.emplace(pointers.end());
      pointer->event.finger = touch.finger;
    }
    Follow(*pointer, touch.position, &touch);
    // The mouse entry is never erased, so it stays at the front, where the code below expects it.
    if (touch.ended && touch.finger != Touch::kMouse) pointers.erase(pointer);
  }
  // A resting mouse is skipped: it costs nothing, and doesn't hover over a menu that opens under it.
  const glm::vec2 mouse = Input::Pointer();
  // The exchange stands first, so the mouse's place is noted even while touches keep it from being
  // followed.
  if (std::exchange(mouseBefore, mouse) != mouse && touches.empty()) Follow(pointers.front(), mouse, nullptr);
  if (Input::Wheel()) TurnWheel(pointers.front());
}

static const StageCallback begins(Stage::Input, [] { selectedBefore = selected; });
static const StageCallback update(Stage::Interface, [] {
  HearPointers();
  HearButtons();
});

}  // namespace engine
