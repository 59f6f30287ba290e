using System;
using System.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What a badge counts decides its colour. One that is given a colour as well would keep it only until the first number comes.</summary>
internal sealed class BadgeCheck : IContentCheck
{
    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var (path, badge) in content.Tree.Authored.SelectMany(static file => file.Root.Descendants("CountBadge").Select(badge => (file.Path, badge))))
        {
            if (badge.Attribute("counts") != null && badge.Attribute("color") is { } color)
                report(ContentFault.At(path, color, ContentError.BrokenRule, "What the badge counts decides its colour (PipTypeExtensions.Waits). Only one whose owner sets the number has a color."));
        }
    }
}
