#pragma once

#include "Engine/Content/Template.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ValueControl.h"

#include <string>
#include <vector>

namespace Corvalenta
{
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
    int Accept(int value) const override;
    void Show() override;

    std::vector<std::string> _options;
    Ref<Text> _label;
    Ref<Node> _list;          // shown while it is open
    Ref<Button> _outside;     // covers the rest of the screen meanwhile
    Template<Button> _option; // one line of the list, with a text below it
};
}
