#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

#include <string>

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
struct CloseTabUIs;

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

class StayOrLeaveUIRoot final : public UIRootWithResult<StayOrLeaveUIHandle, bool>,
                                public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    // Another tab takes the question away, and leaves nothing behind for good.
    void HandleQuery(const CloseTabUIs& query) override;

private:
    Task<bool> IdleWithResult(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _leaveButton;
    Ref<Button> _stayButton;
};
}
