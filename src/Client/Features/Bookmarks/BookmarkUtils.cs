using System;
using System.Linq;
using System.Text.RegularExpressions;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Places travel through the chat as plain text: "[Home S:12 X:-3.5 Y:40]". This writes them, finds them, and makes links of them.</summary>
public static partial class BookmarkUtils
{
    /// <summary>What a pressed link is called.</summary>
    public const string BookmarkLinkId = "BM";

    const int ShortestLink = 5;

    // Both have no width.
    const char Isolate = '\u2068';
    const char EndOfIsolate = '\u2069';

    public static string ConvertLocationToMarkupText(Location? location, string? locationName)
    {
        if (location == null)
        {
            Debug.LogErrorFormat("Attempted to Convert a null location to coordinate sharing markup text for location name {0}", locationName!);
            return "";
        }

        var parts = location.NodeDepth == NodeDepth.Galaxy ? "system" : "system_location";
        var name = string.IsNullOrEmpty(locationName) ? "" : "_name";
        var poi = location.NodeDepth != NodeDepth.Galaxy && location.PoiId != 0 ? "_poi" : "";
        return LocaleUtilities.Localize(new LocaleTextContext($"coordinate_share_{parts}{name}{poi}_markup", "navigation",
            [location.Address.System, Plain(location.SystemPosition.X), Plain(location.SystemPosition.Z), FitName(locationName ?? ""), location.PoiId]), true, true);
    }

    /// <summary>Finds the first link of a text.</summary>
    public static bool GetBookmarkInfoFromString(string? message, ref BookmarkLinkInfo info)
    {
        info = default;
        if (message == null || message.Length < ShortestLink || LinkPattern().Match(message) is not { Success: true } link)
            return false;

        info = new BookmarkLinkInfo
        {
            IsTerritory = link.Groups["territory"].Success,
            TerritoryId = Part("territory"),
            Name = Part("name"),
            SystemId = Part("system"),
            XCoord = Part("x"),
            YCoord = Part("y"),
            PoiId = Part("poi"),
            RawText = link.Value
        };
        return true;

        string? Part(string name) => link.Groups[name] is { Success: true } part ? part.Value : null;
    }

    /// <summary>Puts a link with a readable name in the place of the raw one.</summary>
    public static void BeautifyBookmarkMessage(BookmarkMessage? bookmarkMessage, string? rawBookmarkText)
    {
        if (bookmarkMessage == null || string.IsNullOrEmpty(rawBookmarkText))
        {
            Debug.LogErrorFormat("{0}::BeautifyBookmarkMessage - Bookmark message is null", nameof(BookmarkUtils));
            return;
        }

        if (bookmarkMessage.SectionLinkData is { } section && section.SectionId != SectionID.TerritoryCapture_Embassy)
        {
            Debug.LogErrorFormat("{0}::BeautifyBookmarkMessage - Unsupported section id specified: {1}", nameof(BookmarkUtils), section.SectionId);
            return;
        }

        // Joined again behind the link: what somebody wrote can't become markup by what stands before it.
        var link = $"<link=\"{BookmarkLinkId}\">{LocaleUtilities.Localize(LinkWords(bookmarkMessage, rawBookmarkText), true, false)}</link>";

        // The name is in the reader's language, whatever the line is written in: it mustn't turn the words around it.
        if (Fonts.ReadsFromRight)
            link = $"{Isolate}{link}{EndOfIsolate}";
        bookmarkMessage.BeautifiedText = string.Join(link, bookmarkMessage.RawText.Split(rawBookmarkText).Select(PlainText.Of));
    }

    static LocaleTextContext LinkWords(BookmarkMessage message, string raw)
    {
        if (message.SectionLinkData is { } section)
        {
            return TerritoryCaptureManager.Instance.TryGetTerritory(section.SectionParam, out _)
                ? Words("chat_territory_embassy_link_beautified", Title(section.SectionParam))
                : Words("chat_territory_embassy_link_raw_beautified", PlainText.Of(raw));
        }

        var place = message.Location!;
        var name = string.IsNullOrEmpty(message.Name) ? Title(place.Address.System) : PlainText.OfName(message.Name);
        return place.NodeDepth == NodeDepth.SolarSystem
            ? Words("chat_coordinates_system_location_beautified", name, LocaleUtilities.LocalizeNumber(place.SystemPosition.X, 0), LocaleUtilities.LocalizeNumber(place.SystemPosition.Z, 0))
            : Words("chat_coordinates_system_beautified", name);
    }

    static LocaleTextContext Words(string identifier, params object[] parameters) => new(identifier, "chat", parameters);

    static string Title(long id) => LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [id] }, false, false);

    /// <summary>What lies in a line with the star misses it by the error of a float, and would be written with an exponent, which no link has.</summary>
    static float Plain(float coordinate) => Math.Abs(coordinate) < 0.001f ? 0 : coordinate;

    /// <summary>Players may call themselves "Bob ;]", which would end the link too early.</summary>
    static string FitName(string name) => FittingName().IsMatch(name) ? name : name.Replace('[', '(').Replace(']', ')').Replace(':', '.');

    [GeneratedRegex(@"^(?![sStT]:)(?:[^\[\]]|\[[^\[\]]*\])*$")]
    private static partial Regex FittingName();

    /// <summary>A name may have brackets in pairs. A bracket within an open one begins no link.</summary>
    [GeneratedRegex("""
        (?<! \[ [^\]]* ) \[ (?:
          [tT]: (?<territory> -?[0-9]+ )
          | (?: (?![sStT]:) (?<name> (?: [^\[\]] | \[ [^\[\]]* \] )+? ) [ ] )?
            [sS]: (?<system> -?[0-9]+ )
            (?: [ ][xX]: (?<x> -?[0-9]+ (?: \.[0-9]* )? ) [ ][yY]: (?<y> -?[0-9]+ (?: \.[0-9]* )? ) (?: [ ][pP]: (?<poi> [0-9]* ) )? )?
        ) \]
        """, RegexOptions.IgnorePatternWhitespace | RegexOptions.CultureInvariant)]
    private static partial Regex LinkPattern();
}
