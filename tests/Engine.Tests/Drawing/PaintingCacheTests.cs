using System;
using System.IO;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

[Collection("engine")]
public sealed class PaintingCacheTests : IDisposable
{
    private readonly string _folder;

    public PaintingCacheTests()
    {
        AppInfo.CacheFolder = Directory.CreateTempSubdirectory("paintings").FullName;
        _folder = Path.Combine(AppInfo.CacheFolder, "paintings");
    }

    public void Dispose() => Directory.Delete(AppInfo.CacheFolder, recursive: true);

    [Fact]
    public void A_damaged_painting_is_not_shown()
    {
        var painted = new byte[4 * 2 * 4];
        PaintingCache.Write(_folder, "sky", painted);
        Assert.NotNull(PaintingCache.Find("sky", 4, 2));

        var file = Path.Combine(_folder, "sky");
        var content = File.ReadAllBytes(file);
        content[5]++;
        File.WriteAllBytes(file, content);
        Assert.Null(PaintingCache.Find("sky", 4, 2));
    }
}
