#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy::Hexa
{
// Shows a player who gets nowhere where the nearest land can be raised: one who stands still, or runs against the shore
// of a cell whose arrow points elsewhere.
class Guide final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

private:
    bool IsPlayerBusy() const;
    void PointAtNearestArrow();

    Ref<Node> _pointer;
    double _patience = 2; // seconds without anything happening until the pointer appears

    Vector3 _playersPlace{0};
    double _idleSeconds = 0;
};
}
