/*
 * Copies the shipped content into a folder and widens the galaxy map there. Write adds shifted
 * copies of the map's elements and a lane from each copy to the one before; Move shifts the ids
 * and places of one element, with Add doing the sums.
 */
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer;

namespace Orvex.Benchmarks.Goals;

/// <summary>The server's content with a galaxy of several thousand stars: copies of the one that ships, each joined to the one before.</summary>
static class WideGalaxy
{
    const long IdsOfACopy = 10_000;
    const long BodiesInASystem = 100;
    const int Width = 5_400;

    /// <returns>The folder.</returns>
    public static string Write(string folder, int copies)
    {
        foreach (string file in Directory.EnumerateFiles(LocalServerOptions.ShippedContent, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(LocalServerOptions.ShippedContent, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        string map = Path.Combine(folder, "server", "galaxy.xml");
        var galaxy = XDocument.Load(map);
        // A list taken now, so that copies added below aren't copied again.
        var shipped = galaxy.Root!.Elements().ToList();
        // The other stars are defended by what another table plans for them.
        var copied = shipped.Where(element => element.Element("WaveDefenseCentralEntity") == null).ToList();
        // The first element must have an id: the new lanes join its copies.
        long first = (long)shipped[0].Attribute("id")!;
        // What ships counts as copy 0, so three copies add two.
        for (int i = 1; i < copies; i++)
        {
            galaxy.Root.Add(copied.Select(element => Move(element, i)));
            galaxy.Root.Add(new XElement("lane", new XAttribute("from", first + (i - 1) * IdsOfACopy), new XAttribute("to", first + i * IdsOfACopy), new XAttribute("distance", 20)));
        }

        galaxy.Save(map);
        return folder;
    }

    static XElement Move(XElement element, int copy)
    {
        var moved = new XElement(element);
        foreach (string name in (string[])["id", "from", "to"])
            Add(moved, name, copy * IdsOfACopy);
        // Four copies to a row: copy 5 moves by 5400 in x and, as 5 / 4 is 1, by 5400 in y.
        Add(moved, "x", copy % 4 * Width);
        Add(moved, "y", copy / 4 * Width);
        foreach (var body in moved.Elements())
        {
            // Copy 2 adds 2,000,000 here and 20,000 to the parent's id, so the two keep their
            // ratio of a hundred.
            Add(body, "id", copy * IdsOfACopy * BodiesInASystem);
            // Copies lie in no territory.
            body.Attribute("territory_owner_exclusive")?.Remove();
        }

        return moved;
    }

    /// <summary>
    /// An element without the attribute stays as it is, so Move can treat all kinds alike.
    /// </summary>
    static void Add(XElement element, string attribute, long more)
    {
        if (element.Attribute(attribute) is { } value)
            value.Value = ((long)value + more).ToString(CultureInfo.InvariantCulture);
    }
}
