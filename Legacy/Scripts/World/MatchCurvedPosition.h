#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Moves its node to where the bent world shows the node's original place. If there is an `_anchor`, that place moves
// along with it.
class MatchCurvedPosition final : public Component
{
public:
    static constexpr int UpdateOrder = 2; // runs after `CurveOffset`, which sets the bend of this frame

    // Returns where the bent world shows a point.
    static Vector3 GetCurvedPosition(Vector3 position);
    // Returns where the bent world shows a point, in pixels of the screen.
    static Vector2 GetCurvedUIPosition(Vector3 position);

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

    void MatchPosition();
    void RestoreOrignalPosition();

private:
    Ref<Node> _anchor;
    bool _matchOnTapDown = false; // true: moves only at each press on the plot, before the pressed object is looked for
    bool _constantUpdate = false; // true: also moves once per second

    Vector3 _position{0};
    Vector3 _offset{0}; // offset from the node to the anchor at the start
};
}
