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

// All that the controller needs of a level. The implementation belongs on a root node of the scene, and knows nothing
// of the shell.
class IZazerOrivuvEngine
{
public:
    // Builds the level with this index. Must be called once, before anybody subscribes to anything below.
    virtual void InitialSetup(int level, const ReadOnlyProperty<Shared::PressStatus>& pressStatus) = 0;
    // Waits until the ball has reached the goal (true) or has died (false). Further calls return the same until
    // `ContinueGame`.
    virtual Task<bool> Gameplay(CancellationToken ct) = 0;
    // Revives the ball after a death, and starts a boost.
    virtual void ContinueGame() = 0;

    // The number of rings that the ball has broken.
    virtual const ReadOnlyProperty<int>& LevelProgress() const = 0;
    // These four properties of a boost keep their last values after a win or a death.
    virtual const ReadOnlyProperty<bool>& IsBoostActivationTimerVisible() const = 0;
    virtual const ReadOnlyProperty<bool>& IsBoostActive() const = 0;
    // The charge for the next boost, from 0 to 1.
    virtual const ReadOnlyProperty<float>& BoostActivationTimerAmount() const = 0;
    // What is left of the boost, from 1 to 0.
    virtual const ReadOnlyProperty<float>& BoostTimerAmount() const = 0;

    virtual int GetStackHeight() const = 0;
    virtual const ZazerOrivuvRewardsConfig& RewardsConfig() const = 0;
    virtual Application::ICharacterVisuals& CharacterVisuals() const = 0;

    virtual const Event<>& OnBoostStarted() const = 0;
    // Not raised if the player wins during a boost.
    virtual const Event<>& OnBoostEnded() const = 0;
    // Raised after `LevelProgress` has grown.
    virtual const Event<>& OnBlockBroken() const = 0;
    virtual const Event<Asset<AudioClip>>& PlaySoundEvent() const = 0;

protected:
    ~IZazerOrivuvEngine() = default;
};
}
