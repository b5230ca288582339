#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class Animator;
class Button;
class Text;
struct AudioClip;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// The header of a paid column: a button that buys the tier, and an animation when it has been bought.
class MissionRoadUITierHeader final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const ReadOnlyProperty<bool>& isUnlocked, const std::string& priceText);
    const Event<>& UnlockRequested() const;

private:
    void OnUnlockChanged(bool isUnlocked);

    Ref<Button> _unlockButton;
    Ref<Text> _priceLabel;
    Ref<Node> _unlockedLook;
    Ref<Animator> _animator;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _purchaseSuccessClip;
};
}
