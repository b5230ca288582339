#pragma once

#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/RecordingServices.h"
#include "Engine/Engine.h"
#include "Engine/Services/Container.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
// Shows screens and touches them, without the application around them.
//
//     ScreenTest screens;
//     const auto handle = screens.Show<SettingsUIHandle>(true, true, callbacks);
//     screens.Tap("SettingsUI/_closeButton");
//     EXPECT_EQ(handle->State(), UIState::Done);
class ScreenTest
{
public:
    ScreenTest();
    ~ScreenTest()
    {
        // Those that belong to the test are taken out by it.
        for (const std::string& error : Errors)
        {
            ADD_FAILURE() << "logged: " << error;
        }
    }

    // The screen is open and idle when this returns.
    template <class THandle, class... Args>
    std::shared_ptr<THandle> Show(Args&&... args)
    {
        auto handle = std::make_shared<THandle>(std::forward<Args>(args)...);
        Open(handle);
        Advance(1);
        return handle;
    }
    // The same without any time for it. The player has asked for the screen.
    void Open(std::shared_ptr<UIHandle> handle, CancellationToken ct = {});

    // Templates that only the test needs: a file as in `Assets/`.
    void AddAssets(std::string_view json);

    // In unscaled seconds.
    void Advance(double seconds);
    // By screen and name. It must be the topmost thing there; a second passes.
    void Tap(std::string_view path);
    void PressBack();
    bool IsShown(std::string_view path) const;
    std::string TextOf(std::string_view path) const;
    // For people, into a folder that the environment variable PICTURES names.
    void SavePicture(const std::string& name) const;

    Engine Game{{.Clock = {.Start = DateTime(2025, 3, 12, 10)}}};
    std::vector<std::string> Errors;
    // A game's screens lie in its own layer: play goes on below them, and with it what they run on scaled time.
    bool IsInGame = false;
    ContainerPtr Services = Container::Create();
    RecordingHaptics& Haptics;
    RecordingSounds& Sounds;
    RecordingFrameRates& FrameRates;
    IUIBlockerController& Blocker;
    IUIController& UI;

private:
    TemporaryFolder _folder;
    int _fileCount = 0;
    Subscription _logged;
};
}
