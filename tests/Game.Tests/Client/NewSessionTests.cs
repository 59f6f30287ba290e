using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using Halvane;
using Halvane.Identity;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Bookmarks;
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
    /// <summary>Whoever listens for as long as the program runs, and joins only once, must not go with the session.</summary>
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

    [Fact]
    public void ALinkThatComesMeanwhileLeadsThereInTheNextSession()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        Hub.App.Reload();
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/settings");
        bench.StepUntil(static () => Hub.App.SessionCount == 1);
        bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.GameSettings);
    }

    /// <summary>The server was slow, so it had not arrived. The login may be lost, too, before it has the player's file.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void APlaceThatWasKeptAtTheLastMomentIsThereInTheNextSession(int sessions)
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        bench.Control("delay /files 4");
        BookmarksManager.Instance.SaveBookmark(new Bookmark { Name = "Kept", SystemID = 1001 });
        bench.Step(2);
        Hub.App.Reload();
        bench.StepUntil(static () => Hub.App.SessionCount == 1);
        if (sessions == 2)
        {
            bench.StepUntil(static () => Hub.App.SaveSystem.Cloud.Owner != "");
            Assert.Equal(DataStatus.Unknown, Hub.App.SaveSystem.Cloud.GetFileStatus(CloudFileType.Startup));
            Hub.App.RestartLogin();
            bench.StepUntil(static () => Hub.App.SessionCount == 2);
        }

        bench.Control("heal");
        bench.ArriveAtHome();
        bench.StepUntil(static () => BookmarksManager.Instance.Context.Bookmarks.Any(static place => place.Name == "Kept"), 5);
    }

    /// <summary>A function that a property has from the beginning isn't a listener, so it doesn't go with them.</summary>
    [Fact]
    public void ThePageToSignInOpensInTheNextSessionToo()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        Hub.App.Reload();
        bench.StepUntil(static () => Hub.App.SessionCount == 1);
        bench.ArriveAtHome();
        GameClient.OpenedPages.Clear();
        Assert.True(OidcAuthorizer.OpenUrl("https://orvex.example/identity", null));
        Assert.Single(GameClient.OpenedPages);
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

    /// <summary>Nor does it keep its files open, such as those of the content.</summary>
    [Fact]
    public void EachSessionTakesAsMuchAsTheLast()
    {
        using var bench = new PlayBench("MasterScene");
        Reload();
        var (memory, files) = Measure();
        for (var i = 0; i < 3; i++)
        {
            Reload();
        }

        var (memoryNow, filesNow) = Measure();
        // Connections and the server beside it take a little more or less.
        Assert.InRange(memoryNow, 0, memory + 12);
        Assert.InRange(filesNow, 0, files + 2);

        void Reload()
        {
            bench.ArriveAtHome();
            var sessions = Hub.App.SessionCount;
            Hub.App.Reload();
            bench.StepUntil(() => Hub.App.SessionCount > sessions);
            bench.ArriveAtHome();
        }

        static (long Megabytes, int Files) Measure()
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            var open = OperatingSystem.IsLinux() ? Directory.GetFiles("/proc/self/fd") : [];
            return (GC.GetTotalMemory(forceFullCollection: true) >> 20, open.Count(static file => new FileInfo(file).LinkTarget?.EndsWith(".bundle", StringComparison.Ordinal) == true));
        }
    }

    /// <summary>
    /// Whatever a session has made goes with it, whoever plays next. What is found here belongs into an object of the session: a service, a manager of the scene, a service of the hub.
    /// </summary>
    [Fact]
    public void NoStaticFieldHoldsAnythingOfTheSessionBefore()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        bench.OpenMapAtHome();
        var owned = OwnedNow();

        bench.ChangePlayer();
        bench.Pass(5);
        // The values of one thread lie together, those of an ended session until the next collection.
        var ways = Holders.Find(owned.Contains).FindAll(static way => !way.Key.Contains("LinkedSlot", StringComparison.Ordinal));
        Assert.Single(bench.Requests, static request => request.Contains("static_sync") && request.EndsWith("304", StringComparison.Ordinal));
        Assert.True(ways.Count == 0, string.Join('\n', ways.Select(static way => $"{way.Value} {way.Key}")));
    }

    /// <summary>The services of the hub and of both servers, with all that they know. What the classes themselves hold for good, as their texts, is nobody's.</summary>
    private static HashSet<object> OwnedNow()
    {
        var owned = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var objects = Scenes.FindAll<Vantro.Engine.Component>(includeInactive: true);
        var next = new Queue<object>([.. Hub.App.Services.Values, .. Hub.OfFeatures.Select(static service => service.GetValue(null)!)]);
        next.Enqueue(Hub.App);
        while (next.TryDequeue(out var o))
        {
            if (!o.GetType().IsValueType && !owned.Add(o))
            {
                continue;
            }

            for (var type = o.GetType(); type != null && type != typeof(object); type = type.BaseType)
            {
                foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                {
                    if (!field.FieldType.IsPrimitive && !field.FieldType.IsPointer && field.GetValue(o) is { } held && IsData(held))
                    {
                        next.Enqueue(held);
                    }
                }
            }

            if (o is Array { Rank: 1 } items && !items.GetType().GetElementType()!.IsPrimitive)
            {
                foreach (var item in items)
                {
                    if (item != null && IsData(item))
                    {
                        next.Enqueue(item);
                    }
                }
            }
        }

        owned.RemoveWhere(static o => !IsOurs(o.GetType()) || o is Array { Length: 0 });
        owned.ExceptWith(ClientCode.Types.Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static field => field.IsInitOnly && !field.FieldType.IsValueType).Select(static field => field.GetValue(null)).OfType<object>());
        owned.UnionWith(objects.Cast<object>());
        return owned;

        static bool IsData(object o) => o is not (string or Delegate or Type or MemberInfo or Assembly or EngineObject or System.Threading.Tasks.Task)
            && (IsOurs(o.GetType()) || o is System.Collections.IEnumerable || o.GetType().IsValueType && o.GetType().IsGenericType);

        static bool IsOurs(Type type) => Array.IndexOf(ClientCode.Assemblies, type.Assembly) >= 0;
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
