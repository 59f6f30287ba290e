using System.Net;
using System.Net.Sockets;

namespace Orvex.Engine.Tests;

/// <summary>An HTTP server that a test answers itself.</summary>
internal static class TestServer
{
    public static HttpListener Start(out string address)
    {
        while (true)
        {
            // No system gives these ports to outgoing connections. A server that runs already has one of them at worst.
            address = $"http://127.0.0.1:{System.Random.Shared.Next(20000, 32768)}/";
            var server = new HttpListener { Prefixes = { address } };
            try
            {
                server.Start();
                return server;
            }
            catch (System.Exception e) when (e is HttpListenerException or SocketException)
            {
            }
        }
    }
}
