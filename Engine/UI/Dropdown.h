#pragma once

#include "Engine/Content/Template.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ValueControl.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class ScrollView;
class Text;

// Shows one of several options. A tap opens a list of all of them. The control's value is the index of the chosen
// option.
class Dropdown final : public ValueControl<int>, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::vector<std::string>& Options() const { return _options; }
    void SetOptions(std::vector<std::string> options);
    // The text of the chosen option; empty if there are no options.
    std::string ChosenOption() const;

    void Open();
    void Close();

    void OnClick(const PointerEvent& event) override;
    void OnDisabled() override;

private:
    void PlaceList() const;
    int Accept(int value) const override;
    void Show() override;

    std::vector<std::string> _options;
    Ref<Text> _label;
    Ref<Node> _list;          // shown while the dropdown is open
    Ref<Button> _outside;     // covers the rest of the screen while the list is open; a tap on it closes the list
    Ref<ScrollView> _lines;   // the list; as high as its content, up to `_maxHeight`
    Template<Button> _option; // one line of the list, with a text below its node
    float _maxHeight = 900;
};
}
