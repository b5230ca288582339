#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta::Application
{
// Carries the data that the screen shows, and the callbacks by which it reports what the player does.
class ExampleFeatureNameUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    protected:
        ~ICallbacks() = default;
    };

    explicit ExampleFeatureNameUIHandle(ICallbacks& callbacks) : Callbacks(callbacks) {}

    std::string_view AddressableKey() const override { return "Application/ExampleFeatureName"; }
    bool IsBlockingLowerUI() const override { return true; }

    ICallbacks& Callbacks;
};

// Stays open until the token of `ShowUI` is cancelled.
class ExampleFeatureNameUIRoot final : public UIRoot<ExampleFeatureNameUIHandle>
{
private:
    bool HandleAndroidBackButton() override { return false; }
};
}
