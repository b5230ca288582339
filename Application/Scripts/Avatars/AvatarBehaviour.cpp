#include "Application/Scripts/Avatars/AvatarBehaviour.h"

#include "Application/Scripts/AvatarExtensions/AvatarExtension.h"
#include "Application/Scripts/Avatars/OutlineEffect.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
namespace
{
template <class Result, class T>
std::vector<Result*> Living(const std::vector<Ref<T>>& references)
{
    std::vector<Result*> living;
    for (const Ref<T>& reference : references)
    {
        if (reference)
        {
            living.push_back(reference.Get());
        }
    }
    return living;
}
}

COMPONENT(AvatarBehaviour, Component, _frontSlot, _backSlot, _propSlot, _rightHandSlot, _head, _rightLeg, _leftLeg,
          _rightShoe, _leftShoe, _meshRenderers, _avatarExtensions)
REGISTER(UIAvatarBehaviour)

std::vector<const IAvatarExtension*> AvatarBehaviour::AvatarExtensions() const
{
    return Living<const IAvatarExtension>(_avatarExtensions);
}

std::vector<Renderer*> AvatarBehaviour::SkinnedMeshRenderers() const
{
    return Living<Renderer>(_meshRenderers);
}

Task<> AvatarBehaviour::ApplyOutlines(OutlineSetup setup, CancellationToken ct)
{
    HideOutlines();
    co_await NextFrame();
    // Another call may have added an outline during the wait.
    _outline = GetNode().GetOrAdd<OutlineEffect>();
    _outlineSetup = setup;
    _outline->Apply(setup);
}

void AvatarBehaviour::HideOutlines()
{
    if (_outline)
    {
        // At the end of the frame, the destroyed effect would also remove an outline that was applied after this call.
        _outline->TakeOff();
        Destroy(*_outline);
    }
}
}
