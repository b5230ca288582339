#pragma once

namespace Corvalenta::Application
{
// Implemented by a component on the root of a model that screens can show. `isTeaser` says that the player does not own
// what is shown, and `isRewardWindow` that he has just been given it.
class IUIModelBehaviour
{
public:
    // Prepares a model that is shown by itself. Each call may shift the model's parent further.
    virtual void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) = 0;
    // Prepares a model that must keep its size and place, such as a hat on a head.
    virtual void SetupForUIWithoutUIScale(bool isTeaser) = 0;

protected:
    ~IUIModelBehaviour() = default;
};
}
