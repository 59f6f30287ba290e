/*
 * Sends one request twice through a client that may not reach the network, then looks at what the
 * client did to its body. Bodies of at least 100 are packed with GZip into RawBody, and shorter
 * ones stay as they were.
 */
using System.IO;
using System.IO.Compression;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Tests.Core;
using Vantro.Networking.Core;
using Xunit;

namespace Orvex.Client.Tests.Net;

public class CompressionTests : EngineTest
{
    [Theory]
    [InlineData(5000, true)]
    [InlineData(99, false)]
    public void Long_bodies_are_compressed_once(int length, bool isCompressed)
    {
        HttpClientConfig config = HttpClientConfig.Default;
        config.CompressionConfig = new HttpClientCompressionConfig { IsEnabled = true, MinBodySizeForCompression = 100 };
        using var client = new VantroHttpClient(config, null, null) { AllowRequests = false };
        string body = new('x', length);
        var request = new PostRequest("http://nowhere", "traces", null, SyncLevel.None) { Body = body, ShouldCompress = true };
        // The second attempt stands for a retry. A body packed twice would not read as text after
        // the single unpacking below.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            bool isDone = false;
            client.ExecuteRequest(request, response => isDone = response.Error.Is(HTTPClientError.HTTPClientErrorCode.HTTPNotAllowed), false);
            // The callback needs both steps: waiting for background jobs, then a tick of the
            // client.
            while (!isDone)
            {
                Jobs.Await();
                client.TickController();
            }
        }

        Assert.Equal(isCompressed, request.Headers.ContainsKey("Content-Encoding"));
        // Once packed, the text body is dropped and RawBody holds the content.
        Assert.Equal(isCompressed ? null : body, request.Body);
        if (isCompressed)
            Assert.Equal(body, new StreamReader(new GZipStream(new MemoryStream(request.RawBody!), CompressionMode.Decompress)).ReadToEnd());
    }
}
