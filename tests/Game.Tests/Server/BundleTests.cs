using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Assets;
using Orvex.LocalServer.Http;
using Vantro.Engine.Content;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class BundleTests : ServerBench
{
    [Fact]
    public async Task Every_bundle_of_the_index_is_served_as_it_was_packed()
    {
        var master = AssetBundle.Open(new MemoryStream(await Http.GetByteArrayAsync(AddressOf("master_index"))));
        var index = BundleIndex.Read(master.Read(master.Find("master_index")!));
        Assert.Contains(index.Bundles, bundle => bundle.Name == "configs/assetlookup");

        foreach (var bundle in index.Bundles.Skip(1))
        {
            byte[] file = await Http.GetByteArrayAsync(AddressOf(bundle.FullName));
            Assert.Equal(bundle.FileSize, file.Length);
            Assert.Equal(bundle.Assets.Select(asset => asset.Name), AssetBundle.Open(new MemoryStream(file)).Assets.Select(asset => asset.Name));
        }

        Assert.Equal(HttpStatusCode.NotFound, (await Http.GetAsync(AddressOf("nowhere"))).StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, (await Http.GetAsync(AddressOf("..%2F..%2Flicenses.txt"))).StatusCode);

        // Such a way never gets past the web server. The handler refuses it as well.
        var call = new Call(null!, default, new Dictionary<string, string> { ["version"] = "1.0.0", ["bundle"] = "../../licenses.txt" });
        Assert.Same(Reply.NotFound, new GetBundle(new LocalServerOptions { DataFolder = DataFolder }).Answer(call));
    }

    private string AddressOf(string bundle) => $"{Host.Address.Url}/bundles/1.0.0/Android/{bundle}";
}
