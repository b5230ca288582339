#pragma once

#include "Engine/Scene/Component.h"

#include <functional>

namespace Corvalenta::Legacy
{
// Keeps one node at the position of another one.
class MatchPosition final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override { _ready = false; }

    // Lets the other node rise from this node to the offset, and keeps it there.
    void StartMatchingPosition();
    // Moves the other node back to where it was when this component was last enabled.
    void ResetPosition();

private:
    Task<> Approach(CancellationToken ct);
    Task<> Rise(CancellationToken ct);
    Task<> Return(CancellationToken ct);

    Ref<Node> _other;
    bool _matchOtherToThis = false; // true: the other node follows this one; false: this node follows the other one
    bool _matchRotation = false;
    float _startTweenSpeed = 10; // the other node takes 1 / `_startTweenSpeed` seconds to come here; 0: at once
    Vector3 _offset{0};
    bool _matchPlayerPosition = false; // true: the other node is the player

    bool _ready = false;
    Vector3 _otherOriginalPos{0};
};
}
