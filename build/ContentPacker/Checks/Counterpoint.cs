/*
 * Turns the notes of a piece into keys of a keyboard and yields a sentence for each rule they
 * break. FindFaults drops the notes of the role Colour, then OnBeats samples what sounds together
 * once per beat, while InMelody follows the melody from note to note. Sounds that are not music
 * have no faults here.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// Reads music as a teacher would, by its notes: half tones against each other, thick chords in the deep, outer voices that move in parallel,
/// leaps that nobody can sing, and melodies that come back too soon.
/// </summary>
public static class Counterpoint
{
    /// <summary>A melody may return after a minute.</summary>
    private const float Rest = 60;

    /// <summary>How many notes make a melody.</summary>
    private const int Phrase = 6;

    /// <summary>
    /// Counted in half tones: 9 still passes, 10 is too wide.
    /// </summary>
    private const int LargestLeap = 9;
    private const int LowC = 48;

    private static readonly string[] Names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    public static IEnumerable<string> FindFaults(SoundPatch piece)
    {
        if (!piece.IsMusic)
            return [];

        var notes = piece.Notes.ToArray().Where(static note => note.Role != SoundRole.Colour).Select(static note => new Voice(note, Key(note.Pitch))).ToArray();
        var melody = notes.Where(static note => note.Note.Role == SoundRole.Melody).ToArray();
        // The seconds of one beat: a tempo of 120 gives 0.5.
        float beat = 60 / piece.Tempo;
        return OnBeats(piece, notes, beat).Concat(InMelody(melody, beat))
            .Concat(piece.Loops && piece.Length <= 0 ? ["Music that loops needs its number of beats."] : [])
            .Concat(notes.Where(note => piece.Length > 0 && note.End > piece.Length + 0.1f).Take(1).Select(note => $"{Name(note)} lies behind the end of the piece."))
            .Distinct();
    }

    private static IEnumerable<string> OnBeats(SoundPatch piece, Voice[] notes, float beat)
    {
        (int Top, int Bass)? before = null;
        // A piece without a length has no beats to look at, so only the other rules apply to it.
        for (int i = 0; i < piece.Length / beat; i++)
        {
            // A little after the beat, as people are not exact.
            float time = (i + 0.3f) * beat;
            var now = notes.Where(note => note.Note.Start < time && note.End > time).ToList();
            // Each pair comes in both orders; as the gap must be positive below, only one of them
            // can be reported.
            foreach (var (low, high) in now.SelectMany(low => now.Select(high => (low, high))))
            {
                int gap = high.Key - low.Key;
                // 13 is a half tone above the octave. One of the two must have begun since the
                // last sample, so a clash that is held is told once and not on each beat.
                if (gap is 1 or 13 && Math.Max(low.Note.Start, high.Note.Start) > time - beat)
                    yield return $"Beat {i}: {Name(low)} and {Name(high)} are half a tone apart.";
                if (low.Key < LowC && gap is > 0 and < 5)
                    yield return $"Beat {i}: {Name(low)} and {Name(high)} are too close for their depth.";
            }

            var tops = now.Where(static note => note.Note.Role == SoundRole.Melody).ToList();
            var basses = now.Where(static note => note.Note.Role == SoundRole.Bass).ToList();
            if (tops.Count == 0 || basses.Count == 0)
            {
                // Forgetting the last pair keeps voices from being compared across a beat in which
                // one of them is silent.
                before = null;
                continue;
            }

            var (top, bass) = (tops.Max(static note => note.Key), basses.Min(static note => note.Key));
            // Octaves are taken out, so 19 half tones count as a fifth, 7.
            int interval = (top - bass) % 12;
            // Both voices must have moved and kept the interval: 67 over 60 followed by 69 over 62
            // is a parallel fifth. A repeated note on either side is allowed.
            if (before is var (lastTop, lastBass) && lastTop != top && lastBass != bass && interval is 0 or 7 && interval == (lastTop - lastBass) % 12)
                yield return $"Beat {i}: melody and bass move in parallel {(interval == 0 ? "octaves" : "fifths")}.";
            before = (top, bass);
        }
    }

    private static IEnumerable<string> InMelody(Voice[] melody, float beat)
    {
        for (int i = 1; i < melody.Length; i++)
        {
            var (last, next) = (melody[i - 1], melody[i]);
            // A pause of a tenth of a second or more before the next note excuses any leap.
            if (Math.Abs(next.Key - last.Key) > LargestLeap && next.Note.Start - last.End < 0.1f)
                yield return $"Beat {next.Note.Start / beat:0}: the leap from {Name(last)} to {Name(next)} is too wide to sing.";
        }

        for (int i = 0; i + Phrase <= melody.Length; i++)
        {
            for (int j = i + 1; j + Phrase <= melody.Length && melody[j].Note.Start - melody[i].Note.Start < Rest; j++)
            {
                // The same six keys, each with nearly the same length, make a return; the pauses
                // between them don't count.
                if (Enumerable.Range(0, Phrase).All(k => melody[i + k].Key == melody[j + k].Key && Math.Abs(melody[i + k].Note.Length - melody[j + k].Note.Length) < 0.05f))
                    yield return $"Beat {melody[j].Note.Start / beat:0}: the melody of beat {melody[i].Note.Start / beat:0} comes back within a minute.";
            }
        }
    }

    /// <summary>Counted in half tones, as on a keyboard; the A of 440 Hz is 69.</summary>
    private static int Key(float pitch) => (int)MathF.Round(69 + 12 * MathF.Log2(pitch / 440));

    /// <summary>
    /// Key 69 becomes A4: 69 % 12 is 9, the place of A, and 69 / 12 - 1 is 4.
    /// </summary>
    private static string Name(Voice voice) => $"{Names[voice.Key % 12]}{voice.Key / 12 - 1} ({(voice.Note.Tone as Instrument)?.Name})";

    private readonly record struct Voice(PlayedNote Note, int Key)
    {
        public float End => Note.Start + Note.Length;
    }
}
