#pragma once

#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
// Shows one of several texts, chosen by chance each time that the screen is created. No template uses it.
class FailScreenTextRandomizer final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Ref<Text> _text;
    std::vector<std::string> _possibleTexts; // at least one
};
}
