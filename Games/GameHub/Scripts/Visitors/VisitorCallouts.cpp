/*
 * Decides when a guest says something, and shows it. The `TryCreate...` methods build candidate
 * lines for a moment of the visit, and `QueueOneOf` picks one of them or none by a single random
 * draw. A picked line is raised as an event, which the callout screen awaits and shows as a
 * sliding message. The methods do nothing if the player is visiting a friend.
 */
#include "Games/GameHub/Scripts/Visitors/VisitorCallouts.h"

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Games/GameHub/Scripts/UI/SlidingMessage.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <utility>

namespace Corvalenta::GameHub
{
namespace
{
constexpr double SecondsToRead = 2;

// clang-format off
constexpr std::array<std::string_view, 147> RANDOM_NAMES{
    "Abeni", "Adlo", "Aila", "Albo", "Amira", "Anzo", "Arlen", "Asta", "Avi", "Baila", "Barto", "Bela", "Benno", "Bex",
    "Bodi", "Brina", "Bruno", "Cael", "Calla", "Caro", "Cemi", "Ciro", "Cleo", "Corin", "Dalia", "Dano", "Dara", "Delko",
    "Demi", "Dino", "Dovi", "Edda", "Eiko", "Elba", "Elio", "Emmo", "Enna", "Esko", "Evi", "Fabi", "Falo", "Fenna",
    "Ferro", "Fia", "Flynn", "Frida", "Gala", "Gavi", "Gero", "Gilda", "Goro", "Gwen", "Hali", "Hanno", "Hedi", "Hiro",
    "Holli", "Hugo", "Ida", "Ilo", "Imbi", "Indra", "Isko", "Ivy", "Jano", "Jara", "Jelle", "Jinna", "Joris", "Juna",
    "Kaia", "Kalo", "Keni", "Kiko", "Kira", "Kobi", "Lalo", "Lana", "Leif", "Lilo", "Loni", "Luma", "Mabi", "Malo",
    "Mara", "Meko", "Milo", "Mina", "Moxi", "Nalo", "Nela", "Niko", "Nilla", "Noor", "Nuri", "Obi", "Odda", "Olin",
    "Omi", "Orla", "Otto", "Pablo", "Pela", "Penn", "Pia", "Pippo", "Quila", "Quinn", "Rafi", "Rana", "Remo", "Rilla",
    "Roko", "Runa", "Sabo", "Sana", "Selo", "Silka", "Sol", "Suvi", "Tako", "Tala", "Teo", "Tilda", "Tobi", "Tuva",
    "Ugo", "Ula", "Umi", "Vala", "Vero", "Viggo", "Vina", "Wali", "Wenda", "Wim", "Xela", "Xavi", "Yara", "Yoli",
    "Yuko", "Yuna", "Zadi", "Zeno", "Ziva", "Zola", "Zuri"};
// clang-format on
static_assert(!RANDOM_NAMES.back().empty(), "There are fewer names than the array has places.");

std::string GetRichTextVisitorName(const VisitorState& visitor)
{
    return "<color=#FFBB00>" + visitor.DisplayName() + "</color>";
}

class VisitorCalloutUIRoot final : public Application::UIRoot<VisitorCalloutUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    // The container has to start invisible, as nothing fades it in until the first message
    // arrives.
    void Init() override { _messageContainer->SetOpacity(0); }
    Task<> Idle(CancellationToken ct) override;

    Ref<UIGroup> _messageContainer;
    Ref<Text> _messageLabel;
};

COMPONENT(VisitorCalloutUIRoot, UIRoot, _messageContainer, _messageLabel)

Task<> VisitorCalloutUIRoot::Idle(CancellationToken ct)
{
    // One message occupies the loop for about 2.6 seconds: 0.3 to slide in, 2 to read and 0.3 to
    // slide back. Listening starts again after that.
    while (true)
    {
        std::string message = co_await Next(Handle().Messages);
        co_await ShowSlidingMessage(*_messageContainer, *_messageLabel, std::move(message), SecondsToRead, ct);
    }
}
}

std::string DrawVisitorName(Random& random)
{
    // The names are views of constants, so the result is copied into a string of its own. Names
    // already given out are not excluded, and two guests can share one.
    return std::string(random.Pick(RANDOM_NAMES));
}

void VisitorCallouts::TryCreateCalloutAtDesk(const HouseState& house, const VisitorState& visitor)
{
    // The lines at the desk name no game, so the house is checked directly here instead of through
    // `GetRichTextGameName`.
    if (!house.IsVisitorMode())
    {
        const std::string name = GetRichTextVisitorName(visitor);
        // The limits are cumulative. A draw of 0.03 gives the first line, 0.1 the second, and 0.5
        // none. The second line thus has a range of 0.11, not 0.16.
        QueueOneOf({{0.05f, name + " loves your game selection!"}, {0.16f, name + " likes your house!"}});
    }
}

void VisitorCallouts::TryCreateCalloutOnGameStart(const HouseState& house, const VisitorState& visitor,
                                                  const RoomState& room)
{
    // Empty in a friend's house, in a room without a game and for an unknown game; then no random
    // number is drawn either.
    if (const auto game = GetRichTextGameName(house, room))
    {
        const std::string name = GetRichTextVisitorName(visitor);
        QueueOneOf(
            {{0.05f, name + " loves to play " + *game + "!"}, {0.1f, name + " wants to play " + *game + " with you."}});
    }
}

void VisitorCallouts::TryCreateCalloutOnGameInterval(const HouseState& house, const VisitorState& visitor,
                                                     const RoomState& room)
{
    if (const auto game = GetRichTextGameName(house, room))
    {
        const std::string name = GetRichTextVisitorName(visitor);
        // Both lines have a range of 0.02, so a draw of 0.04 or more stays silent.
        QueueOneOf(
            {{0.02f, name + " is winning in " + *game + "!"}, {0.04f, name + " can't stop playing " + *game + "!"}});
    }
}

void VisitorCallouts::TryCreateCalloutOnGameLeft(const HouseState& house, const VisitorState& visitor,
                                                 const RoomState& room)
{
    if (const auto game = GetRichTextGameName(house, room))
    {
        const std::string name = GetRichTextVisitorName(visitor);
        // Between 2 and 5 with both ends included, so the plural "levels" fits whatever is drawn.
        // The number is taken before it is known whether a line will be said, so it uses up a
        // value of the shared random source even when the guest stays silent.
        const int levels = _random.IntInclusive(2, 5);
        QueueOneOf({{0.05f, name + " had so much fun playing " + *game + "!"},
                    {0.1f, fmt::format("{0} played {1} levels of {2} in a row.", name, levels, *game)}});
    }
}

void VisitorCallouts::QueueOneOf(const std::vector<Callout>& callouts)
{
    // One draw serves the whole list. The first entry whose limit lies above it wins, so the
    // limits must rise from entry to entry: one that is not higher than its predecessor could
    // never be chosen.
    const float draw = _random.Unit();
    const auto callout = std::ranges::find_if(callouts, [draw](const Callout& one) { return draw < one.Below; });
    if (callout != callouts.end())
    {
        // Raised at most once per call. An empty list, or a draw at or above the last limit,
        // raises nothing.
        _visitorCalloutMessages.Raise(callout->Message);
    }
}

std::optional<std::string> VisitorCallouts::GetRichTextGameName(const HouseState& house, const RoomState& room) const
{
    // This check has to come before the lookup, because the assigned game is dereferenced there
    // and must exist. The conditional expression skips that part if there is no subject.
    const bool hasSubject = !house.IsVisitorMode() && room.HasGame();
    const auto* const game = hasSubject ? _games.GetGameInfo(*room.AssignedGame().Get()) : nullptr;
    // A null result, from a missing subject or from a game the provider does not know, becomes an
    // empty optional, which the callers take as a reason to say nothing.
    return game ? std::optional{"<color=#88FF88>" + game->DisplayName() + "</color>"} : std::nullopt;
}
}
