#include "Engine/Animation/Animator.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::GrowthEater
{
// Lets a figure of linked bodies collapse. For developers: the key V switches this on, and B off. No figure of the game
// has this component at present.
class GrowthEaterRagdoll final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { Begin().Forget(); }
    void OnUpdate() override;
    void EnableRagdoll(bool isEnabled);

private:
    Task<> Begin();

    Ref<Animator> _animator;
    Ref<Node> _leash; // appears a second later than the figure
};

COMPONENT(GrowthEaterRagdoll, Component, _animator, _leash)

Task<> GrowthEaterRagdoll::Begin()
{
    EnableRagdoll(false);
    _leash->SetActive(false);
    co_await Delay(1);
    _leash->SetActive(true);
}

void GrowthEaterRagdoll::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::V) || Utils::DeveloperPressed(Key::B))
    {
        EnableRagdoll(Utils::DeveloperPressed(Key::V));
    }
}

void GrowthEaterRagdoll::EnableRagdoll(bool isEnabled)
{
    if (isEnabled)
    {
        _animator->SetEnabled(false);
    }
    for (Body* body : GetNode().GetAllBelow<Body>(Search::Active))
    {
        body->SetKinematic(!isEnabled);
    }
}
}
