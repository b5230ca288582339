#pragma once

#include "Engine/UI/WorldToUI.h"

namespace Corvalenta::Legacy
{
// A UI element that follows a node. Usually it stays where the bent world shows the node. With `SetUseWorldPos(false)`
// it takes over the node's x and y, for nodes that are part of the UI.
// No game uses it at present.
class Indicator final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    void SetPosition(Node* position) { _position = position; }
    void SetUseWorldPos(bool isInWorld) { _useWorldPos = isInWorld; }

private:
    Ref<Node> _position; // the node to follow
    bool _useWorldPos = true;
};
}
