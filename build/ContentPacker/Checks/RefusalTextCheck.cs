using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The server's <c>*Refused</c> classes hold the reasons that players read. One without a text would tell them only that the game has to catch up.</summary>
internal sealed partial class RefusalTextCheck : IContentCheck
{
    private const string Shared = "shared_common";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (string file in FilesIn(content.SourceFolder).Order(StringComparer.Ordinal))
        {
            string code = File.ReadAllText(file), category = Category().Match(code).Groups[1].Value;
            foreach (Match reason in Reason().Matches(code))
            {
                string number = reason.Groups[1].Value, key = $"{category}_error_{number}";
                if (!content.Texts.Contains(Shared, key) && !ReadByItself("error") && !ReadByItself("refused"))
                    report(new ContentFault(file, code.AsSpan(0, reason.Index).Count('\n') + 1, 1, ContentError.UnknownText, $"Players can't read why: there is no text '{Shared}/{key}'."));

                // Only where the feature's own code looks it up there.
                bool ReadByItself(string kind) =>
                    content.Texts.Contains(category, $"{category}_{kind}_{number}")
                    && content.ClientCode.Any(source => source.Text.Contains($"\"{category}_{kind}_{{", StringComparison.Ordinal));
            }
        }
    }

    public static IEnumerable<string> FilesIn(string sourceFolder) =>
        Path.Combine(sourceFolder, "LocalServer") is var server && Directory.Exists(server) ? Directory.EnumerateFiles(server, "*Refused.cs", SearchOption.AllDirectories) : [];

    [GeneratedRegex("""const string Category = "(\w+)";""")]
    private static partial Regex Category();

    /// <summary>As in <c>=> new(7, Category, "There is nothing to collect.")</c>. What the client acts on by itself is a <c>Refusal.ForClient</c>.</summary>
    [GeneratedRegex(@"=> new\((\d+), Category,")]
    private static partial Regex Reason();
}
