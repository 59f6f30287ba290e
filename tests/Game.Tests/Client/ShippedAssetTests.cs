using System;
using System.Buffers.Binary;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class ShippedAssetTests : AssetBench
{
    private const int WidthInPng = 16;

    [Theory]
    [InlineData("hd", 320)]
    [InlineData("md", 160)]
    [InlineData("ld", 80)]
    public void AShipIsShownByItsArtIdInTheQualityOfTheDevice(string variant, int width)
    {
        AssetLibrary.PictureReader = png => new Texture(BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(WidthInPng)), 1);
        Enter(variant);
        var thumbnail = Hub.AssetBundles.AssetLookup.FindDefinition<ShipThumbnailDefinition>(101).Resource;
        Assert.Equal(width, ((Texture)Load(thumbnail)).Width);

        // What ships with the game isn't fetched.
        Assert.Equal(["master_index", "pictures." + variant], NewRequests());
        Assert.Empty(ClientLog);
    }

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        base.Dispose();
    }
}
