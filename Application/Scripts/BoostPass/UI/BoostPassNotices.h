#pragma once

#include "Application/Scripts/UI/Popups/NoticeUI.h"
#include "Application/Scripts/UI/Popups/StayOrLeaveUI.h"

// Popups of the pass that differ from others of their kind only in their templates.
namespace Corvalenta::Application
{
// Before a finished pass is left with premium rewards that were not bought.
class BoostPassCloseConfirmationUIHandle final : public StayOrLeaveUIHandle
{
public:
    BoostPassCloseConfirmationUIHandle() : StayOrLeaveUIHandle("Application/BoostPass/CloseConfirmationUI") {}
};

class BoostPassCompletionCelebrationUIHandle final : public NoticeUIHandle
{
public:
    BoostPassCompletionCelebrationUIHandle() : NoticeUIHandle("Application/BoostPass/CompletionCelebrationUI", true) {}
};

// Explains how points are earned.
class BoostPassTutorialOverlayUIHandle final : public NoticeUIHandle
{
public:
    BoostPassTutorialOverlayUIHandle() : NoticeUIHandle("Application/BoostPass/BoostPassTutorialOverlayUI", true) {}
};
}
