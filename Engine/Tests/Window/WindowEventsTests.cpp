/*
 * Feeds hand-made SDL events to one `WindowEvents` per test and checks the input events that come
 * out. The translator remembers which fingers and buttons are down, so the order of calls within a
 * test matters.
 */
#include "Engine/Window/WindowEvents.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class WindowEventsTest : public testing::Test
{
protected:
    // Empty both if the event gives nothing and if it gives another kind than `T`.
    template <class T>
    std::optional<T> Translate(const SDL_Event& event)
    {
        // The picture has twice as many pixels as the window has units.
        const auto translated = _events.Translate(event, {100, 200}, {200, 400});
        const T* wanted = translated ? std::get_if<T>(&*translated) : nullptr;
        return wanted ? std::optional(*wanted) : std::nullopt;
    }

    static SDL_Event Mouse(SDL_EventType type, int x, int y)
    {
        SDL_Event event{};
        event.type = type;
        // `SDL_Event` is a union, so motion and button events each need their own member filled.
        if (type == SDL_MOUSEMOTION)
        {
            event.motion.x = x;
            event.motion.y = y;
            return event;
        }
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
        return event;
    }

    static SDL_Event Touch(SDL_EventType type, SDL_FingerID finger)
    {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = 0.25f;
        event.tfinger.y = 0.25f;
        return event;
    }

private:
    WindowEvents _events;
};

TEST_F(WindowEventsTest, TheMouseIsAFingerWhileItsButtonIsDown)
{
    EXPECT_FALSE(Translate<FingerMove>(Mouse(SDL_MOUSEMOTION, 10, 10)));
    // Units are doubled to pixels and y is turned round, as it counts from the bottom here: 50
    // becomes 100, and 400 - 100 = 300.
    EXPECT_EQ(Translate<FingerDown>(Mouse(SDL_MOUSEBUTTONDOWN, 10, 50))->Position, Vector2(20, 300));
    EXPECT_EQ(Translate<FingerMove>(Mouse(SDL_MOUSEMOTION, 100, 200))->Position, Vector2(200, 0));
    EXPECT_TRUE(Translate<FingerUp>(Mouse(SDL_MOUSEBUTTONUP, 0, 0)));
    EXPECT_FALSE(Translate<FingerUp>(Mouse(SDL_MOUSEBUTTONUP, 0, 0))) << "pressed in another window";
}

TEST_F(WindowEventsTest, FingersAreNumberedFromZeroWhateverTheDeviceCallsThem)
{
    EXPECT_EQ(Translate<FingerDown>(Touch(SDL_FINGERDOWN, 7001))->Finger, 0);
    EXPECT_EQ(Translate<FingerDown>(Touch(SDL_FINGERDOWN, 7002))->Finger, 1);
    EXPECT_EQ(Translate<FingerUp>(Touch(SDL_FINGERUP, 7001))->Finger, 0);
    EXPECT_EQ(Translate<FingerMove>(Touch(SDL_FINGERMOTION, 7002))->Finger, 1);
    // Finger 7001 has freed number 0, which the next touch takes, while 7002 still keeps 1.
    EXPECT_EQ(Translate<FingerDown>(Touch(SDL_FINGERDOWN, 7003))->Finger, 0);
}

TEST_F(WindowEventsTest, AHiddenWindowForgetsWhatTouchedIt)
{
    Translate<FingerDown>(Mouse(SDL_MOUSEBUTTONDOWN, 10, 10));
    Translate<FingerDown>(Touch(SDL_FINGERDOWN, 7001));
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_MINIMIZED;
    // Minimizing pauses and also drops the mouse and finger 7001, though no event has lifted them.
    EXPECT_TRUE(Translate<PauseChange>(event)->IsPaused);
    EXPECT_FALSE(Translate<FingerMove>(Mouse(SDL_MOUSEMOTION, 20, 20)));
    // If 7001 were still known, this one would be number 1.
    EXPECT_EQ(Translate<FingerDown>(Touch(SDL_FINGERDOWN, 7002))->Finger, 0);
}

TEST_F(WindowEventsTest, KeysAreReportedOnceHoweverLongTheyAreHeld)
{
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.scancode = SDL_SCANCODE_5;
    EXPECT_EQ(Translate<KeyChange>(event)->Code, Key::Digit5);
    // SDL marks the key presses that it repeats for a held key this way.
    event.key.repeat = 1;
    EXPECT_FALSE(Translate<KeyChange>(event));
}
}
}
