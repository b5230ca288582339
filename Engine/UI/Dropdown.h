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

// Shows one of several options; a tap lists them all. The value is the index.
class Dropdown final : public ValueControl<int>, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::vector<std::string>& Options() const { return _options; }
    void SetOptions(std::vector<std::string> options);
    // Empty if there are no options.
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
    Ref<Node> _list;          // shown while it is open
    Ref<Button> _outside;     // covers the rest of the screen meanwhile
    Ref<ScrollView> _lines;   // as high as its content, up to `_maxHeight`
    Template<Button> _option; // one line, with a text below it
    float _maxHeight = 900;
};
}
