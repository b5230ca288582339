/*
 * Switches a tier between its unlock button and its unlocked look through one shared property, and
 * marks the unlock with a sound and an animation. Clicks are only passed on through the button's
 * event: the purchase is left to whoever listens, and its result comes back through the property
 * given to `Setup`.
 */
#include "Application/Scripts/MissionRoad/UI/MissionRoadUITierHeader.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

#include <functional>

namespace Corvalenta::Application
{
COMPONENT(MissionRoadUITierHeader, Component, _unlockButton, _priceLabel, _unlockedLook, _animator, _soundGenerator,
          _purchaseSuccessClip)

void MissionRoadUITierHeader::Setup(const ReadOnlyProperty<bool>& isUnlocked, const std::string& priceText)
{
    _unlockButton->GetNode().ActiveWhile(Map(isUnlocked, std::logical_not<>{}));
    _unlockedLook->ActiveWhile(isUnlocked);
    isUnlocked.OnChange(this, &MissionRoadUITierHeader::OnUnlockChanged);
    _priceLabel->Set("Activate\n" + priceText);
}

const Event<>& MissionRoadUITierHeader::UnlockRequested() const
{
    return _unlockButton->Clicked;
}

void MissionRoadUITierHeader::OnUnlockChanged(bool isUnlocked)
{
    // A change back to locked plays nothing.
    if (isUnlocked)
    {
        _soundGenerator->Play(_purchaseSuccessClip);
        _animator->SetTrigger("Purchase");
    }
}
}
