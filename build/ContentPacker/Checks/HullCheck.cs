using System;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The parts of hulls must be readable; the game would show no ship.</summary>
internal sealed class HullCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var value in content.Values)
        {
            if ((value.Owner is Hull hull ? hull.FindFault() : (value.Owner as GrowingHull.Growth)?.FindFault()) is { } fault)
                report(ContentFault.At(value.File.Path, value.Place, ContentError.WrongValue, fault));
        }
    }
}
