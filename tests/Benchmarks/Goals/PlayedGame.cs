using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Control;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Orvex.Benchmarks.Goals;

/// <summary>The whole game on the map, without the story, which would lay its dialogues over what is measured.</summary>
public abstract class PlayedGame : IDisposable
{
    protected const float FrameTime = 1 / 30f;

    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    /// <summary>Frames follow each other at once, as fast as they are done.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Pictures are only drawn of what is watched.</summary>
    public bool IsUnseen { get; set; }

    /// <summary>The player may look into them.</summary>
    public static long[] Systems => [.. GalaxyNode.Galaxy.NodeIds.Where(id => GalaxyNode.Galaxy.GetGalaxyNodeWithId(id).IsViewable)];

    /// <summary>What patience is measured by.</summary>
    protected abstract TimeSpan Now { get; }

    protected abstract ServerAddress Server { get; }

    public abstract void Dispose();

    /// <summary>What "./play ctl" can do, and what that answers.</summary>
    public string Control(string command)
    {
        var (isDone, reply) = ControlProgram.Send(Server, command);
        return isDone ? reply : throw new InvalidOperationException($"The server refuses \"{command}\": {reply}");
    }

    /// <returns>The most that any frame of the way there took, and of the second after it.</returns>
    public FrameCost Enter(long system) => Go(SectionID.Navigation_System, system);

    public FrameCost Leave(long system) => Go(SectionID.Navigation_Galaxy, system);

    /// <summary>Fills the system that is shown, so that all fleets stay in view from as far away as players can look.</summary>
    public void Fill(long system, int fleets, int seconds)
    {
        Control($"fleets {system} {fleets} {seconds} {Crowd.Radius}");
        Watch(system, fleets);
    }

    /// <summary>Enters a system and waits until all its fleets are there with their models.</summary>
    /// <param name="distance">As a share of the farthest.</param>
    public void Watch(long system, int fleets, float distance = 1)
    {
        Enter(system);
        var map = NavigationSectionManager.Instance.NavigationManager;
        map.NavigationCamera.SetFocusPositionNow(Vector3.Zero);
        map.NavigationCamera.NavZoomCamera.Distance = map.NavigationCamera.NavZoomCamera.Maximum * distance;
        RunUntil(() => Crowd.Count().InView >= fleets);
        // Ships get their models one after the other.
        bool wasHurried = IsHurried;
        IsHurried = true;
        Run(fleets);
        IsHurried = wasHurried;
    }

    public FrameCost[] Run(int frames) => [.. Enumerable.Range(0, frames).Select(_ => Step())];

    public void RunUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "")
    {
        for (var begun = Now; !condition(); Step())
        {
            if (Now - begun > s_patience)
                throw new TimeoutException($"This doesn't happen: {wanted}. The game is at {(Hub.Initialized ? Hub.SectionManager.CurrentSection : null)}.");
        }
    }

    /// <inheritdoc cref="Enter"/>
    public FrameCost GoHome(SectionID section) => Go(section, () => Hub.SectionManager.TriggerSectionChange(section, null), static () => true);

    /// <summary>The middle of an element that can be seen, by its name or the end of its path.</summary>
    public static Vector2 PlaceOf(string path) => PlaceOf(Elements.TryFind(path) ?? throw new InvalidOperationException($"\"{path}\" can't be seen."));

    public static Vector2 PlaceOf(SceneObject element) => ((RectTransform)element.Transform).ScreenRect.Center;

    public void Click(Vector2 place)
    {
        InputQueue.Push(InputEvent.MouseMove(place));
        InputQueue.Push(InputEvent.MouseDown());
        Run(3);
        InputQueue.Push(InputEvent.MouseUp());
    }

    /// <summary>Runs a frame at its time.</summary>
    protected abstract FrameCost Step();

    FrameCost Go(SectionID section, long system) => Go(section, () => NavigationSectionManager.ChangeNavigationSection(section, system),
        () => NavigationSectionManager.Instance.NavigationManager.ViewData is { ChangeViewData.ChangingView: false } view
            && (section == SectionID.Navigation_Galaxy || view.ViewingAddress.System == system));

    FrameCost Go(SectionID section, Action begin, Func<bool> isShown)
    {
        var longest = default(FrameCost);
        var begun = Now;
        begin();
        for (int left = IsHurried ? 5 : 30; left > 0; left -= IsThere() ? 1 : 0)
        {
            // What is new is explained at once, in front of everything.
            if (Hub.Initialized && Hub.SectionManager is { CurrentSection: SectionID.SlideShowDialog, IsSectionChangeInProgress: false })
                begin();
            var frame = Step();
            longest = new FrameCost(Math.Max(longest.Processor, frame.Processor), Math.Max(longest.Clock, frame.Clock), Math.Max(longest.Bytes, frame.Bytes));
            if (Now - begun > s_patience)
                throw new TimeoutException($"The game doesn't get to {section}: it is at {Hub.SectionManager.CurrentSection}, changing {Hub.SectionManager.IsSectionChangeInProgress}, {NavigationSectionManager.Instance?.NavigationManager.ViewData.ChangeViewData.ChangingView}, {NavigationSectionManager.Instance?.NavigationManager.ViewData.ViewingAddress}.");
        }

        return longest;

        bool IsThere() => Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress && isShown();
    }
}
