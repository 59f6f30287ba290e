/*
 * Turns the text of an event into an event object with stored calls. TryRead hands event types to
 * BindCalls, which resolves the object of each call through TryResolve and binds the first
 * candidate with a fitting method. A call that can't be bound is reported and left out, while the
 * others still count.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>Events that a file binds to calls: "#screen.Hide", "#tabs.Open(2)", or ".Show" for a component of the same object. Several are separated by spaces.</summary>
internal sealed partial class ObjectBuilder
{
    private object BindCalls(Type type, string text, XObject place, SceneObject? own)
    {
        var bound = Activator.CreateInstance(type)!;
        var calls = (List<StoredCall>)type.GetProperty(nameof(EngineEvent.Calls))!.GetValue(bound)!;
        foreach (Match call in Call().Matches(AuthoredValue.SaysNone(text) ? "" : text))
        {
            var (path, method) = (call.Groups["object"].Value, call.Groups["method"].Value);
            // "#tabs.Open(2)" gives the object "#tabs", the method "Open" and the argument "2".
            // Without parentheses the argument is null, which differs from the empty text of "()".
            var argument = call.Groups["argument"] is { Success: true, Value: var constant } ? constant : null;
            if (!TryResolve(typeof(SceneObject), path == "" ? "." : path, place, own, out var target))
            {
                continue;
            }

            var eventValue = type.GetGenericArguments().FirstOrDefault();
            // The object itself stands before its components, so its own method wins when both
            // have a fitting one.
            var candidates = ((SceneObject)target!).Components.Cast<EngineObject>().Prepend((SceneObject)target);
            if (candidates.FirstOrDefault(c => StoredCall.Find(c.GetType(), method, argument, eventValue) is not null) is { } answering)
            {
                calls.Add(new StoredCall { Target = answering, Method = method, Argument = argument });
            }
            else
            {
                Fault(place, ContentError.MissingReference, $"'{((SceneObject)target).Name}' has no operation '{method}' that takes {(argument is null ? "this event" : $"'{argument}'")}.");
            }
        }

        return bound;
    }

    [GeneratedRegex(@"(?<object>#[^\s.()]+)?\.(?<method>\w+)(?:\((?<argument>[^)]*)\))?")]
    private static partial Regex Call();
}
