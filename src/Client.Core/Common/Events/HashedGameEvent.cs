/*
 * Identifies a game event by two hashes, one for the group and one for the event, and converts
 * between the GROUP/EVENT text, the hashes and the generated enum. Text goes through Reset, which
 * stores it and has HashEventName compute both hashes. Enum values are first turned into such text
 * by the Members tables, which are built once by reflection, so both routes give equal keys.
 * Equality and the hash code use only the two hashes, which makes instances fit as dictionary keys
 * in GameEventMessenger.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Client.Core;

/// <summary>A game event by the hashes of its name's two parts, GROUP/EVENT.</summary>
[Serializable]
public class HashedGameEvent : IEquatable<HashedGameEvent>, IParsable<HashedGameEvent>
{
    const int Unset = -1;

    [Stored] public int HashedGroup = Unset;
    [Stored] public int HashedEvent = Unset;
    [Stored] public string StringValue = null!;

    /// <summary>
    /// Leaves both hashes at Unset and StringValue null; Reset or stored values must fill them
    /// before the event is looked up by name.
    /// </summary>
    public HashedGameEvent()
    {
    }

    public HashedGameEvent(string eventName) => Reset(eventName);

    public HashedGameEvent(GameEvents generatedEvent)
    {
        if (!Members.Names.TryGetValue(generatedEvent, out var name))
            throw new ArgumentException($"No game event has the value {(int)generatedEvent}.", nameof(generatedEvent));
        Reset(name);
    }

    /// <summary>Reads GROUP/EVENT as content files write it.</summary>
    public static HashedGameEvent Parse(string text, IFormatProvider? provider) =>
        TryParse(text, provider, out var result) ? result : throw new FormatException($"There is no game event {text}.");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, [MaybeNullWhen(false)] out HashedGameEvent result)
    {
        // Null fails here too, because the comparison then has null on its left, which is not
        // true.
        if (text?.Contains('/') != true)
        {
            result = null;
            return false;
        }

        // Only the text is set at first, as the member lookup needs nothing else; the hashes
        // follow once the name is known to exist.
        result = new HashedGameEvent { StringValue = text };
        if (!result.TryGetGameEvent(out _))
            return false;
        result.Reset(text);
        return true;
    }

    /// <summary>The member that bears this name; a name without one is an argument error.</summary>
    public GameEvents GameEvent =>
        TryGetGameEvent(out var value) ? value : throw new ArgumentException($"There is no game event {StringValue}.");

    /// <summary>
    /// Enum members can't contain slashes, so SHOP/ITEM/BOUGHT is looked up as SHOP_ITEM_BOUGHT.
    /// </summary>
    public bool TryGetGameEvent(out GameEvents value) => Members.Values.TryGetValue(StringValue.Replace('/', '_'), out value);

    public void Reset(string eventName)
    {
        StringValue = eventName;
        var hashes = HashEventName(eventName);
        HashedGroup = hashes[0];
        HashedEvent = hashes[1];
    }

    /// <summary>The hashes of group and event. Further slashes count as underscores of the event.</summary>
    public static int[] HashEventName(string? eventname)
    {
        if (string.IsNullOrEmpty(eventname))
            return [0, 0];

        var slash = eventname.IndexOf('/');
        var underscore = eventname.IndexOf('_');
        // In a member name the first underscore ends the group, so a group with an underscore of
        // its own could not be told apart from the event. Without any slash this test is false,
        // and the case below answers with zeros.
        if (underscore >= 0 && underscore < slash)
            throw new ArgumentException($"Cannot have underscores before slashes in hashed game events. Event: {eventname}");
        if (slash < 0)
        {
            Debug.LogError("was expecting a group");
            return [0, 0];
        }

        // SHOP/ITEM/BOUGHT gives the hashes of SHOP and ITEM_BOUGHT, the same pair as
        // SHOP/ITEM_BOUGHT, which is the form Members builds.
        return [eventname[..slash].GetLegacyHashCode(), eventname[(slash + 1)..].Replace('/', '_').GetLegacyHashCode()];
    }

    public bool Equals(HashedGameEvent? p) => p is not null && HashedGroup == p.HashedGroup && HashedEvent == p.HashedEvent;
    public bool Equals(GameEvents generatedEvent) => Equals(new HashedGameEvent(generatedEvent));
    public override bool Equals(object? obj) => obj is HashedGameEvent other && Equals(other);
    /// <summary>
    /// Built from mutable fields: an instance that serves as a dictionary key must not be Reset, or
    /// its entry can no longer be found.
    /// </summary>
    public override int GetHashCode() => HashedGroup ^ HashedEvent;

    /// <summary>Three values have two names each. The runtime would pick either; here the first declared one holds.</summary>
    static class Members
    {
        public static readonly Dictionary<string, GameEvents> Values = new();
        public static readonly Dictionary<GameEvents, string> Names = new();

        static Members()
        {
            foreach (var field in typeof(GameEvents).GetFields(BindingFlags.Public | BindingFlags.Static))
            {
                var value = (GameEvents)Convert.ToInt32(field.GetRawConstantValue());
                // Every member name needs an underscore. Without one groupEnd is -1, the slice
                // throws, and the static constructor fails.
                var groupEnd = field.Name.IndexOf('_');
                Values.Add(field.Name, value);
                // Both names of a shared value are in Values, but TryAdd keeps just the first
                // here, so the way back from a value gives one fixed name.
                Names.TryAdd(value, $"{field.Name[..groupEnd]}/{field.Name[(groupEnd + 1)..]}");
            }
        }
    }
}
