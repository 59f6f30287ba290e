namespace Vantro.Engine;

/// <summary>Lets audio events lay a balance over the sound tree, and take it away again.</summary>
public sealed class AudioPresets : AudioComponent
{
    private const float Seconds = 0.5f;

    [Stored] private AudioMixer mixer;

    public override bool IsActive => false;

    public override void Play(SceneObject? source = null, AudioValues? values = null)
    {
    }

    public override void Stop(float? fadeOut = null)
    {
    }

    protected override void SetPreset(string name, bool on)
    {
        if (mixer.FindSnapshot(name) is not { } preset)
        {
            return;
        }

        if (on)
        {
            preset.TransitionTo(Seconds);
        }
        else
        {
            preset.Leave(Seconds);
        }
    }
}
