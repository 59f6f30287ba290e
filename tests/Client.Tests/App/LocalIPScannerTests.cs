using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Threading.Tasks;
using Vantro.Client.AssetBundles;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class LocalIPScannerTests : HubTest
{
    [Fact]
    public void OnlyTheMachineThatServesIsFound()
    {
        // All of 127 is this machine; only one of its addresses listens.
        using var server = new TcpListener(IPAddress.Parse("127.0.0.7"), 0);
        server.Start();
        _ = Task.Run(async () =>
        {
            using var client = await server.AcceptTcpClientAsync();
            await client.GetStream().ReadAsync(new byte[1000]);
            await client.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray());
        });

        var scanner = new SceneObject("scanner").AddComponent<LocalIPScanner>();
        var port = ((IPEndPoint)server.LocalEndpoint).Port;
        typeof(LocalIPScanner).GetField("_ipTemplate", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(scanner, "http://127.0.0.{0}:" + port);
        scanner.FindAllLocalIps();
        StepUntil(() => scanner.ScanProgress == 1);
        Assert.Equal([$"http://127.0.0.7:{port}"], scanner.AvailableIps);
    }
}
