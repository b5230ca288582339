#pragma once

#include "Engine/UI/Control.h"

namespace Corvalenta
{
// Base of controls that hold a value, such as a slider or a toggle.
template <class T>
class ValueControl : public Control
{
public:
    const T& Value() const { return _value; }
    // Raised after each change of the value, by the player or by `Set`.
    Event<T> Changed;

    void Set(T value)
    {
        if (SetQuietly(std::move(value)))
        {
            Changed.Raise(_value);
        }
    }
    // Sets and shows the value without raising `Changed`. Returns false if the value was the same before.
    bool SetQuietly(T value)
    {
        value = Accept(std::move(value));
        const bool isChanged = value != _value;
        _value = std::move(value);
        Show();
        return isChanged;
    }

    void OnCreated() override { SetQuietly(_value); }

protected:
    // Returns the allowed value that is nearest to the given one.
    virtual T Accept(T value) const { return value; }
    // Updates the control's look to the current value.
    virtual void Show() = 0;

    T _value{};
};
}
