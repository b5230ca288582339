#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta::Legacy
{
// Tells which prop a thing of a scene stands for.
class CharacterProp final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Template<Node>& PropModel() const { return _propModel; }
    const std::string& PropIcon() const { return _propIcon; }

private:
    Template<Node> _propModel;
    std::string _propIcon;
};
}
