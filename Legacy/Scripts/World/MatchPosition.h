#pragma once

#include "Engine/Scene/Component.h"

#include <functional>

namespace Corvalenta::Legacy
{
// Keeps a node at the place of another one.
class MatchPosition final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override { _ready = false; }

    // Lets the other node rise from this one to its offset, and keeps it there.
    void StartMatchingPosition();
    // Lets the other node go back to where it was when this was last enabled.
    void ResetPosition();

private:
    Task<> Approach(CancellationToken ct);
    Task<> Rise(CancellationToken ct);
    Task<> Return(CancellationToken ct);

    Ref<Node> _other;
    bool _matchOtherToThis = false; // otherwise this node follows the other one
    bool _matchRotation = false;
    float _startTweenSpeed = 10;
    Vector3 _offset{0};
    bool _matchPlayerPosition = false; // the other one is the player

    bool _ready = false;
    Vector3 _otherOriginalPos{0};
};
}
