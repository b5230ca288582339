/*
 * Plays the opening of a chest: the animator gets the chest's type, the sound starts, and fixed
 * delays leave time for the animation to open and then remove the chest. Both delays use unscaled
 * time, so they don't depend on the game's time scale.
 */
#include "Application/Scripts/Shop/ChestPurchaseUI.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double SecondsToOpen = 2.33;
constexpr double SecondsToHide = 0.5;
}

COMPONENT(ChestPurchaseUIRoot, UIRoot, _animator, _soundGenerator, _chestOpenClip)

std::optional<int> ChestPurchaseUIRoot::KindNumber() const
{
    using Kind = ChestPurchaseUIHandle::ChestAnimationType;
    const Kind kind = Handle().ChestType;
    // Guards against a number cast to the enum from outside its range, such as 3.
    return kind >= Kind::Common && kind <= Kind::Legendary ? std::optional(static_cast<int>(kind)) : std::nullopt;
}

void ChestPurchaseUIRoot::Init()
{
    // When the animator first looked for its model, the view had not created it yet.
    _animator->Rebind();
    // An unknown type is animated like a common chest, because both give 0.
    _animator->SetInteger("ChestType", KindNumber().value_or(0));
}

Task<> ChestPurchaseUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_chestOpenClip);
    return {};
}

Task<> ChestPurchaseUIRoot::Idle(CancellationToken ct)
{
    co_await Delay(SecondsToOpen, TimeBase::Unscaled);
}

Task<> ChestPurchaseUIRoot::Hide(CancellationToken ct)
{
    // Shifted by one, because Common is 0 and would otherwise not count as a chest to hide: Common
    // sends 1 and Legendary 3, while an unknown type sends 0.
    const std::optional<int> kind = KindNumber();
    // The animator takes the chest away if the number is above 0.
    _animator->SetInteger("HideChest", kind ? *kind + 1 : 0);
    co_await Delay(SecondsToHide, TimeBase::Unscaled);
}
}
