/*
 * Feeds scores in a short text notation to SoundPatch and looks at them as a list of notes, as
 * faults in words and as samples from the mixer. Piece builds the patch that the tests share. The
 * playing test moves two clocks by hand: Render moves the sound on and Loop.Step the engine, and
 * Hear turns the samples back into a pitch. Loop and Mixer are static, so the class shares the
 * collection "engine", whose classes xUnit runs one after another.
 */
using System;
using System.Linq;
using System.Threading;
using Orvex.ContentPacker.Checks;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Audio;

[Collection("engine")]
public sealed class MusicTests : IDisposable
{
    public MusicTests() => Loop.Begin(new SteppedTime());

    public void Dispose()
    {
        Loop.End();
        Jobs.Await();
    }

    /// <summary>Beat and name of each note, as "0:C4".</summary>
    [Theory]
    [InlineData("A4 - | E4:2 G4", "", "0:440 2:330 4:392")]
    [InlineData("@Call @Call-12", "", "0:294 1:392 2:147 3:196")]
    [InlineData("A3+E4:2 A4", "", "0:220 0:330 2:440")]
    [InlineData("A3+E4:2", "1 . 2 3", "0:220 1:330 1.5:440")]
    [InlineData("A3+E4:3 E3+A3", "1+2 ...", "0:220 0:330 3:165 3:220")]
    public void Parts_are_written_in_phrases_chords_and_figures(string notes, string pattern, string played)
    {
        // In the row with the figure "1 . 2 3", four steps share the two beats of the chord, half
        // a beat each: 1 falls on 0, 2 on 1 and 3 on 1.5. The chord has just two notes, so 3 goes
        // on with the first an octave higher, 440 for 220.
        var piece = Piece(new SoundPart { Instrument = "lamp", Notes = notes, Pattern = pattern });
        Assert.Equal(played, string.Join(' ', piece.Notes.ToArray().Select(static note => FormattableString.Invariant($"{note.Start:0.##}:{note.Pitch:0}"))));
    }

    [Fact]
    public void A_part_that_nobody_can_play_is_a_fault()
    {
        Assert.Contains("phrase 'Nobody'", Piece(new SoundPart { Instrument = "lamp", Notes = "@Nobody" }).FindFault());
        Assert.Contains("instrument 'kazoo'", Piece(new SoundPart { Instrument = "kazoo", Notes = "A4" }).FindFault());
        Assert.Contains("'H4'", Piece(new SoundPart { Instrument = "lamp", Notes = "H4" }).FindFault());
    }

    [Theory]
    [InlineData("E4:4", "F4:4", "", "half a tone apart")]
    [InlineData("A4:2 B4:2", "", "A2:2 B2:2", "parallel octaves")]
    [InlineData("", "E3+C3:4", "E2+G2:4", "too close for their depth")]
    [InlineData("D4 A5", "", "", "too wide to sing")]
    [InlineData("D4 E4 G4 A4 G4 E4 D4 E4 G4 A4 G4 E4", "", "", "comes back within a minute")]
    [InlineData("D4 G4 A4 E4", "G3+B3+D4:4", "G2:4", "")]
    public void Notes_that_dont_go_together_are_faults(string melody, string chords, string bass, string fault)
    {
        var parts = new[] { ("lamp", melody), ("pad", chords), ("bass", bass) }.Where(static part => part.Item2 != "")
            .Select(static part => new SoundPart { Instrument = part.Item1, Notes = part.Item2 });
        // A filled fault needs to be a piece of this text, but an empty one allows no fault at
        // all.
        var faults = string.Join('\n', Counterpoint.FindFaults(Piece([.. parts])));
        Assert.True(fault == "" ? faults == "" : faults.Contains(fault), faults);
    }

    [Fact]
    public void A_piece_goes_on_where_it_was_left_and_swells_again_while_it_fades()
    {
        // Each second an octave higher.
        var sound = new SceneObject("Piece").AddComponent<AudioSound>();
        sound.Sound = Piece(new SoundPart { Instrument = "organ", Notes = "A2 A3 A4 A5 A6 A6" });
        sound.Play();
        // The times add up: this ends at 0.5 seconds, in the first note, and the next at 1.5, in
        // the second. The tolerance doubles with the pitch and stays far below an octave.
        Assert.Equal(110, Hear(0.5f), 12f);
        Assert.Equal(220, Hear(1), 24f);
        sound.Stop();
        Assert.Equal(1, Mixer.VoiceCount);
        Loop.Step(0.02f);
        sound.Play();
        Assert.Equal(1, Mixer.VoiceCount);
        Assert.Equal(440, Hear(1), 48f);

        sound.Stop();
        // Lets the fade run out, so that Play starts again from the kept place near 2.5 seconds,
        // and 0.9 more end in the fourth note.
        Render(0.2f);
        Loop.Step(0.02f);
        Assert.False(sound.IsActive);
        sound.Play();
        Assert.Equal(880, Hear(0.9f), 96f);

        // The last place counts from where the piece had gone on before.
        sound.Stop();
        Render(0.2f);
        Loop.Step(0.02f);
        sound.Play();
        Assert.Equal(1760, Hear(0.9f), 192f);
    }

    private static SoundPatch Piece(params SoundPart[] parts) => new()
    {
        Tempo = 60, Beats = 12, Loops = true, Parts = parts, Phrases = [new() { Name = "Call", Notes = "D4 G4" }],
        Instruments =
        [
            new() { Name = "lamp", Role = SoundRole.Melody }, new() { Name = "pad", Role = SoundRole.Harmony }, new() { Name = "bass", Role = SoundRole.Bass },
            new() { Name = "organ", Gate = 1, Attack = 0.01f, Release = 0.01f },
        ],
    };

    /// <summary>The pitch at the end of this time, in hertz.</summary>
    private static float Hear(float seconds)
    {
        Render(seconds - 0.3f);
        var heard = Render(0.3f);
        // Counts how often the first of two interleaved channels rises through zero. One crossing
        // more or less in 0.3 seconds makes 3.3 hertz.
        return Enumerable.Range(1, heard.Length / 2 - 1).Count(i => heard[i * 2 - 2] < 0 && heard[i * 2] >= 0) / 0.3f;
    }

    /// <summary>Runs faster than the worker that plays the notes, so it waits for that.</summary>
    private static float[] Render(float seconds)
    {
        var all = new float[(int)(seconds * Mixer.Rate) * 2];
        for (var at = 0; at < all.Length; at += 960)
        {
            var block = all.AsSpan(at, Math.Min(960, all.Length - at));
            Mixer.Render(block);
            // Zeros while a voice lives mean that the worker has no notes ready. Without the voice
            // count, silence after the end would keep this waiting for ever.
            while (Mixer.VoiceCount > 0 && block.IndexOfAnyExcept(0) < 0)
            {
                Thread.Sleep(1);
                Mixer.Render(block);
            }
        }

        return all;
    }
}
