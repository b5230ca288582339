/*
 * Opens and closes a list of options over the rest of the screen. `Open` makes one copy of the
 * option template for each option, raises the list above the control's canvas and places it.
 * `Close` hides the list and destroys the copies, so lines exist only while it is open. Whether
 * `_list` is active is the only record of that state, and both methods check it first.
 */
#include "Engine/UI/Dropdown.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
constexpr float MarginBelow = 48; // units that an open list keeps from the screen's lower edge
constexpr int ListLift = 1000;    // over the sorting order of the control's own canvas
}

COMPONENT(Dropdown, Control, _value, _options, _label, _list, _outside, _lines, _option, _maxHeight)

int Dropdown::Accept(int value) const
{
    // Without options the upper limit is 0 instead of -1, so the range stays valid. With three
    // options, 7 becomes 2.
    return std::clamp(value, 0, std::max(0, static_cast<int>(_options.size()) - 1));
}

std::string Dropdown::ChosenOption() const
{
    return _options.empty() ? "" : _options[static_cast<std::size_t>(Value())];
}

void Dropdown::SetOptions(std::vector<std::string> options)
{
    _options = std::move(options);
    // The old index may lie beyond the end of a shorter list, so it is set again once the new
    // options are in place.
    SetQuietly(Value());
}

void Dropdown::Show()
{
    _label->Set(ChosenOption());
}

void Dropdown::OnClick(const PointerEvent& event)
{
    if (IsInteractable())
    {
        UISystem::Current().Touched.Raise(*this, TouchKind::Click);
        Open();
    }
}

void Dropdown::Open()
{
    // Opening twice would add every line a second time.
    if (_list->IsSelfActive() || _options.empty())
    {
        return;
    }
    Node& lines = _lines->Content().GetNode();
    for (std::size_t i = 0; i < _options.size(); ++i)
    {
        Button& option = _option.Instantiate(lines);
        option.GetNode().SetActive(true);
        option.GetNode().GetBelow<Text>(Search::All)->Set(_options[i]);
        // Each line captures its own `i` by value, which is the index that it sets as the value.
        option.Clicked.Subscribe(this,
                                 [this, i]
                                 {
                                     Close();
                                     Set(static_cast<int>(i));
                                 });
    }
    // The button outlives each opening, so the listener of the last one has to go first, or they
    // would pile up.
    _outside->RemoveClickListeners();
    _outside->Clicked.Subscribe(this, &Dropdown::Close);
    _list->Get<Canvas>()->SetSortingOrder(Get<UIElement>()->GetCanvas()->SortingOrder() + ListLift);
    _list->SetActive(true);
    PlaceList();
}

// Places the list below the control, but moves it up if it would come too near to the lower edge of the screen.
void Dropdown::PlaceList() const
{
    UIElement& list = *_lines->Get<UIElement>();
    // The lines are new, so they must be laid out before the height of the content is read.
    list.LayoutNow();
    list.SetHeight(std::min(_maxHeight, _lines->Content().Size().y));
    // Undoes the shift of an earlier opening, so that `bottom` is measured from the place without
    // a shift.
    list.SetAnchoredPosition(Vector2(0));
    const float bottom = list.ScreenRect().Min.y / list.GetCanvas()->ScaleFactor();
    // With the lower edge at 10 units the list moves up by 38. At 60 the difference is negative,
    // and the list stays.
    list.SetAnchoredPosition({0, std::max(0.0f, MarginBelow - bottom)});
    // The first child is `_option`, of which the lines are copies.
    _lines->SetPositionTo(*_lines->Content().GetNode().Child(Value() + 1).Get<UIElement>());
}

void Dropdown::Close()
{
    if (!_list->IsSelfActive())
    {
        return;
    }
    _list->SetActive(false);
    const Node& lines = _lines->Content().GetNode();
    // Goes through a copy of the children, which stays valid when destroying a line changes the
    // original.
    for (Node* line : std::vector(lines.Children().begin(), lines.Children().end()))
    {
        // The template's node must survive, because the next opening copies it.
        if (line != &_option->GetNode())
        {
            Destroy(*line);
        }
    }
}

void Dropdown::OnDisabled()
{
    Control::OnDisabled();
    // A list left active here would make the next `Open` return at once.
    if (!GetNode().IsDestroyed())
    {
        Close();
    }
}
}
