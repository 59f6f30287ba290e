using System;

namespace Vantro.Engine;

/// <summary>How loud some parts of the sound tree are together.</summary>
[Serializable]
public sealed class AudioSnapshot
{
    [Stored] public string Name = "";

    /// <summary>Parts by their names or paths. What isn't named stays as it is.</summary>
    [Stored] public AudioLevel[] Levels = [];

    /// <summary>Brings the parts to these levels in so many seconds.</summary>
    public void TransitionTo(float seconds) => Move(seconds, false);

    /// <summary>Takes it back: all named parts are as loud as they were made.</summary>
    public void Leave(float seconds) => Move(seconds, true);

    private void Move(float seconds, bool back)
    {
        if (AudioManager.Instance is not { } manager)
        {
            return;
        }

        foreach (var level in Levels)
        {
            if (manager.Find(level.Part) is { } part)
            {
                part.MoveTo(back ? 1 : level.Volume, back ? 0 : level.Cutoff, seconds);
            }
        }
    }
}
