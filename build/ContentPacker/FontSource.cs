using System.Collections.Generic;
using System.IO;
using System.Linq;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Text;

namespace Orvex.ContentPacker;

/// <summary>The typefaces that content/fonts.xml names, out of the installed packages.</summary>
public sealed class FontSource
{
    private readonly string _list;
    private readonly string _packages;

    public FontSource(string contentFolder)
    {
        _list = Path.Combine(contentFolder, "fonts.xml");
        _packages = Path.Combine(contentFolder, "node_modules", "@expo-google-fonts");
        Catalog = ContentException.Reading(_list, path =>
        {
            using var xml = File.OpenRead(path);
            return FontCatalog.Read(xml);
        });
    }

    public FontCatalog Catalog { get; }

    /// <summary>Where a file of the catalog lies.</summary>
    public string PathOf(string file)
    {
        string path = Path.Combine(_packages, file);
        return File.Exists(path) ? path : throw new ContentException(
            new ContentFault(_list, 1, 1, ContentError.MissingReference, $"No installed font package has '{file}'."));
    }

    /// <summary>Copies the used files and their list, from which the game opens its fonts, and answers their licences.</summary>
    public IEnumerable<License> Pack(OutputFolder output)
    {
        foreach (string file in Catalog.Files)
            output.Copy("fonts/" + file, PathOf(file));
        output.Copy("fonts/fonts.xml", _list);
        return Catalog.Files.Select(file => file.Split('/')[0]).Distinct()
            .Select(package => new License(package, File.ReadAllText(Path.Combine(_packages, package, "LICENSE_FONT"))));
    }
}
