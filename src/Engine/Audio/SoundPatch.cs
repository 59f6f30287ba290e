using System;
using System.Threading;
using System.Threading.Tasks;

namespace Vantro.Engine;

/// <summary>A sound written as text: a few tones, an echo, perhaps a loop. Its samples are made by a worker when first wanted.</summary>
public sealed class SoundPatch : SettingsAsset
{
    [Stored] private SoundTone[] tones = [];
    [Stored] private float length;
    [Stored] private bool loops;
    [Stored] private float echoTime;
    [Stored] private float echo = 0.35f;
    private AudioClip? clip;
    private int isBeingMade;

    public SoundTone[] Tones { get => tones; init => tones = value; }

    /// <summary>In seconds; when 0 the last tone ends it.</summary>
    public float Length { get => length; init => length = value; }

    /// <summary>What sounds past the end goes on at the start, so that no seam is heard.</summary>
    public bool Loops { get => loops; init => loops = value; }

    /// <summary>Seconds until the echo; 0 for none.</summary>
    public float EchoTime { get => echoTime; init => echoTime = value; }

    /// <summary>Null until it is made; may be read from every thread.</summary>
    public AudioClip? Clip => Volatile.Read(ref clip);

    public void Prepare()
    {
        if (Clip is null && Interlocked.Exchange(ref isBeingMade, 1) == 0)
        {
            var work = Activity.Begin($"the sound {Name}");
            Task.Run(() =>
            {
                using var _ = work;
                try
                {
                    Volatile.Write(ref clip, Make());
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

    internal AudioClip Make() => new(Synthesizer.Render(this, echo), 2) { Name = Name };
}
