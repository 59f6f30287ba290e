using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.ObjectViewer;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>After a lost session the game begins anew in the same process.</summary>
[Collection("one client")]
public sealed class NewSessionTests
{
    /// <summary>A reload empties all events: whoever listens once, for as long as the game runs, has to join them again.</summary>
    [Fact]
    public void EachEventThatSomebodyHeardIsHeardInTheNextSessionToo()
    {
        // Other tests of this process may have left somebody behind.
        var heardBefore = HeardEvents();
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        bench.Pass(5);
        var heard = HeardEvents().Except(heardBefore).ToList();
        Assert.NotEmpty(heard);

        Hub.App.Reload();
        bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        bench.ArriveAtHome();
        bench.Pass(5);
        Assert.Equal([], heard.Except(HeardEvents()));
    }

    /// <summary>Zoom and panels of the map have lists of their own.</summary>
    [Fact]
    public void TheMapHearsZoomAndTapsInTheNextSessionToo()
    {
        using var bench = new PlayBench("MasterScene");
        var heard = OpenMap();
        Assert.Contains(nameof(NavigationWidgetSystem), heard);

        Hub.App.Reload();
        bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        Assert.Equal(heard, OpenMap());
        bench.Tap(POI.Get(MapPlay.Home)!);
        bench.StepUntil(static () => ParentObjectViewerLoadAndShow.IsOpen);

        List<string> OpenMap()
        {
            bench.ArriveAtHome();
            bench.OpenMap(NodeAddress.GalaxyAddress);
            return Of(typeof(NavigationZoom).GetField("_zoomChangedList", Hidden)!.GetValue(null)!, static listener => listener)
                .Concat(Of(typeof(SafeCallbacks<Action<POI?, InputInteractionType>>).GetField("_callbacks", Hidden)!.GetValue(UIEvents.OnInteractionUIStateChange)!, static callback => ((Delegate)callback).Target!))
                .Distinct().Order().ToList();
        }

        static IEnumerable<string> Of(object listeners, Func<object, object> whose) => ((System.Collections.IEnumerable)listeners).Cast<object>().Select(one => whose(one).GetType().Name);
    }

    /// <summary>It has all ships and places that the player has seen.</summary>
    [Fact]
    public void TheOldSessionStaysInNoMemory()
    {
        using var bench = new PlayBench("MasterScene");
        var old = Play();
        Hub.App.Reload();
        bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        bench.ArriveAtHome();
        bench.Pass(5);
        GC.Collect();
        Assert.Equal(["", ""], old.Select(static thing => $"{thing.Target}"));

        // On its own, so that nothing here holds what it has found.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference[] Play()
        {
            bench.ArriveAtHome();
            bench.OpenMapAtHome();
            bench.StepUntil(static () => Others().Count > 0);
            var (fleet, other) = (FleetsManager.Instance.GetAllPlayerFleets()[0], Others().First());
            DeploymentManager.Instance.StartRoutine(DeploymentManager.Instance.PlanCourse(fleet, other.Address, other.SystemPosition, other, null, null));
            CourseData? course = null;
            bench.StepUntil(() => DeploymentManager.Instance.TryGetPlannedCourse(fleet.ID, out course));
            return [new(fleet), new(course)];
        }

        static IReadOnlyCollection<FleetDeployedData> Others() => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer);
    }

    private const BindingFlags Hidden = BindingFlags.Static | BindingFlags.Instance | BindingFlags.NonPublic;

    private static List<string> HeardEvents() => ClientCode.Types.Where(static type => !type.ContainsGenericParameters)
        .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .Where(field => field.GetValue(null) switch
            {
                INews hubEvent => hubEvent.Count > 0,
                Delegate => type.GetEvent(field.Name, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic) != null,
                _ => false
            }))
        .Select(static field => $"{field.DeclaringType!.Name}.{field.Name}").ToList();
}
