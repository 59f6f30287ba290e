using System;
using System.IO;
using SkiaSharp;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

public sealed class ScreenShotTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("orvex-shots-");

    public void Dispose() => _folder.Delete(recursive: true);

    [Theory]
    [InlineData("station.png", SKEncodedImageFormat.Png)]
    [InlineData("station.JPG", SKEncodedImageFormat.Jpeg)]
    [InlineData("station.webp", SKEncodedImageFormat.Webp)]
    [InlineData("station.gif", null)]
    [InlineData("station", null)]
    public void The_ending_says_how_a_picture_is_written(string name, SKEncodedImageFormat? format)
    {
        var path = Path.Combine(_folder.FullName, name);
        using var picture = new SKBitmap(8, 4);
        Assert.Equal(format is not null, ScreenShot.CanWrite(path));
        if (format is null)
        {
            Assert.Contains(".webp", Assert.Throws<NotSupportedException>(() => ScreenShot.Save(picture, path)).Message, StringComparison.Ordinal);
            Assert.Empty(_folder.GetFiles());
            return;
        }

        ScreenShot.Save(picture, path);
        using var written = SKCodec.Create(path);
        Assert.Equal((format, 8, 4), (written.EncodedFormat, written.Info.Width, written.Info.Height));
    }
}
