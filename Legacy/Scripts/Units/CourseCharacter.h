#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
class NavigationAgent;
}

namespace Corvalenta::Legacy
{
// A character that runs through an obstacle course. When it hits an obstacle, physics moves it for a while before it
// gets up again. No game uses it at present.
class CourseCharacter final : public Component
{
public:
    using Companions = WithCompanions<NavigationAgent>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    void Run();
    Task<> GetUp(CancellationToken ct);

    Ref<Animator> _animator;
    Ref<Node> _target;

    Ref<Node> _lastCollision;
    Routine _gettingUp;
};
}
