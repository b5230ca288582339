#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
// The age of the enemy in the next battle, as the player has selected it. Not saved.
class EnemyAgeSelectionController final : public Service
{
public:
    const ReadOnlyProperty<int>& CurrentSelectedAge() const { return _currentSelectedAge; }

    // Selects the highest unlocked age. Called each time the game is entered.
    void Setup(int unlockedEnemyAgeIndex) { _currentSelectedAge.Set(unlockedEnemyAgeIndex); }
    void TrySelectPreviousAge() { _currentSelectedAge.Set(std::max(_currentSelectedAge.Get() - 1, 0)); }
    // Does not check whether the next age is unlocked: the caller must do that.
    void TrySelectNextAge(const VerurAvivezerConfig& config)
    {
        if (_currentSelectedAge.Get() < config.LastAgeIndex())
        {
            _currentSelectedAge.Set(_currentSelectedAge.Get() + 1);
        }
    }
    // Selects the first age. Subscribers are notified even if it was selected already.
    void ResetSelectedAge() { _currentSelectedAge.SetAndNotify(0); }

private:
    Property<int> _currentSelectedAge;
};
}
