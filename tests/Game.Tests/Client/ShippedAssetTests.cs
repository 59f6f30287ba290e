using System;
using System.Buffers.Binary;
using System.IO;
using Vantro.Client.AssetBundles;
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
        var thumbnail = Hub.AssetBundles.AssetLookup.FindDefinition<ShipThumbnailDefinition>(101)!.Resource;
        Assert.Equal(width, ((Texture)Load(thumbnail)).Width);

        // What ships with the game isn't fetched.
        Assert.Equal(["master_index", "pictures." + variant], NewRequests());
        Assert.Empty(ClientLog);
    }

    [Fact]
    public void WhatIsDamagedInThePackageComesFromTheServer()
    {
        var package = AppInfo.PackageFolder;
        var settings = Path.Combine("content", "Pre-Bundles", "settings.bundle");
        AppInfo.PackageFolder = Path.Combine(DataFolder, "package");
        try
        {
            foreach (var file in Directory.GetFiles(Path.Combine(package, "content"), "*.bundle", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(AppInfo.PackageFolder, Path.GetRelativePath(package, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }

            var bytes = File.ReadAllBytes(Path.Combine(AppInfo.PackageFolder, settings));
            bytes[^1] ^= 1;
            File.WriteAllBytes(Path.Combine(AppInfo.PackageFolder, settings), bytes);

            Enter();
            var asset = Bundles.AssetBundleMasterIndexObject!.FindBundleIndex("settings", AssetBundleVariants.None)!.Assets[0];
            var load = Bundles.LoadAssetAsync(asset.HashedGuid, "", ResourceLoadPriority.Default, null, null, false)!;
            StepUntil(load.IsDone, "the settings");
            Assert.False(load.HasError);
            Assert.Equal(["master_index", "settings"], NewRequests());
            Assert.Empty(ClientLog);
        }
        finally
        {
            AppInfo.PackageFolder = package;
        }
    }

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        base.Dispose();
    }
}
