using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.OrvexServer.Events;

namespace Orvex.Game.Tests.Client;

/// <summary>What somebody can do in the first hour.</summary>
internal enum Deed
{
    OpenedCrate, Collected, Built, Researched, BuiltShip, ImprovedShip, Explored, Fought, Mined, Repaired, CalledHome
}

/// <summary>
/// Somebody who plays for the first time: does what the game offers and what can be paid, by clicks, without haste, and keeps a diary.
/// The deeds at the station and with ships stand in the other halves.
/// </summary>
internal sealed partial class Newcomer
{
    private const float FrameOfClicks = 1 / 15f;
    private const float FrameOfWaiting = 0.5f;

    /// <summary>Seconds for looking around and reading.</summary>
    private const float Thought = 12;

    private static readonly (int Id, string Name)[] s_purse = [(2, "Ironvar"), (3, "Crovanite"), (5, "Ore"), (6, "Hydrocarbon"), (1, "Lumerac")];

    private readonly PlayBench _bench;
    private readonly Dictionary<Deed, double> _first = [];
    private readonly Dictionary<Deed, double> _last = [];
    private readonly Dictionary<string, long> _had = [];
    private readonly StringBuilder _diary = new();
    private readonly StrongBox<int> _defeats = new();
    private readonly double _start;
    private TimeSpan _waited;
    private string _waitsFor = "";

    public Newcomer(PlayBench bench)
    {
        _bench = bench;
        // Fights that began unseen count, too. The event outlives the game, so its listener holds nothing of it.
        var defeats = _defeats;
        BattleResultEvents.BattleResultHeadersReceivedEvent += battle => defeats.Value += battle.IsPlayerWinner ? 0 : 1;
        bench.ArriveAtHome();
        bench.Frame = FrameOfClicks;
        bench.Pass(2);
        _start = Clock.Time;
        _diary.AppendLine(CultureInfo.InvariantCulture,
            $"{"minute",6}  {"what was done",-70}{"what it brought",-56}{string.Concat(s_purse.Select(static kind => $"{kind.Name,12}"))}  waited before for");
        Change();
        Note("arrives");
    }

    public string Diary => _diary.ToString();

    /// <summary>What tells why nothing goes on.</summary>
    public string View => $"""
        In {Place}, chosen: fleet {FleetsManager.Instance.GetSelectedFleetID()}
        {string.Join(Environment.NewLine, Fleets.Select(static fleet => $"fleet {fleet.ID}, {fleet.Hull!.Name}: {fleet.CurrentState}, hull {HealthOf(fleet):P0}, cargo {fleet.CargoResourceFillLevel:P0}"))}
        On the screen: {string.Join(" | ", _bench.Texts.Where(static words => words.Length > 0))}
        """;

    public TimeSpan LongestWait { get; private set; }

    private static SectionID Place => Hub.SectionManager.CurrentSection;

    public bool Has(Deed deed) => _first.ContainsKey(deed);

    /// <summary>Tells when a deed was done for the first time.</summary>
    public TimeSpan WhenHe(Deed deed) => TimeSpan.FromSeconds(_first[deed] - _start);

    public void Play(TimeSpan time)
    {
        // What was done longest ago comes first.
        (Deed Kind, Func<string?> Do)[] deeds =
        [
            (Deed.OpenedCrate, OpenCrate), (Deed.Collected, Collect), (Deed.Built, FinishModule), (Deed.Built, BuildModule), (Deed.Researched, Research), (Deed.BuiltShip, BuildShip),
            (Deed.Repaired, Repair), (Deed.ImprovedShip, ImproveShip), (Deed.CalledHome, CallHome), (Deed.Mined, Mine), (Deed.Explored, Explore), (Deed.Fought, () => Fight(lowest: 0))
        ];
        while (Clock.Time - _start < time.TotalSeconds)
        {
            if (deeds.OrderBy(deed => _last.GetValueOrDefault(deed.Kind)).Select(deed => (deed.Kind, Words: deed.Do()))
                .FirstOrDefault(static deed => deed.Words != null) is { Words: { } words, Kind: var kind })
            {
                _last[kind] = Clock.Time;
                _first.TryAdd(kind, Clock.Time);
                Note(words);
                Wait(Thought);
            }
            else
            {
                Idle(Wish);
                Wait(Thought);
            }
        }
    }

    /// <summary>Waits, as there is nothing to do until then.</summary>
    private void Idle(string until)
    {
        _waitsFor = until;
        _waited += TimeSpan.FromSeconds(Thought);
        LongestWait = _waited > LongestWait ? _waited : LongestWait;
    }

    private static long Owned(int resource) => PlayerResourcesManager.Instance.GetOwnedResourceAmount(resource);

    private static T Service<T>()
        where T : class => OrvexApp.Service<T>();

    private void Note(string words)
    {
        var waited = _waited > TimeSpan.Zero ? $"{_waited:m\\:ss} {_waitsFor}" : "";
        _diary.AppendLine(CultureInfo.InvariantCulture,
            $"{(Clock.Time - _start) / 60,6:0.0}  {words,-70}{Change(),-56}{string.Concat(s_purse.Select(static kind => $"{Owned(kind.Id),12:N0}"))}  {waited}");
        _waited = TimeSpan.Zero;
    }

    /// <summary>What is more or less than before. The freight of ships is aboard first.</summary>
    private string Change()
    {
        var changes = s_purse.Select(static kind => (kind.Name, Has: Owned(kind.Id))).Append((Name: "aboard", Has: Fleets.Sum(static fleet => fleet.Cargo?.Count ?? 0)))
            .Select(thing => (thing.Name, Change: thing.Has - _had.GetValueOrDefault(thing.Name), thing.Has)).ToList();
        changes.ForEach(thing => _had[thing.Name] = thing.Has);
        return string.Join(", ", changes.Where(static thing => thing.Change != 0).Select(static thing => string.Create(CultureInfo.InvariantCulture, $"{thing.Change:+#,0;-#,0} {thing.Name}")));
    }

    private void Wait(float seconds)
    {
        _bench.Frame = FrameOfWaiting;
        _bench.Pass(seconds);
        _bench.Frame = FrameOfClicks;
    }

    private void Settle()
    {
        _bench.StepUntil(static () => !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(1);
        Listen();
    }

    /// <summary>Whoever begins to talk is heard first.</summary>
    private void Press(string button)
    {
        Listen();
        _bench.Click(button);
    }

    private void Try(Func<bool> isDone, Action act)
    {
        for (var left = 6; !isDone(); left--)
        {
            Xunit.Assert.True(left > 0, $"It doesn't work, in {Place}.");
            Listen();
            act();
        }
    }

    public void GoHome() => GoTo(SectionID.Starbase_Exterior);

    /// <summary>Goes there by the buttons that each place has.</summary>
    private void GoTo(SectionID place)
    {
        for (var left = 12; Place != place; left--)
        {
            Xunit.Assert.True(left > 0, $"No way leads from {Place} to {place}.");
            var button = Place switch
            {
                SectionID.RewardScreen or SectionID.SpecialRewardScreen => "collect",
                SectionID.Starbase_Exterior => place == SectionID.Starbase_Interior ? "screen/enter" : "screen/map",
                SectionID.Starbase_Interior => "screen/leave",
                SectionID.Navigation_System when place == SectionID.Navigation_Galaxy => "controls/out",
                SectionID.Navigation_System or SectionID.Navigation_Galaxy => "controls/home",
                _ => "back"
            };
            if (_bench.Shows(button) && PlayBench.TakesClicks(_bench.Find(button)))
            {
                _bench.Click(button);
            }
            else
            {
                _bench.Press(Key.Escape);
            }

            Settle();
        }
    }

    /// <summary>Drags the view until a thing of the world can be clicked.</summary>
    private void Reach(Func<Vector2> place, Func<bool> isReached)
    {
        for (var left = 40; !isReached(); left--)
        {
            Xunit.Assert.True(left > 0, $"It can't be brought into view, in {Place}.");
            if (FreePlace is { } from)
            {
                // Across the whole screen: hostiles fly on meanwhile.
                _bench.Drag(from, Vector2.Clamp(from + Screen.Size / 2 - place(), Vector2.Zero, Screen.Size), rest: 3);
            }
            else
            {
                // Something else than expected has opened.
                _bench.Press(Key.Escape);
            }

            _bench.Pass(1);
        }
    }

    /// <summary>Where no button is.</summary>
    private static Vector2? FreePlace => Enumerable.Range(0, 100)
        .Select(static i => (Vector2?)(Screen.Size / 2 + new Vector2(MathF.Cos(i), MathF.Sin(i)) * (4 * i)))
        .FirstOrDefault(static place => RaycastTouchValidator.RayCastBlockersNotValid(place!.Value));

    /// <summary>As soon as it is there.</summary>
    private T Widget<T>(Func<T, bool> wanted)
        where T : Behaviour
    {
        T? found = null;
        _bench.StepUntil(() => (found = Scenes.FindAll<T>().FirstOrDefault(wanted)) != null, 10);
        return found!;
    }
}
