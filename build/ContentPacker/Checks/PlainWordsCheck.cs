using System;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;
using Vantro.Engine.Ui;

namespace Orvex.ContentPacker.Checks;

/// <summary>Words that stand in a screen itself, where no translation reaches them. The workshop's scenes may have them.</summary>
internal sealed partial class PlainWordsCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var value in content.Values.Where(value => value.File.Id.StartsWith("screens/", StringComparison.Ordinal) && value.Owner is Label && value.Field.Name == "text"))
        {
            if (Word().IsMatch(value.Text))
                report(ContentFault.At(value.File.Path, value.Place, ContentError.BrokenRule,
                    $"Players of every language read \"{value.Text}\". Put it into content/texts and write text=\"@CATEGORY/KEY\"."));
        }
    }

    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word();
}
