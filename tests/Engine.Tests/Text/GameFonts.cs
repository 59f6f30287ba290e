/*
 * Loads typefaces and icons from the content folder of the source tree and holds them until
 * Dispose, for tests that share one fixture. Icons make a round trip: packed into memory, then
 * read back.
 */
using System;
using System.IO;
using Orvex.ContentPacker;
using SkiaSharp;
using Vantro.Engine.Desktop.Text;

namespace Orvex.Engine.Tests.Text;

/// <summary>The game's own typefaces and icons, straight from the installed packages.</summary>
public sealed class GameFonts : IDisposable
{
    public GameFonts()
    {
        var source = new FontSource(ContentFolder);
        Fonts = new FontSet(source.Catalog, file => SKData.Create(source.PathOf(file)));
        using var packed = new MemoryStream();
        new IconSource(ContentFolder).Pack(static fault => throw new InvalidDataException(fault.Message)).Save(packed);
        // Saving leaves the position at the end, where Read would find nothing.
        packed.Position = 0;
        Icons = IconSet.Read(packed);
    }

    public FontSet Fonts { get; }

    public IconSet Icons { get; }

    public static string ContentFolder => Path.Combine(Root, "content");

    public static string Root
    {
        get
        {
            string? folder = AppContext.BaseDirectory;
            // BaseDirectory ends in a separator, so the first step up may only drop that.
            while (!File.Exists(Path.Combine(folder, "Orvex.slnx")))
                folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests run outside of the source tree.");
            return folder;
        }
    }

    public void Dispose()
    {
        Fonts.Dispose();
        Icons.Dispose();
    }
}
