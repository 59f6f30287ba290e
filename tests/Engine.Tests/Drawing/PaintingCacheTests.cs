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
        PaintingCache.Write(_folder, "sky", painted, leftFree: 0);
        Assert.NotNull(PaintingCache.Find("sky", 4, 2));

        var file = Path.Combine(_folder, "sky");
        var content = File.ReadAllBytes(file);
        content[5]++;
        File.WriteAllBytes(file, content);
        Assert.Null(PaintingCache.Find("sky", 4, 2));
    }

    [Fact]
    public void A_painting_never_takes_the_last_room_and_no_half_of_it_stays()
    {
        PaintingCache.Write(_folder, "sky", new byte[32], leftFree: long.MaxValue / 2);
        Assert.Empty(Directory.GetFiles(_folder));

        // A folder in its place refuses the file when it is whole.
        Directory.CreateDirectory(Path.Combine(_folder, "sky", "in the way"));
        PaintingCache.Write(_folder, "sky", new byte[32], leftFree: 0);
        Assert.Empty(Directory.GetFiles(_folder));
    }
}
