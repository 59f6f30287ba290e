using System;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ServerAddressTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvex-address-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("")]
    [InlineData("{\"port\":2")]
    [InlineData("{\"port\":0,\"api_key\":\"\"}")]
    [InlineData("null")]
    public void ADamagedFileCostsNothingAndWithItsCopyOnlyTheKeys(string content)
    {
        var address = ServerAddress.ReadOrCreate(_folder);
        File.WriteAllText(Path.Combine(_folder, "server.json"), content);
        Assert.Equal(address, ServerAddress.ReadOrCreate(_folder));

        foreach (var file in Directory.GetFiles(_folder))
        {
            File.WriteAllText(file, content);
        }

        Assert.Null(ServerAddress.Read(_folder));
        Assert.Equal(ServerAddress.ReadOrCreate(_folder), ServerAddress.Read(_folder));
    }

    /// <summary>On Windows nobody replaces a file that another program reads, such as the game of a friend who joins. Here a folder stands in its way.</summary>
    [Fact]
    public void WhatHoldsTheFileForAMomentHoldsUpNoStart()
    {
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "server.json.new"));
        using var end = new Timer(_ => obstacle.Delete(), null, 250, Timeout.Infinite);
        var address = ServerAddress.ReadOrCreate(_folder);
        Assert.Equal(address, ServerAddress.Read(_folder));

        // And where nothing has changed, nothing is written.
        obstacle.Create();
        Assert.Equal(address, ServerAddress.ReadOrCreate(_folder));
    }

    [Fact]
    public void AServerThatClientsWaitForKeepsItsPort()
    {
        var address = ServerAddress.ReadOrCreate(_folder);
        using var other = new TcpListener(IPAddress.Loopback, address.Port);
        other.Start();
        Assert.Throws<IOException>(() => ServerAddress.ReadOrCreate(_folder, keepsPort: true));
        Assert.Equal(address, ServerAddress.Read(_folder));

        var next = ServerAddress.ReadOrCreate(_folder);
        Assert.Equal((true, address.ApiKey), (next.Port != address.Port, next.ApiKey));
    }
}
