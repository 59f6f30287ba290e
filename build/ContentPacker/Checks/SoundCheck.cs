using System;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Notes of authored sounds must be readable; the game would play nothing.</summary>
internal sealed class SoundCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var value in content.Values)
        {
            if (value.Owner is SoundTone tone && value.Field.Name == nameof(SoundTone.Notes) && tone.FindFault() is { } fault)
                report(ContentFault.At(value.File.Path, value.Place, ContentError.WrongValue, fault));
        }
    }
}
