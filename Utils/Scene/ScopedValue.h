#pragma once

#include "Engine/Reactive/Property.h"
#include "Utils/Scope.h"

namespace Corvalenta::Utils
{
// Sets a property for as long as the scope is held, then gives it back the value that it had. The property outlives the
// scope. Of two scopes on one property, the later one ends first.
template <class T>
Scope ScopedValue(Property<T>& property, std::type_identity_t<T> value)
{
    Scope scope{[&property, original = property.Get()] { property.Set(original); }};
    property.Set(std::move(value));
    return scope;
}
}
