/*
 * Drives real screens through the engine's input and clock, with only haptics, sounds and frame
 * rates replaced by recorders. The constructor builds the container; after that, time moves only
 * when a method runs frames. Taps and keys are posted as input and take effect in the frames that
 * follow, so they pass through the same hit test as a finger would.
 */
#include "Application/Testing/ScreenTest.h"

#include "Application/Scripts/UI/UIInstaller.h"
#include "Application/Scripts/UIBlocker/UIBlockerInstaller.h"
#include "Engine/Content/Assets.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Input/Input.h"
#include "Engine/Testing/LayoutWatch.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"

#include <cstdlib>
#include <fstream>

namespace Corvalenta::Application
{
namespace
{
// Binds everything before it builds, and returns the container so that the constructor can do this
// inside its initializer list.
Container& Build(Container& container)
{
    container.Bind<RecordingHaptics, IHapticsController>();
    container.Bind<RecordingSounds, ISoundsController>();
    container.Bind<RecordingFrameRates, ITargetFrameRateController>();
    container.Install<UIBlockerInstaller>();
    container.Install<UIInstaller>();
    container.Build();
    return container;
}

const UIElement& FindElement(std::string_view path)
{
    const UIElement* const element = UISystem::Find(path);
    return element ? *element : throw std::runtime_error{fmt::format("There is no '{}'.", path)};
}
}

// Members are initialized in the order of their declaration, so `Haptics` comes first of the
// references and builds the container for the others. Placing another resolved member before it
// would resolve from a container that isn't built yet.
ScreenTest::ScreenTest()
    : Haptics(Build(*Services).Resolve<RecordingHaptics>()),
      Sounds(Services->Resolve<RecordingSounds>()),
      FrameRates(Services->Resolve<RecordingFrameRates>()),
      Blocker(Services->Resolve<IUIBlockerController>()),
      UI(Services->Resolve<IUIController>()),
      _logged(Game.Logged.Subscribe(
          [this](const LogEntry& entry)
          {
              // Only errors are collected; entries of other severities don't fail a test.
              if (entry.Severity == LogSeverity::Error)
              {
                  Errors.push_back(entry.Text);
              }
          }))
{
    WatchLayoutIfAsked(Game);
}

void ScreenTest::Open(std::shared_ptr<UIHandle> handle, CancellationToken ct)
{
    if (IsInGame)
    {
        // The layer has to be set before the handle is moved away below.
        handle->SetLayer(UILayer::Game);
    }
    constexpr Control* unknownControl = nullptr;
    // Reports a click on no particular control, so that the screen seems to follow from a touch.
    // The typed constant above gives the null its pointer type.
    Game.Get<UISystem>().Touched.Raise(unknownControl, TouchKind::Click);
    UI.ShowUI(std::move(handle), std::move(ct)).Forget();
}

void ScreenTest::AddAssets(std::string_view json)
{
    // Each call gets its own folder, "1" and then "2", so a second `Test.json` doesn't overwrite
    // the first.
    const std::filesystem::path folder = _folder.Path() / std::to_string(++_fileCount);
    std::filesystem::create_directory(folder);
    // The stream is a temporary that ends with this statement, so the file is written and closed
    // before the folder is added.
    std::ofstream{folder / "Test.json"} << json;
    Game.Get<Assets>().AddFolder({.Path = folder, .Floors = {"Application", "Utils", "Engine"}});
}

void ScreenTest::Advance(double seconds)
{
    const Clock& clock = Game.GetClock();
    // Added frame times may end a tiny bit short of the goal through rounding. Without the
    // tolerance, that would cost one more frame.
    const double end = clock.Now(TimeBase::Unscaled) + seconds - Clock::Tolerance;
    while (clock.Now(TimeBase::Unscaled) < end)
    {
        Game.RunFrame();
    }
}

void ScreenTest::Tap(std::string_view path)
{
    const UIElement& element = FindElement(path);
    while (LateControls::ArrivalOf(element.GetNode()) < 1)
    {
        Game.RunFrame();
    }
    // Measured only after the wait, since the element may have moved while it arrived.
    const Vector2 pixel = element.ScreenCenter();
    const UIElement* const touched = Game.Get<UISystem>().HitTest(pixel);
    // A hit on something below the element counts as well, such as the label of a button. Anything
    // else, or no hit, means that a player couldn't tap it here.
    if (!touched || (touched != &element && !touched->GetNode().IsBelow(element.GetNode())))
    {
        throw std::runtime_error{
            fmt::format("'{}' is covered by '{}'.", path, touched ? touched->GetNode().Path() : "nothing")};
    }
    Game.Get<Input>().Post(FingerDown{0, pixel});
    Game.Get<Input>().Post(FingerUp{0, pixel});
    // Down and up are both posted before any frame runs; these frames handle them.
    Advance(1);
}

void ScreenTest::PressBack()
{
    Game.Get<Input>().Post(KeyChange{Key::Escape, true});
    Game.Get<Input>().Post(KeyChange{Key::Escape, false});
    Advance(1);
}

bool ScreenTest::IsShown(std::string_view path) const
{
    const UIElement* const element = UISystem::Find(path);
    // The element must exist, be active and lie on a shown canvas. The order matters: a missing
    // element has no node to ask.
    return element && element->GetNode().IsActive() && element->GetCanvas()->IsShown();
}

std::string ScreenTest::TextOf(std::string_view path) const
{
    const Text* const text = FindElement(path).GetNode().GetBelow<Text>(Search::All);
    // An element without a text gives an empty string, while a missing element throws in
    // `FindElement`.
    return text ? text->Value() : "";
}

void ScreenTest::SavePicture(const std::string& name) const
{
    // Without the variable nothing is drawn or written, so tests may call this at any time.
    if (const char* const folder = std::getenv("PICTURES"))
    {
        Drawing::Current().Screenshot(std::filesystem::path{folder} / (name + ".png"));
    }
}
}
