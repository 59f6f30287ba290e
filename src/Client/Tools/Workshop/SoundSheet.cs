/*
 * Passes the names given by its buttons on to the music controller or, as game events, to the
 * event messenger.
 */
using Vantro.Client.Audio;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Plays what its buttons name.</summary>
public sealed class SoundSheet : Behaviour
{
    public void PlayMusic(string piece) => MusicController.Instance.SwitchTo(piece);

    public void PlayMoment(string piece) => MusicController.PlayMoment(piece);

    /// <summary>
    /// Shows no film: it only tells the controller that the device has music playing.
    /// </summary>
    public void ShowFilm(bool isShown) => MusicController.Instance.DeviceHasMusicPlaying = isShown;

    /// <summary>As if it had happened in the game.</summary>
    public void Happen(string gameEvent) => Hub.Events.EventMessenger.PostEvent(new HashedGameEvent(gameEvent), null);

    protected override void OnCreated()
    {
        if (!Hub.Initialized)
            Hub.Init();
    }
}
