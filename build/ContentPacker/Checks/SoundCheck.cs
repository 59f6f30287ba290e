using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Notes of authored sounds must be readable, or the game would play nothing, and those of music must go together.</summary>
internal sealed class SoundCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var patches = content.Values.Where(static value => value.Owner is SoundPatch).DistinctBy(static value => value.Owner).ToList();
        var owners = patches.Select(static value => (SoundPatch)value.Owner)
            .SelectMany(static patch => patch.Tones.Cast<object>().Concat(patch.Parts).Select(voice => (voice, patch))).ToDictionary(static pair => pair.voice, static pair => pair.patch);

        bool isReadable = true;
        foreach (var value in content.Values)
        {
            if (value.Field.Name == nameof(SoundTone.Notes) && value.Owner is SoundTone or SoundPart && Alone(value.Owner, owners.GetValueOrDefault(value.Owner)).FindFault() is { } fault)
            {
                isReadable = false;
                report(ContentFault.At(value.File.Path, value.Place, ContentError.WrongValue, fault));
            }
        }

        if (!isReadable)
            return;
        foreach (var value in patches)
        {
            foreach (string fault in Counterpoint.FindFaults((SoundPatch)value.Owner))
                report(ContentFault.At(value.File.Path, value.Place, ContentError.WrongValue, fault));
        }
    }

    /// <summary>The voice without the others of its sound, so that a fault is told where it stands.</summary>
    private static SoundPatch Alone(object voice, SoundPatch? patch) => new()
    {
        Book = patch?.Book, Phrases = patch?.Phrases ?? [], Instruments = patch?.Instruments ?? [], Tempo = patch?.Tempo ?? 0,
        Tones = voice is SoundTone tone ? [tone] : [], Parts = voice is SoundPart part ? [part] : [],
    };
}
