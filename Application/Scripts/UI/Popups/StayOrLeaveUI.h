#pragma once

#include "Application/Scripts/UI/UIRoot.h"

#include <string>

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
// Asks before the player leaves something behind for good. True: leave. The back key means stay.
class StayOrLeaveUIHandle : public UIHandleWithResult<bool>
{
public:
    // `key` names a template that builds on "Application/StayOrLeaveUI".
    explicit StayOrLeaveUIHandle(std::string key) : _key(std::move(key)) {}
    std::string_view AddressableKey() const final { return _key; }
    bool IsBlockingLowerUI() const final { return true; }

private:
    std::string _key;
};

class StayOrLeaveUIRoot final : public UIRootWithResult<StayOrLeaveUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<bool> IdleWithResult(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _leaveButton;
    Ref<Button> _stayButton;
};
}
