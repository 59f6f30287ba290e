using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>
/// The large pictures of things, and the table by which the game finds them. Both follow from the list of their small ones, so that nobody lists a
/// thing twice: "component/icon_5" is also painted larger, for the key "component/item_5".
/// </summary>
internal sealed class ThingSource
{
    public const string Pictures = "resources/Inventory/Pictures";
    public const string Table = "settings/lookups/Things";

    /// <summary>How much larger they are than the small ones.</summary>
    public const int Scale = 2;

    private const string Folder = "pictures/things/";

    /// <summary>How the keys of small pictures begin that don't say "KIND/icon_".</summary>
    private static readonly (string Small, string Large)[] s_otherKeys =
    [
        ("chests/lootchest_", "chest/item_"), ("forbiddentech/token_", "forbiddentech/item_"), ("cosmetic/type_", "cosmetic/item_"), ("cosmetic/greeting_", "cosmetic/greeting_"),
        ("mission_access", "missionaccess/item_0"), ("unlockPath", "connectionunlock/item_0"),
    ];

    private readonly List<(string Key, string Picture)> _rows = [];

    public ThingSource(AuthoredFile pictures)
    {
        foreach (var entry in pictures.Root.Descendants("Entry"))
        {
            string drawing = (string?)entry.Attribute("originalSprite") ?? "";
            if (!drawing.StartsWith(Pictures + '/', StringComparison.Ordinal) || KeyOf((string?)entry.Attribute("identifier") ?? "") is not { } key)
                continue;
            string large = Folder + drawing[(Pictures.Length + 1)..];
            LargePictures[large] = drawing;
            _rows.Add((key, large));
        }
    }

    /// <summary>The drawing that each is painted from, by its id.</summary>
    public Dictionary<string, string> LargePictures { get; } = [];

    /// <param name="written">The rows that somebody wrote. They come first.</param>
    public byte[] MakeTable(XElement written) => Encoding.UTF8.GetBytes(new XElement(written.Name, written.Elements(), _rows.Select(static row =>
        new XElement("InventoryItemDefinition", new XAttribute("stringKey", row.Key), new XAttribute("resource", row.Picture)))).ToString());

    private static string? KeyOf(string identifier)
    {
        if (identifier.Contains("/icon_", StringComparison.Ordinal))
            return identifier.Replace("/icon_", "/item_", StringComparison.Ordinal);
        var (small, large) = Array.Find(s_otherKeys, other => identifier.StartsWith(other.Small, StringComparison.Ordinal));
        return small == null ? null : large + identifier[small.Length..];
    }
}
