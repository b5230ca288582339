#pragma once

#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Application
{
// Implemented by elements that show a highlight of their own. They are highlighted without an overlay.
class IHighlightable
{
public:
    virtual void Highlight() = 0;

protected:
    ~IHighlightable() = default;
};

// Shows some nodes as the highlight. No screen uses it yet.
class EnableHighlightsBehaviour final : public Component, public IHighlightable
{
public:
    void Fields(FieldVisitor& visit) override;
    void Highlight() override;

private:
    std::vector<Ref<Node>> _highlightObjects;
};
}
