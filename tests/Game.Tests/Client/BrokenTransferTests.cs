using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.Orvex.ServerTransfer;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class BrokenTransferTests : IDisposable
{
    private const long Lumerac = 1;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Whatever breaks, and whenever: the player lives on one server, has everything, and has paid once or not at all.</summary>
    [Fact]
    public void WhoeverIsInterruptedOnHisWayIsInOneOfBothPlacesWithAllThatHeHas()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 10");
        _bench.Control("give resource 1 5000");
        _bench.Control("give ship 6");
        _bench.StepUntil(static () => UserProfileManager.Instance.GetLocalUserProfile()!.Level == 10 && Owned() > 5000);
        _bench.Tolerate("The way to server");
        _bench.Tolerate("Starting of Server Transfer failed");
        var ships = FleetsManager.Instance.GetAllPlayerFleets().Count;

        // The player is on the way, and never hears of it.
        Move(arrives: true, atStart: () => _bench.Control("lose /transfer/"));
        _bench.Control("heal");
        // Everything ends, and starts again before the arrival.
        Move(arrives: true, onTheWay: () => _bench.RestartAll("MasterScene", 1));
        // The server ends and starts while the game waits.
        Move(arrives: true, onTheWay: () =>
        {
            _bench.ExpectAnyErrors();
            _bench.StopServer();
            _bench.Pass(3);
            _bench.StartServer();
        });
        // The answer that lets the player go can't be read.
        Move(arrives: true, atStart: () => _bench.Control("flip /transfer/ 3 1 bare"));
        _bench.Control("heal");
        // The server that the player leaves no longer knows the session, and says so before the platform does.
        Move(arrives: true, onTheWay: static () =>
            Hub.GsErrorHandler.OnGSError(new GSError((int)DefaultErrorCodes.INVALID_SESSION, "No such session.", "user_authentication", "", GSError.ErrorType.SERVER, "", 200)));
        // The line is dead for longer than anybody waits.
        Move(arrives: true, onTheWay: () =>
        {
            _bench.Control("lose /instances");
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 70);
            _bench.Control("heal");
        });
        Assert.Equal(1, ServerTransferManager.Instance.ServerTransferFailedCount);
        // The other server closes meanwhile.
        Move(arrives: false, onTheWay: () => _bench.Control("maintenance " + (3 - Server())));
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("That server isn’t taking anybody now. You’re still on", StringComparison.Ordinal)));
        _bench.Control("maintenance off");
        Move(arrives: false, atStart: () => _bench.Control("move fail"));
        Assert.Equal(3, ServerTransferManager.Instance.ServerTransferFailedCount);
        // The move fails while the game is off.
        _bench.Pass(20);
        Move(arrives: false, atStart: () => _bench.Control("move fail"), onTheWay: () => _bench.RestartAll("MasterScene", 5));
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Something went wrong on the way. You’re still on", StringComparison.Ordinal)));

        void Move(bool arrives, Action? atStart = null, Action? onTheWay = null)
        {
            var (from, lumerac) = (Server(), Owned());
            atStart?.Invoke();
            ServerTransferManager.Instance.SendStartServerTransferRequest((uint)(3 - from), null);
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection is SectionID.ServerTransferProgress or SectionID.Login, 60);
            _bench.Pass(0.5f);
            onTheWay?.Invoke();
            if (Hub.SectionManager.CurrentSection == SectionID.ServerTransferProgress)
            {
                _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 70);
            }

            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior, 90);
            _bench.ArriveAtHome();
            Assert.Equal((arrives ? 3 - from : from, lumerac - (arrives ? 100 : 0), ships), (Server(), Owned(), FleetsManager.Instance.GetAllPlayerFleets().Count));
        }
    }

    private static int Server() => (int)UserProfileManager.Instance.GetLocalUserProfile()!.GameworldId;

    private static long Owned() => PlayerResourcesManager.Instance.GetOwnedResourceAmount(Lumerac);
}
