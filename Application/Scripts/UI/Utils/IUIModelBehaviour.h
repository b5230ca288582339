#pragma once

namespace Corvalenta::Application
{
// On the root of a model that screens can show. A teaser is something that the player does not own.
class IUIModelBehaviour
{
public:
    // For a model that is shown by itself. May shift the model's parent, each time that it is called.
    virtual void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) = 0;
    // For one that must keep its size and place, such as a hat on a head.
    virtual void SetupForUIWithoutUIScale(bool isTeaser) = 0;

protected:
    ~IUIModelBehaviour() = default;
};
}
