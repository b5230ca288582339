#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::RoziRuriz
{
class IRoziRurizerEngine;

// Points to the last rival while that one is out of the picture. The marker stays within this component's element.
class RivalPointer final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    void Setup(IRoziRurizerEngine& arena) { _arena = arena; }
    void OnLateUpdate() override;

private:
    Ref<UIElement> _marker;
    Ref<Node> _tip;
    Ref<Text> _name;

    Ref<IRoziRurizerEngine> _arena;
};
}
