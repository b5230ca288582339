#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Shared/Scripts/PressInput/IPressInputEngine.h"

namespace Corvalenta
{
struct AudioClip;
}

namespace Corvalenta::Application
{
class ICharacterVisuals;
}

namespace Corvalenta::ZazerOrivuv
{
struct ZazerOrivuvRewardsConfig;

// The controller's only door into a level. It sits on a root node of the scene, and knows nothing of the shell.
class IZazerOrivuvEngine
{
public:
    // Builds the level of that index. Once, before anybody subscribes.
    virtual void InitialSetup(int level, const ReadOnlyProperty<Shared::PressStatus>& pressStatus) = 0;
    // True when the ball has reached the goal, false when it has died. It answers the same until `ContinueGame`.
    virtual Task<bool> Gameplay(CancellationToken ct) = 0;
    // Revives the ball, with a boost.
    virtual void ContinueGame() = 0;

    // Rings that the ball has broken.
    virtual const ReadOnlyProperty<int>& LevelProgress() const = 0;
    // These four keep their last values after a win or a death.
    virtual const ReadOnlyProperty<bool>& IsBoostActivationTimerVisible() const = 0;
    virtual const ReadOnlyProperty<bool>& IsBoostActive() const = 0;
    virtual const ReadOnlyProperty<float>& BoostActivationTimerAmount() const = 0; // the charge, from 0 to 1
    virtual const ReadOnlyProperty<float>& BoostTimerAmount() const = 0;           // what is left, from 1 to 0

    virtual int GetStackHeight() const = 0;
    virtual const ZazerOrivuvRewardsConfig& RewardsConfig() const = 0;
    virtual Application::ICharacterVisuals& CharacterVisuals() const = 0;

    virtual const Event<>& OnBoostStarted() const = 0;
    // Not for a boost that runs at the win.
    virtual const Event<>& OnBoostEnded() const = 0;
    // After `LevelProgress` has grown.
    virtual const Event<>& OnBlockBroken() const = 0;
    virtual const Event<Asset<AudioClip>>& PlaySoundEvent() const = 0;

protected:
    ~IZazerOrivuvEngine() = default;
};
}
