#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Games/RoziRuriz/Scripts/Match/IRoziRurizerEngine.h"

#include <vector>

namespace Corvalenta::RoziRuriz
{
// Points to something in the world that is out of the picture.
class PointerMarker final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    // Stands at the point of `area` that is nearest to `pixel`, and points there.
    void Show(const Rect& area, Vector2 pixel, const std::string& name);

private:
    Ref<Node> _tip;
    Ref<Text> _name;
};

// Points to the nearest rivals while none is in the picture, and to a ball that comes from outside it. The markers stay
// within this component's element.
class RivalPointer final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    void Setup(IRoziRurizerEngine& arena) { _arena = arena; }
    void OnLateUpdate() override;

private:
    std::vector<Ref<PointerMarker>> _rivals;
    Ref<PointerMarker> _ball;

    Ref<IRoziRurizerEngine> _arena;
};
}
