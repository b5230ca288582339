#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Animation/AnimatorTable.h"
#include "Engine/Animation/ClipRun.h"

#include <map>

namespace Corvalenta
{
// Plays one of several states, each with its clip, and changes between them as its table says: by the values that code
// sets here, or at a clip's end. The new state is the current one as soon as the change begins; only the pose
// takes a moment to follow, and what the new clip does not move returns to where it stood before any clip did.
// `AnimatorState::KeepsPose` tells the exceptions.
class Animator final : public AnimatedComponent
{
public:
    // Set the values that the table's transitions ask for, by exact name. The values stay when table or model change.
    void SetFlag(std::string_view name, bool value) { SetValue(name, {value ? 1.0f : 0.0f}); }
    void SetInteger(std::string_view name, int value) { SetValue(name, {static_cast<float>(value)}); }
    void SetNumber(std::string_view name, float value) { SetValue(name, {value}); }
    // The trigger stays set until a change of state uses it.
    void SetTrigger(std::string_view name) { SetValue(name, {.Number = 1, .IsTrigger = true}); }
    void ResetTrigger(std::string_view name) { SetValue(name, {.Number = 0, .IsTrigger = true}); }
    // 0 for a value that was never set.
    float GetValue(std::string_view name) const;

    // Layer 0 plays the table's own states. The others play its `MoreLayers` beside them.

    // The name of the current state; empty without a table.
    const std::string& State(int layer = 0) const;
    // The names of all states in the order of the table; empty without a table.
    std::vector<std::string> StateNames(int layer = 0) const;
    // Begins a state at once, at `share` (0 to 1) of its clip's length. Logs a warning if there is no such state.
    void Play(std::string_view state, float share = 0, int layer = 0);

    // `table` must outlive this animator. A table from a loaded asset does.
    void SetTable(const AnimatorTable& table);
    // Looks for the animated nodes again, after a change of the model.
    void Rebind();

    // Seconds at the current speed; infinite at speed 0.
    double StateLength(int layer = 0) const;

    // `co_await animator->AwaitState()`: waits one frame, in which what was just set takes effect, then the length of
    // the state times `multiplier`, on this animator's clock. Later changes of state or speed do not matter.
    struct StateWait
    {
        Ref<Animator> Source;
        float Multiplier;
        int Layer;
        Task<> Run(CancellationToken token) const { return WaitForState(*this, std::move(token)); }
    };
    StateWait AwaitState(float multiplier = 1, int layer = 0) { return {*this, multiplier, layer}; }

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    struct Value
    {
        float Number = 0;
        bool IsTrigger = false;
    };

    struct Layer
    {
        const AnimatorLayer* Table = nullptr;
        const AnimatorState* State = nullptr;
        ClipRun Run;
        int RunNumber = 0;   // changes whenever a state is entered
        double PlayedTo = 0; // on the animator's clock
    };

    static Task<> WaitForState(StateWait wait, CancellationToken token);

    void WarnOfMissingState(std::string_view state) const;
    void SetValue(std::string_view name, Value value);
    bool AreMet(const AnimatorTransition& transition) const;
    // The transition to take now, or null. With `atEnd`, only transitions that wait for the clip's end count, otherwise
    // only the others.
    const AnimatorTransition* FindTransition(const Layer& layer, bool atEnd) const;
    void Take(const AnimatorTransition& transition, Layer& layer);
    void Enter(const AnimatorState& state, float share, Layer& layer);
    bool TakeDueTransition(Layer& layer);
    Layer* FindLayer(int layer) { return layer < static_cast<int>(_layers.size()) ? &_layers[layer] : nullptr; }
    const Layer* FindLayer(int layer) const { return const_cast<Animator*>(this)->FindLayer(layer); }
    double Rate(const AnimatorState& state) const;
    double Rate(const Layer& layer) const { return Rate(*layer.State); }

    void Animate(bool skipsTime) override;
    void PlayOn(std::size_t index, double seconds);
    // Plays the clip on and reports its events. Returns false if a handler has ended or replaced what is played.
    bool Move(std::size_t index, double clipSeconds, bool endsPass = false);

    std::optional<Asset<AnimatorTable>> _table;
    const AnimatorTable* _currentTable = nullptr;
    std::map<std::string, Value, std::less<>> _values;
    std::vector<Layer> _layers;
    int _runCount = 0;
    bool _hasBeenSeen = false; // before that there is no pose to fade from
};
}
