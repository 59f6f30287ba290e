namespace Vantro.Engine;

/// <summary>Plays its parts: all of them, one by chance, or one after another.</summary>
public sealed class AudioGroup : AudioComponent
{
    [Stored] private AudioPick pick;
    private int next;

    public override bool IsActive => Parts().Exists(static p => p.IsActive);

    public override void Play(SceneObject? source = null, AudioValues? values = null)
    {
        var parts = Parts();
        if (parts.Count == 0)
        {
            return;
        }

        if (pick == AudioPick.All)
        {
            parts.ForEach(p => p.Play(source, values));
            return;
        }

        // Chosen by chance, but never the same twice in a row.
        var step = pick == AudioPick.InTurn || parts.Count == 1 ? 1 : new Dice(Clock.Frame * 31 + next).Range(1, parts.Count);
        next = (next + step) % parts.Count;
        parts[next].Play(source, values);
    }

    public override void Stop(float? fadeOut = null) => Parts().ForEach(p => p.Stop(fadeOut));
}
