using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.HUD;
using Vantro.Orvex.SectionChange;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Services;

namespace Orvex.Benchmarks.Goals;

/// <summary>
/// Somebody goes everywhere and presses whatever there is, while some answers are lost, cut or late. ORVEX_SEED tells what is pressed, ORVEX_MINUTES for how long,
/// and of ORVEX_ANSWERS answers one goes wrong.
/// </summary>
public sealed class PlayByChance : IGoals
{
    const int FramesOfASecond = 30;
    const int FramesOfAMinute = 60 * FramesOfASecond;

    /// <summary>Locks that nobody clears end by themselves.</summary>
    const int LongestLock = 45 * FramesOfASecond;
    const double Megabyte = 1 << 20;

    readonly int seed = Read("ORVEX_SEED", 1);
    readonly int minutes = Read("ORVEX_MINUTES", 30);
    readonly Random dice;
    PlayedMap game = null!;
    IReadOnlyList<SectionChangeAction> places = [];

    public PlayByChance() => dice = new Random(seed);

    /// <summary>Somebody has said for how long.</summary>
    public static bool IsTimed => Environment.GetEnvironmentVariable("ORVEX_MINUTES") != null;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        Console.WriteLine($"Play by chance with seed {seed}");
        // Only what has been drawn lets go of its pixels. A few pictures a second show whatever stays on the screen.
        using var played = game = extent.Play(isDrawn: true);
        game.IsUnseen = true;
        game.WaitForSpareWork();
        game.IsHurried = true;
        places = PackagedResources.Load<ThumbActions>("Hud/Places")!.Places;
        game.Control("give all");
        // The goals of the day go by what the station has. The client would ask for them minutes later.
        OrvexApp.Service<TournamentService>().StartTournamentFetch();
        game.LoseAnswers(Read("ORVEX_ANSWERS", 50));
        // What is loaded once for good is there after 10 minutes, then.
        foreach (var place in places.Take(extent.Of(places.Count)))
            FindGrey(place);
        // On a bad line the last place may still be opening.
        ComeHome();
        game.GoHome(SectionID.ServerTransfer);
        Draw(1);
        // After the first warning the game prepares less: the two figures are to be those of one way to play.
        MeasureMemory();
        Play(extent.Of(minutes * FramesOfAMinute / 3, FramesOfAMinute / 4));
        double early = MeasureMemory();
        yield return new($"Memory in use after {minutes / 3} minutes of play by chance", early, "MB");
        yield return new("... of the whole process", MeasureProcess(), "MB");
        yield return new("... of that at most for pictures, which stay once they were seen", new TextureStats().GuessTextureMemoryUsageInFloatMB, "MB");
        Play(extent.Of(minutes * FramesOfAMinute * 2 / 3, FramesOfAMinute / 4));
        yield return new($"... after {minutes}", MeasureMemory(), "MB", early * 1.05);
        yield return new("... of the whole process", MeasureProcess(), "MB");
        yield return new("... of that at most for pictures, which stay once they were seen", new TextureStats().GuessTextureMemoryUsageInFloatMB, "MB");

        game.Control("heal");
        game.Run(LongestLock);
        yield return Count("Buttons that stay grey", [.. places.Take(extent.Of(places.Count)).SelectMany(FindGrey).Distinct()]);
        ComeHome();
        // Requests are given up after seconds of the game, and the disk isn't in a hurry.
        game.IsHurried = false;
        Sync();
        yield return Count("Things about which client and server differ", game.FindDifferences());
    }

    static int Read(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}", CultureInfo.InvariantCulture);

    static Figure Count(string name, List<string> found) => new(name, found.Count, "", 0) { Found = found };

    void Play(int frames)
    {
        while (frames > 0)
        {
            Act();
            int pause = dice.Next(2, FramesOfASecond);
            game.Run(pause - 1);
            Draw(1);
            frames -= pause;
        }
    }

    void Act()
    {
        switch (dice.Next(12))
        {
            case 0:
                Visit(places[dice.Next(places.Count)]);
                break;
            case 1:
                Press(Key.Escape);
                break;
            case 2:
                InputQueue.Push(InputEvent.Wheel(new Vector2(0, dice.Next(-2, 3))));
                break;
            default:
                var buttons = Scenes.FindAll<Button>().FindAll(static button => button is { IsActiveAndEnabled: true, Interactable: true } && Elements.TakesClicks(button.SceneObject, out _));
                game.Click(buttons.Count > 0 && dice.Next(8) > 0 ? PlayedMap.PlaceOf(buttons[dice.Next(buttons.Count)].SceneObject) : new Vector2(dice.Next(Screen.Width), dice.Next(Screen.Height)));
                break;
        }
    }

    /// <summary>
    /// At home, where nothing is under way, with the same system on the map behind. Sections that the game only keeps for the next time go first: which ones
    /// they are is up to chance.
    /// </summary>
    double MeasureMemory()
    {
        ComeHome();
        game.Enter(PlayedMap.Systems[0]);
        ComeHome();
        Loop.TellLowMemory();
        Draw(10 * FramesOfASecond);
        return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
    }

    /// <summary>With machine code, and what the renderer holds where the processor draws. What is free and only kept for later doesn't count.</summary>
    double MeasureProcess()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // The drawing looks every few seconds for what is gone.
        Draw(5 * FramesOfASecond);
        if (OperatingSystem.IsLinux())
            malloc_trim(0);
        return Environment.WorkingSet / Megabyte;
    }

    void Draw(int frames)
    {
        game.IsUnseen = false;
        game.Run(frames);
        game.IsUnseen = true;
    }

    /// <summary>Whatever is open, Escape leads out of it; from the map a button does.</summary>
    void ComeHome()
    {
        int frame = 0;
        game.RunUntil(() =>
        {
            if (++frame % FramesOfASecond != 0 || Hub.SectionManager.IsSectionChangeInProgress)
                return false;
            if (Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && Elements.TryFind("box/answers") is null && Elements.TryFind("screen/settings") is not null)
                return true;
            if (Elements.TryFind("controls/home") is { } home && Elements.TryFind("box/answers") is null)
                game.Click(PlayedMap.PlaceOf(home));
            else if (Hub.SectionManager.CurrentSection == SectionID.Starbase_Interior)
                Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
            else
                Press(Key.Escape);
            return false;
        });
    }

    /// <summary>
    /// What was lost on its way is fetched by and by, and neighbours gather points all the time: to compare, all of it has to be there, and nothing on its way.
    /// </summary>
    void Sync()
    {
        bool isDone = false;
        var events = OrvexApp.Service<TournamentService>();
        for (var group = EventFetchGroupName.BattlePass; group < EventFetchGroupName.Max; group++)
            events.FetchTournaments(events.GetFetchGroup(group)!.Categories, null);
        OrvexApp.Service<GameService>().Sync(new CallbackContainer<int>(_ => isDone = true, static _ => { }), SyncLevel.Full, RequestTimeoutTolerance.REALLY_REALLY_LONG, null, CallbackErrorHandling.Ignore);
        game.RunUntil(() => isDone && Activity.IsStill);
    }

    List<string> FindGrey(SectionChangeAction place)
    {
        ComeHome();
        Visit(place);
        game.Run(4 * FramesOfASecond);
        Draw(1);
        return ButtonFaults.FindGrey();
    }

    /// <summary>As from its button in the menu, which nobody has before the game has begun, or while it begins anew.</summary>
    static void Visit(SectionChangeAction place)
    {
        if (Vantro.Client.Sections.Utils.IsAppInitSection(Hub.SectionManager.CurrentSection))
            return;
        var button = new ThumbActionContext(place, null);
        if (place.CanExecute(button))
            place.Execute(button);
    }

    static void Press(Key key)
    {
        InputQueue.Push(InputEvent.KeyDown(key));
        InputQueue.Push(InputEvent.KeyUp(key));
    }

    [DllImport("libc")]
    static extern int malloc_trim(nuint kept);
}
