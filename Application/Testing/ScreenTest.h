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
// Shows single screens in a test and taps on them, without the rest of the application.
//
//     ScreenTest screens;
//     const auto handle = screens.Show<SettingsUIHandle>(areHapticsEnabled, areSoundsEnabled, callbacks);
//     screens.Tap("SettingsUI/_closeButton");
//     EXPECT_EQ(handle->State(), UIState::Done);
class ScreenTest
{
public:
    ScreenTest();
    ~ScreenTest()
    {
        // A test that expects an error removes it from `Errors`. All others fail the test.
        for (const std::string& error : Errors)
        {
            ADD_FAILURE() << "logged: " << error;
        }
    }

    // Opens a screen, and lets one second pass. The screen is open and idle then.
    template <class THandle, class... Args>
    std::shared_ptr<THandle> Show(Args&&... args)
    {
        auto handle = std::make_shared<THandle>(std::forward<Args>(args)...);
        Open(handle);
        Advance(1);
        return handle;
    }
    // Opens a screen as if the player had asked for it, and returns at once.
    void Open(std::shared_ptr<UIHandle> handle, CancellationToken ct = {});

    // Adds assets that only this test needs. `json` is written like a file in `Assets/`.
    void AddAssets(std::string_view json);

    // Runs the engine for so many unscaled seconds.
    void Advance(double seconds);
    // Waits until an element takes touches, taps it, and lets one second pass. `path` is one for `UISystem::Find`.
    // Throws if another element covers it.
    void Tap(std::string_view path);
    void PressBack();
    bool IsShown(std::string_view path) const;
    std::string TextOf(std::string_view path) const;
    // Saves a picture for people to look at, if the environment variable PICTURES names a folder.
    void SavePicture(const std::string& name) const;

    Engine Game{{.Clock = {.Start = DateTime(2025, 3, 12, 10)}}};
    std::vector<std::string> Errors;
    // If true, screens open in the layer of a game. The game's time does not stand still below such screens.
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
