#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
// Tags an element with a text by which tutorials and the scripted player find it.
class UIElementIdentifier final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::string& Id() const { return _id; }

    // In all loaded scenes, inactive ones included, in document order.
    static std::vector<UIElementIdentifier*> FindAll(std::string_view id);

private:
    std::string _id;
};
}
