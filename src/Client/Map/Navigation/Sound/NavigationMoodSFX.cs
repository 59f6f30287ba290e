namespace Vantro.Orvex.Navigation;

/// <summary>What a kind of place on the map sounds like. The map's sound manager chooses the one that is heard.</summary>
public class NavigationMoodSFX : Behaviour
{
    /// <summary>Is announced when the mood begins.</summary>
    [Stored] HashedGameEvent _moodSFX = new();

    /// <summary>The sound's name.</summary>
    [Stored] string _eventName = "";

    bool _playing;

    public HashedGameEvent MoodSFX => _moodSFX;

    public void Setup() => EnableAmbience(true);

    public void EnableAmbience(bool start)
    {
        if (start == _playing)
            return;

        _playing = start;
        if (start)
            _moodSFX.Post();
        if (AudioManager.Instance != null)
            AudioManager.Instance.Post(_eventName, start ? AudioAction.PlaySound : AudioAction.StopSound);
    }

    public void Unload() => EnableAmbience(false);

    protected override void OnStarted() => NavigationSoundMusicManager.RegisterMoodSFX(_moodSFX.GameEvent, this);

    protected override void OnDestroyed() => Unload();
}
