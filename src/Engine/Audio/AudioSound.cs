/*
 * Turns each call to Play into a voice of the mixer and steers that voice until it is done.
 * Effects go straight to Begin, while music first tries to take up its last voice in PlayMusic.
 * Begin draws the chance values once and keeps them with the voice in the shared list.
 * OnLateUpdate then drops finished voices and lets Place work out volume, pan, pitch and cutoff
 * anew for the rest, so changes in the tree or of position reach sounds already playing.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Plays one sound, each time a little different if wanted.</summary>
public sealed class AudioSound : AudioComponent
{
    [Stored(Optional = true)] private SoundPatch? sound;
    [Stored] private bool loops;
    [Stored] private FloatRange pitch = 1;
    [Stored] private FloatRange loudness = 1;
    /// <summary>
    /// Counts voices that still fade out too. At 0 one voice can still play, as room is only made
    /// when the list holds something.
    /// </summary>
    [Stored] private int maximumVoices = 4;
    [Stored] private float fadeIn;
    [Stored] private float fadeOut = 0.05f;

    /// <summary>Units from the listener at which nothing is heard any more; 0 for a sound without a place.</summary>
    [Stored] private float range;
    private readonly List<(Voice Voice, float Loudness, float Pitch, SceneObject? Source, AudioValues? Values)> voices = [];
    private Dice dice;

    /// <summary>The voice that plays or played the music last, and where in the piece it began.</summary>
    private (Voice Voice, long Start)? music;

    /// <summary>Taken in place of the authored sound.</summary>
    public AudioClip? Clip { get; set; }

    public SoundPatch? Sound { get => sound; set => sound = value; }

    public bool Loops { get => loops; set => loops = value; }

    /// <summary>Whether the sound ends by itself.</summary>
    public bool IsHeardOnce => Clip == null && !loops && sound is { Loops: false };

    public override bool IsActive => voices.Exists(static v => !v.Voice.IsDone);

    public override void Play(SceneObject? source = null, AudioValues? values = null)
    {
        if (!IsActiveAndEnabled || Clip == null && sound == null)
        {
            return;
        }

        if (Clip == null && sound!.IsMusic)
        {
            PlayMusic(values);
            return;
        }

        // The oldest makes room.
        if (voices.Count >= maximumVoices && voices.Count > 0)
        {
            voices[0].Voice.Stop();
            voices.RemoveAt(0);
        }

        // The source reads these copies, so a later change of Clip or Sound doesn't reach a voice
        // already begun.
        var (clip, patch) = (Clip, sound);
        patch?.Prepare();
        Begin(new ClipSource(() => clip ?? patch!.Clip, loops || clip is null && patch!.Loops), source, values);
    }

    public override void Stop(float? fadeOut = null)
    {
        foreach (var (voice, _, _, _, values) in voices)
        {
            // The caller's fade wins, then that of the voice's values, then the authored one.
            // Voices stay listed, so that they are still placed while they fade.
            voice.Stop(fadeOut ?? values?.FadeOut ?? this.fadeOut);
        }
    }

    public override void LoadAudio() => sound?.Prepare();

    public override void UnloadAudio()
    {
        Stop();
        sound?.Unload();
    }

    protected override void SetPaused(bool paused) => voices.ForEach(v => v.Voice.IsPaused = paused);

    protected override void OnCreated() => dice = new(InstanceId);

    protected override void OnDisabled() => Stop();

    protected override void OnLateUpdate()
    {
        // Runs backwards, since removing an entry shifts those after it.
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            if (voices[i].Voice.IsDone)
            {
                voices.RemoveAt(i);
            }
            else
            {
                Place(voices[i]);
            }
        }
    }

    /// <summary>A piece that loops goes on where it was left, so that nobody hears its first minute again and again.</summary>
    private void PlayMusic(AudioValues? values)
    {
        var start = 0L;
        // The pattern fails while music is null, so the first piece begins at 0.
        if (music is var (last, began) && sound!.Loops)
        {
            if (Mixer.Revive(last, values?.FadeIn ?? fadeIn))
            {
                return;
            }

            // Wraps around the piece: begun at 50 s of 60 and played for 20 s, it goes on at 10 s.
            start = (began + last.Place) % (long)(sound.Length * Mixer.Rate);
        }

        // Must come before Begin, or the new voice would be stopped as well.
        Stop();
        music = (Begin(new MusicSource(sound!, start), null, values), start);
    }

    private Voice Begin(VoiceSource samples, SceneObject? source, AudioValues? values)
    {
        var voice = Mixer.Play(samples, values?.FadeIn ?? fadeIn, values?.Delay ?? 0);
        voices.Add((voice, dice.In(loudness) * Vary(values?.Volume, values?.VolumeSpread), dice.In(pitch) * Vary(values?.Pitch, values?.PitchSpread), source, values));
        // Sets the level at once instead of leaving it to the next OnLateUpdate.
        Place(voices[^1]);
        return voice;
    }

    /// <summary>
    /// A value of 0.8 with a spread of 0.1 gives 0.7 to 0.9; without either it is 1.
    /// </summary>
    private float Vary(float? value, float? spread) => (value ?? 1) + (spread is { } wide ? dice.In(new FloatRange(-wide, wide)) : 0);

    private void Place((Voice Voice, float Loudness, float Pitch, SceneObject? Source, AudioValues? Values) v)
    {
        var level = VolumeInTree * v.Loudness;
        var reach = v.Values?.Range ?? range;
        if (reach > 0 && v.Source != null && AudioListener.Current is { } listener)
        {
            var way = v.Source!.Transform.Position - listener.Transform.Position;
            var start = v.Values?.Near ?? 0;
            // Falls from 1 at start to 0 at reach: with 4 and 20, a distance of 12 gives 0.5,
            // squared 0.25. The lower bound keeps the divisor above zero.
            var near = Math.Clamp(1 - (way.Length() - start) / Math.Max(reach - start, 0.001f), 0, 1);
            level *= near * near;
            v.Voice.Pan = Vector3.Dot(Vectors.Unit(way), listener.Transform.Right) * 0.8f;
        }

        v.Voice.Pan = v.Values?.Pan ?? v.Voice.Pan;
        v.Voice.Pitch = v.Pitch * Speed;
        v.Voice.Cutoff = CutoffInTree;

        v.Voice.Volume = level;
    }
}
