#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

#include <functional>
#include <string>

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
struct CloseTabUIs;

enum class StayOrLeave
{
    Stay,
    Leave,
    Interrupted // another tab was opened before the player answered
};

// Asks before the player leaves something behind for good. The result is true if the player leaves. The back key means
// to stay.
class StayOrLeaveUIHandle : public UIHandleWithResult<bool>
{
public:
    // `key` names a template that builds on "Application/StayOrLeaveUI".
    explicit StayOrLeaveUIHandle(std::string key) : _key(std::move(key)) {}
    std::string_view AddressableKey() const final { return _key; }
    bool IsBlockingLowerUI() const final { return true; }

    StayOrLeave Decision() const
    {
        // A question that could not be shown must not lock the player in.
        const bool isLeaving = Result().value_or(true);
        return IsInterrupted ? StayOrLeave::Interrupted : isLeaving ? StayOrLeave::Leave : StayOrLeave::Stay;
    }

    bool IsInterrupted = false; // set by the screen

private:
    std::string _key;
};

// Asks whether the player leaves a screen that has closed without that question, because another tab was opened. The
// question appears above that tab, and again above each later one, until the player answers. If the player returns to
// the screen instead, `isAway` gives false and the answer is to stay. Returns true if the player leaves.
Task<bool> AskAboveTabs(std::function<Task<StayOrLeave>()> ask, std::function<bool()> isAway);

class StayOrLeaveUIRoot final : public UIRootWithResult<StayOrLeaveUIHandle, bool>,
                                public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    Task<bool> IdleWithResult(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _leaveButton;
    Ref<Button> _stayButton;
};
}
