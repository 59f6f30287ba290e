/*
 * Asks of content/server/messages.xml, which lies beside the source folder, whether its buttons,
 * pictures and rules lead to something. What there is gets gathered elsewhere: places from the
 * link files, pictures from content/messages, names for rules from the client's source text and
 * from DeviceInfo. Without messages.xml nothing is checked.
 */
using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A message without its picture, or whose rule can't be read or asks for what the game doesn't know, reaches nobody; one whose link leads nowhere disappoints everybody.</summary>
internal sealed partial class MessageCheck : IContentCheck
{
    private const string Link = "drevan://";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string file = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "messages.xml"));
        if (!File.Exists(file))
            return;

        var messages = ContentException.LoadXml(file, report);
        var links = Directory.EnumerateFiles(content.SourceFolder, "*.links.xml", SearchOption.AllDirectories)
            .SelectMany(links => ContentException.LoadXml(links, report).Descendants().Attributes("uriPath")).Select(static link => PlaceOf(link.Value))
                .Order(StringComparer.Ordinal).Distinct().ToList();
        foreach (var to in messages.Descendants("button").Attributes("to").Where(to => to.Value.StartsWith(Link, StringComparison.Ordinal) && !links.Contains(PlaceOf(to.Value))))
            report(ContentFault.At(file, to, ContentError.MissingReference, $"\"{to.Value}\" leads nowhere. There are {string.Join(", ", links)}."));

        // The game fetches these pictures, so nothing else looks for them.
        string posters = Path.Combine(content.SourceFolder, "..", "content", "messages");
        // A picture attribute names its file outright. A message of the kind "screen" gets its
        // names from the texts instead, under "picture_" and its id, and each different text of
        // that line wants a file of its own: "gift" asks for gift_interstitial.poster.
        var pictures = messages.Descendants("message").Attributes("picture").Select(static picture => (Place: picture, Name: picture.Value))
            .Concat(from screen in messages.Descendants("message")
                    where (string?)screen.Attribute("kind") == "screen"
                    from text in content.Texts.Lines
                    where text.Category == "interstitial_images" && text.Line.Key == "picture_" + (string?)screen.Attribute("id")
                    from name in text.Line.Texts.Distinct()
                    select (Place: screen.Attribute("id")!, Name: name + "_interstitial"));
        foreach (var (place, name) in pictures.Where(picture => !File.Exists(Path.Combine(posters, picture.Name + ".poster"))))
            report(ContentFault.At(file, place, ContentError.MissingReference, $"There is no picture {name}.poster in content/messages."));

        // The properties of DeviceInfo count by their C# names, so renaming one there makes a rule
        // that uses it fail here.
        string[] player = NamesIn(content, OfPlayer()), device = [.. NamesIn(content, OfDevice()), .. typeof(DeviceInfo).GetProperties().Select(static property => property.Name)];
        foreach (var rule in messages.Descendants("message").Attributes("for"))
        {
            // The pattern allows any number of brackets around a term but can't pair them, so they
            // are counted apart. In the message's example the first term ends with AND, the second
            // with the end of the text. A name without a comparison passes; an empty rule has no
            // term and fails.
            if (!Rule().IsMatch(rule.Value) || rule.Value.Count(static sign => sign == '(') != rule.Value.Count(static sign => sign == ')'))
                report(ContentFault.At(file, rule, ContentError.WrongValue, $"The rule \"{rule.Value}\" can't be read. One looks like this: User:level >= 6 AND User:alliance = TRUE."));
            // Runs for a rule that failed above, too, so one rule may get both kinds of fault.
            // Case matters in the names.
            foreach (Match name in Name().Matches(rule.Value))
            {
                string[] known = name.Groups["of"].Value == "User" ? player : device;
                if (!known.Contains(name.Groups["name"].Value))
                    report(ContentFault.At(file, rule, ContentError.MissingReference, $"Nobody answers for {name.Value}. There are {string.Join(", ", known.Order(StringComparer.Ordinal))}."));
            }
        }
    }

    /// <summary>The link's place alone: what is handed over to it is cut off.</summary>
    private static string PlaceOf(string link) => link.Split('?')[0];

    /// <summary>
    /// Searches source text, so a provider's names are found only if they are written just as the
    /// pattern has it, with the name in its first group.
    /// </summary>
    private static string[] NamesIn(CheckedContent content, Regex names) => [.. content.ClientCode.Where(static code => code.Text.Contains(": IAttributesProvider", StringComparison.Ordinal))
        .SelectMany(code => names.Matches(code.Text)).Select(static name => name.Groups[1].Value).Distinct()];

    [GeneratedRegex("""\["(\w+)"\] = static""")]
    private static partial Regex OfPlayer();

    /// <summary>
    /// Finds "model" in [Prefix + "model"]; the prefix itself is not part of the name.
    /// </summary>
    [GeneratedRegex("""\[Prefix \+ "(\w+)"\]""")]
    private static partial Regex OfDevice();

    [GeneratedRegex(@"\b(?<of>User|Device):(?<name>[\w.\-]+)")]
    private static partial Regex Name();

    /// <summary>In short what src/Client/Sdk/RuleEngine/RuleEnginePredicate.g4 says.</summary>
    [GeneratedRegex("""
        ^(\s*\(*\s*(User|Device):[\w.\-]+\s*((>=|<=|!=|=|>|<)\s*(-?\d+(\.\d+)?|"[^"]*"|TRUE|FALSE|true|false)|IN\s*\["[^"]+"(\s*,\s*"[^"]+")*\])?\s*\)*\s*(\b(AND|OR)\b(?=.)|$))+$
        """)]
    private static partial Regex Rule();
}
