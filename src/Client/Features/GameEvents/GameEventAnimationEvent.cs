/// <summary>Names a game event for animations, which can hand over an asset but no event.</summary>
public class GameEventAnimationEvent : SettingsAsset
{
    [Stored] public GameEvents Event;

    public void ForceShowSystemInfo() => Event.Post();
}
