using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>Is called once for each reply that brought one of its models.</summary>
public class ParseCompletionListener
{
    public List<Type> TypesToListenFor { get; set; } = [];
    public Action? Callback { get; set; }

    public override bool Equals(object? obj) =>
        ReferenceEquals(this, obj) ||
        obj?.GetType() == typeof(ParseCompletionListener) && GetType() == typeof(ParseCompletionListener) &&
        Callback == ((ParseCompletionListener)obj).Callback;

    public override int GetHashCode() => Callback?.GetHashCode() ?? 0;
}
