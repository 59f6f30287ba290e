namespace Vantro.Client.Audio;

/// <summary>Changes the music when a control or an animation calls it, under a <see cref="MusicSceneRoot"/>.</summary>
public class MusicSwitch : Behaviour
{
    /// <summary>The part of the music.</summary>
    [Stored] string childComponentToSwitchTo = "B";

    public MusicController? Controller { get; set; }

    public void FireEvent()
    {
        // Scenes for developers may have no music.
        if (Controller != null)
            Controller.SwitchTo(childComponentToSwitchTo);
    }
}
