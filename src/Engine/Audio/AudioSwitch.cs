using System;

namespace Vantro.Engine;

/// <summary>Plays one of its parts at a time, as music does, with a piece in between where a transition names one.</summary>
public sealed class AudioSwitch : AudioComponent
{
    [Stored] private string start = "";
    [Stored] private AudioTransition[] transitions = [];
    private AudioComponent? playing;
    private AudioComponent? leadsTo;
    private bool isResting;

    /// <summary>Has something to go on with after its rest.</summary>
    private bool goesOn;

    public AudioTransition[] Transitions { get => transitions; set => transitions = value; }

    /// <summary>The part that counts, also while nothing plays.</summary>
    public string Current { get; private set; } = "";

    /// <summary>While it rests nothing plays; what it is switched to meanwhile is heard afterwards.</summary>
    public bool IsResting
    {
        get => isResting;
        set
        {
            if (value == isResting)
            {
                return;
            }

            isResting = value;
            if (value)
            {
                var hasSomething = IsActive;
                Stop();
                goesOn = hasSomething;
            }
            // What is heard once was for that moment.
            else if (goesOn && Find(Current.Length > 0 ? Current : start) is not AudioSound { IsHeardOnce: true })
            {
                Play();
            }
        }
    }

    public override bool IsActive => playing != null && playing!.IsActive;

    public override void Play(SceneObject? source = null, AudioValues? values = null)
    {
        if (!IsActive)
        {
            Begin(Find(Current.Length > 0 ? Current : start));
        }
    }

    public override void Stop(float? fadeOut = null)
    {
        (leadsTo, goesOn) = (null, false);
        if (playing != null)
        {
            playing!.Stop(fadeOut);
        }

        playing = null;
    }

    protected override void SwitchTo(string part)
    {
        if (part == Current && IsActive)
        {
            return;
        }

        var (from, to) = (Current, Find(part));
        Stop();
        Current = part;
        var way = Array.Find(transitions, t => (t.From == from || t.From.Length == 0) && (t.To == part || t.To.Length == 0));
        if (way is not null && Find(way.Via) is { } via)
        {
            Begin(via);
            leadsTo = to;
        }
        else
        {
            Begin(to);
        }
    }

    protected override void OnUpdate()
    {
        if (leadsTo != null && !IsActive)
        {
            var next = leadsTo;
            leadsTo = null;
            Begin(next);
        }
    }

    private void Begin(AudioComponent? part)
    {
        if (isResting)
        {
            goesOn = part != null;
            return;
        }

        playing = part;
        if (part != null)
        {
            part!.Play();
        }
    }

    private AudioComponent? Find(string part) => Parts().Find(p => p.Name == part);
}
