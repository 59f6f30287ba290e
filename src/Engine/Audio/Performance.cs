using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Plays a sound from any place on, a few samples at a time.</summary>
internal sealed class Performance
{
    private const int Block = 512;

    private readonly SoundPatch patch;
    private readonly ReadOnlyMemory<PlayedNote> notes;
    private readonly List<PlayingNote> playing = [];
    private readonly Stack<PlayingNote> resting = [];
    private readonly Room? room;
    private readonly float[] echoes;
    private readonly float[] dry = new float[Block * 2];
    private readonly float[] sent = new float[Block * 2];

    /// <summary>Samples of a round; 0 for what is played once.</summary>
    private readonly long round;
    private long roundStart;
    private long place;
    private int next;
    private int echoPlace;

    /// <param name="start">Samples that are skipped. What would sound by then does.</param>
    public Performance(SoundPatch patch, long start, bool loops)
    {
        (this.patch, notes, place) = (patch, patch.Notes, start);
        round = loops ? (long)(patch.Length * Mixer.Rate) : 0;
        room = patch.Reverb > 0 ? new Room(patch.Reverb) : null;
        echoes = new float[(int)(patch.EchoTime * Mixer.Rate) * 2];
        var all = notes.Span;
        while (next < all.Length && (long)(all[next].Start * Mixer.Rate) < start)
        {
            if ((long)(all[next].End * Mixer.Rate) > start)
            {
                Begin(all[next], (int)(start - (long)(all[next].Start * Mixer.Rate)), [], []);
            }

            next++;
        }
    }

    /// <summary>Samples of a whole sound, of both sides.</summary>
    public static int LengthOf(SoundPatch patch) => Math.Max((int)((patch.Length > 0 ? patch.Length : EndOf(patch)) * Mixer.Rate), 1) * 2;

    /// <summary>All of a sound at once. What sounds past the end of a loop goes on at its start.</summary>
    public static float[] Record(SoundPatch patch)
    {
        var (samples, end) = (new float[LengthOf(patch)], EndOf(patch));
        var performance = new Performance(patch, 0, loops: false);
        if (!patch.Loops)
        {
            performance.Play(samples);
            return samples;
        }

        var block = new float[Block * 2];
        for (var from = 0L; from < end * Mixer.Rate * 2; from += block.Length)
        {
            performance.Play(block);
            for (var i = 0; i < block.Length; i++)
            {
                samples[(from + i) % samples.Length] += block[i];
            }
        }

        return samples;
    }

    /// <summary>Seconds until nothing is heard any more.</summary>
    private static float EndOf(SoundPatch patch)
    {
        var end = 0f;
        foreach (ref readonly var note in patch.Notes.Span)
        {
            end = Math.Max(end, note.End);
        }

        return end + patch.Tail;
    }

    /// <summary>Fills the buffer with its next samples, left and right in turn.</summary>
    public void Play(Span<float> stereo)
    {
        for (var at = 0; at < stereo.Length; at += Block * 2)
        {
            PlayBlock(stereo.Slice(at, Math.Min(Block * 2, stereo.Length - at)));
        }
    }

    private void PlayBlock(Span<float> stereo)
    {
        var here = dry.AsSpan(0, stereo.Length);
        var there = sent.AsSpan(0, stereo.Length);
        here.Clear();
        there.Clear();
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            if (!playing[i].AddTo(here, there))
            {
                resting.Push(playing[i]);
                playing.RemoveAt(i);
            }
        }

        BeginNotes(here, there);
        place += stereo.Length / 2;
        if (echoes.Length > 0)
        {
            AddEcho(here);
        }

        room?.AddTo(here, there);
        for (var i = 0; i < stereo.Length; i++)
        {
            stereo[i] = here[i] * patch.Volume;
        }
    }

    private void BeginNotes(Span<float> here, Span<float> there)
    {
        var all = notes.Span;
        while (all.Length > 0)
        {
            if (next == all.Length)
            {
                if (round == 0)
                {
                    return;
                }

                (next, roundStart) = (0, roundStart + round);
            }

            var start = roundStart + (long)(all[next].Start * Mixer.Rate);
            if (start >= place + here.Length / 2)
            {
                return;
            }

            var at = (int)Math.Max(0, start - place) * 2;
            Begin(all[next++], 0, here[at..], there[at..]);
        }
    }

    /// <param name="from">Samples of the note that have passed.</param>
    /// <param name="here">What is left of the block in which it begins.</param>
    private void Begin(in PlayedNote note, int from, Span<float> here, Span<float> there)
    {
        Begin(note, 1, from, here, there);
        if (note.Tone.Detune != 0)
        {
            Begin(note, 1 + note.Tone.Detune, from, here, there);
        }
    }

    private void Begin(in PlayedNote note, float detune, int from, Span<float> here, Span<float> there)
    {
        var one = resting.Count > 0 ? resting.Pop() : new PlayingNote();
        one.Begin(note, detune, from);
        if (one.AddTo(here, there))
        {
            playing.Add(one);
        }
        else
        {
            resting.Push(one);
        }
    }

    /// <summary>The sides swap at each return.</summary>
    private void AddEcho(Span<float> here)
    {
        for (var i = 0; i < here.Length; i += 2)
        {
            var (l, r) = (echoes[echoPlace + 1] * patch.Echo, echoes[echoPlace] * patch.Echo);
            here[i] += l;
            here[i + 1] += r;
            (echoes[echoPlace], echoes[echoPlace + 1]) = (here[i], here[i + 1]);
            echoPlace = (echoPlace + 2) % echoes.Length;
        }
    }
}
