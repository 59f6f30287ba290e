using System;
using System.Threading;

namespace Vantro.Engine;

/// <summary>Music that a worker plays shortly before it is heard, into a ring of a few seconds.</summary>
internal sealed class MusicSource : VoiceSource
{
    /// <summary>Samples that the ring holds.</summary>
    private const int Ahead = 1 << 17;

    /// <summary>Samples that are made at a time.</summary>
    private const int Portion = 1 << 12;

    private readonly AudioClip ring = new(new float[Ahead * 2], 2);
    private readonly SoundPatch patch;
    private readonly long start;
    private Performance? performance;
    private long made;
    private long heard;
    private int isAtWork;

    /// <param name="start">Samples after the start of the piece.</param>
    public MusicSource(SoundPatch patch, long start)
    {
        (this.patch, this.start) = (patch, start);
        Frames = patch.Loops ? long.MaxValue : (long)(patch.Length * Mixer.Rate);
    }

    public override long Frames { get; }

    public override AudioClip? Ready(long place, int count)
    {
        Volatile.Write(ref heard, place);
        var ready = Volatile.Read(ref made);
        if (ready - place < Ahead / 2 && Interlocked.Exchange(ref isAtWork, 1) == 0)
        {
            Activity.RunUnseen("music", PlayAhead);
        }

        return ready >= place + count ? ring : null;
    }

    private void PlayAhead()
    {
        try
        {
            performance ??= new Performance(patch, start, patch.Loops);
            // What was just heard stays, as its last sample may still be asked for.
            while (made + Portion < Volatile.Read(ref heard) + Ahead)
            {
                performance.Play(ring.Samples.AsSpan((int)(made % Ahead) * 2, Portion * 2));
                Volatile.Write(ref made, made + Portion);
            }
        }
        catch (Exception e)
        {
            // The piece stays silent: the worker isn't asked again.
            Log.Exception(e, patch);
            return;
        }

        Volatile.Write(ref isAtWork, 0);
    }
}
