/*
 * Checks what the app keeps of its connections, how the average ping recovers and which links it
 * opens. Connect sets up both servers; doing it again after a reload must leave the same server
 * objects in place and log nothing. Pings go in as connectivity events and come out through the
 * service's last report.
 */
using Vantro.Client.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Vantro.Client.Tests.App;

public class ConnectionTests : HubTest
{
    [Fact]
    public void ALaterLoginKeepsTheConnections()
    {
        Connect();
        var (platform, game) = (Hub.App.PlatformServer, Hub.App.GameServer);
        Step(3);
        Hub.App.StartReload();
        Connect();
        Step(3);

        Assert.Same(platform, Hub.App.PlatformServer);
        Assert.Same(game, Hub.App.GameServer);
        Assert.Empty(Log.Lines);
    }

    [Fact]
    public void ASlowAnswerIsForgottenWhenTheLineIsGoodAgain()
    {
        Connect();
        Step(3);
        Ping(20_000);
        var service = OrvexApp.Service<ConnectivityService>();
        Assert.True(service.GetLastConnectivityReport().GameServer.CurrentAveragePing > 1000);
        // Twelve good pings must push the 20,000 out of the average. It then reads 1 and not 0.4.
        for (var i = 0; i < 12; i++)
            Ping(0.4f);
        Assert.Equal(1, service.GetLastConnectivityReport().GameServer.CurrentAveragePing);

        static void Ping(float milliseconds)
        {
            var ping = ConnectivityEvent.Get<PingConnectivityEventData>(DefaultConnectivityIDs.GAME_SERVER, out var data);
            data.Ping = milliseconds;
            ConnectivityEvents.LogEvent(ping);
        }
    }

    /// <summary>
    /// A local file, a program, a script and an empty link must each be turned down.
    /// </summary>
    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("calc.exe")]
    [InlineData("javascript:alert(1)")]
    [InlineData("")]
    public void OnlyWebAddressesAreOpened(string link) => Assert.False(Hub.App.OpenUrl(link));

    static void Connect()
    {
        Hub.App.InitPlatformServer();
        Hub.App.InitOrvexServer("http://127.0.0.1:9", "http://127.0.0.1:9", "session");
    }
}
