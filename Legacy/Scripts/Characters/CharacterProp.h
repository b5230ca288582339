#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta::Legacy
{
// Says which prop of the `CharacterPallette` this object of a scene represents. No game uses it at present.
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
