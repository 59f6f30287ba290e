using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Engine;

/// <summary>Reads the notes of a sound.</summary>
internal sealed class Score
{
    /// <summary>Beats between two steps of a figure.</summary>
    private const float PatternStep = 0.5f;

    private readonly List<PlayedNote> notes = [];
    private readonly Dictionary<string, string> phrases;

    private Score(SoundPatch patch)
    {
        phrases = (patch.Book?.Phrases ?? []).Concat(patch.Phrases).GroupBy(static p => p.Name).ToDictionary(static g => g.Key, static g => g.Last().Notes);
    }

    /// <summary>In the order in which they begin.</summary>
    /// <exception cref="FormatException">Something can't be read; the message tells what.</exception>
    public static PlayedNote[] Read(SoundPatch patch)
    {
        var score = new Score(patch);
        foreach (var tone in patch.Tones)
        {
            score.Play(tone, SoundRole.Colour, new SoundPart { Notes = tone.Notes }, patch.Tempo > 0 ? 60 / patch.Tempo : tone.Beat);
        }

        foreach (var part in patch.Parts)
        {
            var instrument = Array.Find(patch.Instruments, i => i.Name == part.Instrument) ?? Array.Find(patch.Book?.Instruments ?? [], i => i.Name == part.Instrument)
                ?? throw new FormatException($"There is no instrument '{part.Instrument}'.");
            score.Play(instrument, part.IsColour ? SoundRole.Colour : instrument.Role, part, patch.Tempo > 0 ? 60 / patch.Tempo : instrument.Beat);
        }

        // A stable order, so that a piece is the same each time.
        return score.notes.OrderBy(static n => n.Start).ToArray();
    }

    private void Play(SoundTone tone, SoundRole role, SoundPart part, float beat)
    {
        if (part.Notes.Length == 0)
        {
            notes.Add(new(tone, role, tone.Start, 0, tone.Pitch, part.Volume));
            return;
        }

        var pattern = part.Pattern.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var (time, struck, dice) = (tone.Start, 0, new Dice(notes.Count));
        Run(part.Notes, 1);

        void Run(string text, float shift)
        {
            foreach (var word in text.Split([' ', '|', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries))
            {
                if (word[0] == '@')
                {
                    var sign = word.IndexOfAny(['+', '-']);
                    var name = sign < 0 ? word[1..] : word[1..sign];
                    Run(phrases.GetValueOrDefault(name) ?? throw new FormatException($"There is no phrase '{name}'."), sign < 0 ? shift : shift * HalfTones(Number(word, sign)));
                    continue;
                }

                var colon = word.IndexOf(':');
                var beats = colon < 0 ? 1 : Number(word, colon + 1);
                var sound = colon < 0 ? word : word[..colon];
                if (sound != "-")
                {
                    Strike(sound.Split('+').Select(name => Notes.TryRead(name, out var pitch) ? pitch * shift : throw new FormatException($"'{name}' is no note.")).ToArray(), beats);
                }

                time += beats * beat;
            }
        }

        void Strike(float[] chord, float beats)
        {
            if (pattern.Length == 0)
            {
                Add(chord, time, beats * beat);
                return;
            }

            var steps = (int)MathF.Ceiling(beats / PatternStep - 0.01f);
            for (var i = 0; i < steps; i++)
            {
                if (StepAt(i) is "-" or ".")
                {
                    continue;
                }

                var held = 1;
                while (i + held < steps && StepAt(i + held) == ".")
                {
                    held++;
                }

                Add(StepAt(i).Split('+').Select(s => Voice(chord, s)), time + i * PatternStep * beat, Math.Min(held * PatternStep, beats - i * PatternStep) * beat);
            }
        }

        // A figure begins anew when it is over, unless it ends in "...".
        string StepAt(int i) => pattern[^1] == "..." && i >= pattern.Length - 1 ? "." : pattern[i % pattern.Length];

        void Add(IEnumerable<float> chord, float start, float length)
        {
            var loud = part.Volume * (tone.Accents.Length > 0 ? tone.Accents[struck++ % tone.Accents.Length] : 1);
            foreach (var pitch in chord)
            {
                notes.Add(tone.Loose <= 0 ? new(tone, role, start, length, pitch, loud)
                    : new(tone, role, Math.Max(0, start + dice.Range(-tone.Loose, tone.Loose)), length, pitch, loud * dice.Range(0.88f, 1.12f)));
            }
        }
    }

    private static float Voice(float[] chord, string step) => int.TryParse(step, out var n) && n > 0
        ? chord[(n - 1) % chord.Length] * (1 << (n - 1) / chord.Length)
        : throw new FormatException($"'{step}' is no step of a figure.");

    private static float Number(string word, int from) => float.TryParse(word.AsSpan(from), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new FormatException($"'{word}' has no number at its end.");

    private static float HalfTones(float count) => MathF.Pow(2, count / 12);
}
