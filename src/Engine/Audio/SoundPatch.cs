using System;
using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// A sound written as text: a few tones, an echo, perhaps a loop. Its samples are made by a worker when first wanted. With a tempo it is a
/// piece of music, which is played while it is heard and takes no memory.
/// </summary>
public sealed class SoundPatch : SettingsAsset
{
    /// <summary>The volume at which an echo isn't heard any more.</summary>
    private const float Silence = 0.003f;

    [Stored(Optional = true)] private Songbook? book;
    [Stored] private SoundPhrase[] phrases = [];
    // Read before the tones, whose list would take them too.
    [Stored] private Instrument[] instruments = [];
    [Stored] private SoundTone[] tones = [];
    [Stored] private SoundPart[] parts = [];
    [Stored] private float tempo;
    [Stored] private float beats;
    [Stored] private float length;
    [Stored] private bool loops;
    [Stored] private float volume = 1;
    [Stored] private float echoTime;
    [Stored] private float echo = 0.35f;
    [Stored] private float reverb;
    private AudioClip? clip;
    private PlayedNote[]? notes;
    private int isBeingMade;

    /// <summary>There was nothing to play it on when it was made.</summary>
    private bool isEmpty;

    public SoundTone[] Tones { get => tones; init => tones = value; }

    /// <summary>Instruments and phrases that it shares with others. Its own come first.</summary>
    public Songbook? Book { get => book; init => book = value; }

    public SoundPhrase[] Phrases { get => phrases; init => phrases = value; }

    public Instrument[] Instruments { get => instruments; init => instruments = value; }

    public SoundPart[] Parts { get => parts; init => parts = value; }

    /// <summary>Beats a minute; 0 for what is no music.</summary>
    public float Tempo { get => tempo; init => tempo = value; }

    /// <summary>Seconds, for music from its number of beats; when 0 the last tone ends it.</summary>
    public float Length { get => tempo > 0 ? beats * 60 / tempo : length; init => length = value; }

    public float Beats { get => beats; init => beats = value; }

    /// <summary>What sounds past the end goes on at the start, so that no seam is heard.</summary>
    public bool Loops { get => loops; init => loops = value; }

    public float Volume { get => volume; init => volume = value; }

    /// <summary>Seconds until the echo; 0 for none.</summary>
    public float EchoTime { get => echoTime; init => echoTime = value; }

    public float Echo { get => echo; init => echo = value; }

    /// <summary>Seconds until the room has fallen silent; 0 for none.</summary>
    public float Reverb { get => reverb; init => reverb = value; }

    /// <summary>Is played while it is heard, instead of being made before.</summary>
    public bool IsMusic => tempo > 0;

    /// <summary>Null until it is made; may be read from every thread.</summary>
    public AudioClip? Clip => Volatile.Read(ref clip);

    /// <summary>In the order in which they begin.</summary>
    public ReadOnlyMemory<PlayedNote> Notes => notes ??= Score.Read(this);

    /// <summary>Seconds for which echo and room go on when all tones have ended.</summary>
    internal float Tail => Math.Max(reverb, echoTime > 0 ? echoTime * MathF.Ceiling(MathF.Log(Silence) / MathF.Log(echo)) : 0);

    /// <summary>Why the notes can't be read, or null.</summary>
    public string? FindFault()
    {
        try
        {
            Score.Read(this);
            return null;
        }
        catch (FormatException e)
        {
            return e.Message;
        }
    }

    public void Prepare()
    {
        if (Clip is not null && isEmpty && Mixer.HasDevice)
        {
            Unload();
        }

        if (!IsMusic && Clip is null && Interlocked.Exchange(ref isBeingMade, 1) == 0)
        {
            Activity.Run($"the sound {Name}", () =>
            {
                try
                {
                    isEmpty = !Mixer.HasDevice;
                    Volatile.Write(ref clip, isEmpty ? new AudioClip(new float[Performance.LengthOf(this)], 2) { Name = Name } : Make());
                }
                catch (Exception e)
                {
                    Log.Exception(e, this);
                }
            });
        }
    }

    /// <summary>Gives the samples back; the next use makes them anew.</summary>
    public void Unload()
    {
        if (Clip is not null)
        {
            Volatile.Write(ref clip, null);
            isBeingMade = 0;
        }
    }

    /// <summary>All of it at once.</summary>
    public AudioClip Make() => new(Performance.Record(this), 2) { Name = Name };
}
