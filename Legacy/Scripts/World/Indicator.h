#pragma once

#include "Engine/UI/WorldToUI.h"

namespace Corvalenta::Legacy
{
// An element that follows a node: over the place where the bent world shows it, or, for nodes that are themselves laid
// out like the UI, at its x and y.
class Indicator final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    void SetPosition(Node* position) { _position = position; }
    void SetUseWorldPos(bool isInWorld) { _useWorldPos = isInWorld; }

private:
    Ref<Node> _position;
    bool _useWorldPos = true;
};
}
