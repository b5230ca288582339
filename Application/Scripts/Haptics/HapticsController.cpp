/*
 * Passes vibrations on to the platform. Direct feedback calls and clicks on controls both go
 * through `Vibrate`, so the player's setting applies to both.
 */
#include "Application/Scripts/Haptics/HapticsController.h"

#include "Engine/Platform/IPlatform.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
void HapticsController::Initialize()
{
    UISystem::Current().Touched.Subscribe(this,
                                          [this](const Ref<Control>& control, TouchKind kind)
                                          {
                                              // A touch may come without a control, so that is
                                              // checked before the control is asked for its
                                              // strength.
                                              if (kind == TouchKind::Click && control && control->Haptics())
                                              {
                                                  Vibrate(*control->Haptics());
                                              }
                                          });
}

void HapticsController::Vibrate(HapticStrength strength) const
{
    // False until `SetHapticsEnabled(true)` is called, so nothing vibrates before that.
    if (_isEnabled)
    {
        _platform.Vibrate(strength);
    }
}
}
