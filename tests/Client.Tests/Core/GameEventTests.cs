/*
 * Checks game events, which are known by a hash of their name, and the messenger that passes them
 * to listeners. A name consists of a group and an event, but only the event part goes into the
 * hash, so events of different groups can share a value. The messenger tests cover the order of
 * delivery and the removal of listeners; they share one messenger and one list per test.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Client.Tests.Core;

public class GameEventTests
{
    readonly GameEventMessenger messenger = new();
    readonly List<string> heard = new();

    [Fact]
    public void EveryNameHashesToItsValue()
    {
        var names = Enum.GetNames<GameEvents>();
        Assert.NotEmpty(names);
        Assert.All(names, name =>
        {
            var value = Enum.Parse<GameEvents>(name);
            // The part up to the first underscore is the group: for UI_BUTTON_BACK_CLICK only
            // BUTTON_BACK_CLICK is hashed. Renaming a member without giving it the new hash fails
            // here.
            Assert.Equal((int)value, name[(name.IndexOf('_') + 1)..].GetLegacyHashCode());
            Assert.Equal((int)value, new HashedGameEvent(value).HashedEvent);
        });
    }

    /// <summary>
    /// Both groups have an event SELECT_SHIP and therefore the same value, from which the group
    /// cannot be told.
    /// </summary>
    [Fact]
    public void AValueWithTwoNamesReadsAsTheFirst() =>
        Assert.Equal("FLEETMANAGEMENT/SELECT_SHIP", new HashedGameEvent(GameEvents.HAILINGFREQUENCIESMANAGEMENT_SELECT_SHIP).StringValue);

    [Fact]
    public void NamesAreReadByGroupAndEvent()
    {
        using var log = new RecordedLog();
        Assert.Equal(new HashedGameEvent("UI/BUTTON/BACK/CLICK"), new HashedGameEvent(GameEvents.UI_BUTTON_BACK_CLICK));
        // Only the first slash separates the group; after it, slashes and underscores mean the
        // same.
        Assert.Equal(GameEvents.UI_BUTTON_BACK_CLICK, new HashedGameEvent("UI/BUTTON_BACK_CLICK").GameEvent);
        // An empty name gives zeros silently, while one without a group gives zeros and a line in
        // the log.
        Assert.Equal([0, 0], HashedGameEvent.HashEventName(""));
        Assert.Empty(log.Lines);
        Assert.Equal([0, 0], HashedGameEvent.HashEventName("ABC"));
        Assert.Equal(["was expecting a group"], log.Lines);
        Assert.Throws<ArgumentException>(() => new HashedGameEvent("A_B/C"));
        Assert.Equal(GameEvents.UI_BUTTON_BACK_CLICK, HashedGameEvent.Parse("UI/BUTTON/BACK/CLICK", null).GameEvent);
        // Parse reports an unknown event as a FormatException, where PostEvent throws an
        // ArgumentException for a number without an event.
        Assert.Throws<FormatException>(() => HashedGameEvent.Parse("UI/BUTTON/BAKC/CLICK", null));
        Assert.Throws<ArgumentException>(() => messenger.PostEvent((GameEvents)1, null));
    }

    [Fact]
    public void AnEventReachesItsGroupThenItsOwnListenersInTheirOrder()
    {
        GameEventCallback first = (_, data) => heard.Add($"first {data}");
        messenger.AddSpecificEventListener(GameEvents.UI_BUTTON_BACK_CLICK, first);
        messenger.AddSpecificEventListener(new HashedGameEvent("UI/BUTTON_BACK_CLICK"), (_, _) => heard.Add("second"));
        // The enum, the hashed name and the bare number all lead to the same listeners. Adding
        // first again does not double it but moves it behind second.
        messenger.AddSpecificEventListener((int)GameEvents.UI_BUTTON_BACK_CLICK, first);
        // Although added last, the group listener is called before those of the event itself.
        messenger.AddGroupListener("UI".GetLegacyHashCode(), (e, _) => heard.Add(e.StringValue));

        messenger.PostEvent(GameEvents.UI_BUTTON_BACK_CLICK, 7);
        messenger.PostEvent(GameEvents.CHEST_RARITY1, 7);

        Assert.Equal(["UI/BUTTON_BACK_CLICK", "second", "first 7"], heard);
    }

    [Fact]
    public void AnObjectLeavesAllItsEventsAtOnce()
    {
        var leaving = new Listener(heard, "leaving");
        var staying = new Listener(heard, "staying");
        foreach (var listener in new[] { leaving, staying })
        {
            messenger.AddSpecificEventListener(GameEvents.CHEST_RARITY1, listener.Hear);
            messenger.AddSpecificEventListener(GameEvents.CHEST_RARITY2, listener.Hear);
        }

        // Listeners are matched by the object their delegate is bound to, so one call removes
        // leaving from both events and keeps staying, which has the same method.
        messenger.RemoveSpecificEventListenerForAllCallbacks(leaving);
        messenger.PostEvent(GameEvents.CHEST_RARITY1, null);
        messenger.PostEvent(GameEvents.CHEST_RARITY2, null);

        Assert.Equal(["staying", "staying"], heard);
    }

    /// <summary>
    /// Hear has to be an instance method, since a delegate then carries this object as its target.
    /// </summary>
    sealed class Listener(List<string> heard, string name)
    {
        public void Hear(HashedGameEvent gameEvent, object? data) => heard.Add(name);
    }
}
