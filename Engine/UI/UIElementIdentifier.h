#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
// Gives an element a text by which tutorials and the scripted player find it.
class UIElementIdentifier final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::string& Id() const { return _id; }

    // Searches all loaded scenes, including inactive elements. The result is in the order of the node tree.
    static std::vector<UIElementIdentifier*> FindAll(std::string_view id);

private:
    std::string _id;
};
}
