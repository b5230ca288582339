#pragma once

#include "Application/Scripts/UI/Popups/NoticeUI.h"
#include "Application/Scripts/UI/Popups/StayOrLeaveUI.h"

// Popups of the boost pass that add nothing but their templates to the general popups that they derive from.
namespace Corvalenta::Application
{
// Asks the player to confirm when leaving a finished pass whose premium rewards were not all unlocked. The locked
// ones are lost then.
class BoostPassCloseConfirmationUIHandle final : public StayOrLeaveUIHandle
{
public:
    BoostPassCloseConfirmationUIHandle() : StayOrLeaveUIHandle("Application/BoostPass/CloseConfirmationUI") {}
};

class BoostPassCompletionCelebrationUIHandle final : public NoticeUIHandle
{
public:
    BoostPassCompletionCelebrationUIHandle()
        : NoticeUIHandle("Application/BoostPass/CompletionCelebrationUI", /*isBlockingLowerUI=*/true)
    {
    }
};

// Explains how points are earned.
class BoostPassTutorialOverlayUIHandle final : public NoticeUIHandle
{
public:
    BoostPassTutorialOverlayUIHandle()
        : NoticeUIHandle("Application/BoostPass/BoostPassTutorialOverlayUI", /*isBlockingLowerUI=*/true)
    {
    }
};
}
