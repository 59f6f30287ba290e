using Vantro.Client.Core;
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
