#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Keeps its node where an object, or its own place, is seen in the bent world.
class MatchCurvedPosition final : public Component
{
public:
    static constexpr int UpdateOrder = 2; // the bend of this frame is known

    // Where a point of the world is drawn.
    static Vector3 GetCurvedPosition(Vector3 position);
    // The same in pixels of the screen.
    static Vector2 GetCurvedUIPosition(Vector3 position);

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

    void MatchPosition();
    void RestoreOrignalPosition();

private:
    Ref<Node> _anchor;
    bool _matchOnTapDown = false; // only when somebody asks for it, before presses are examined
    bool _constantUpdate = false; // and once per second

    Vector3 _position{0};
    Vector3 _offset{0}; // of the anchor from the node in the beginning
};
}
