namespace Vantro.Orvex.Core;

/// <summary>Lets an animation or a button go on to another scene.</summary>
public class HalvaneLogoTrigger : Behaviour
{
    [Stored] public string SceneName = null!;

    public void ChangeScene() => Scenes.Load(SceneName);
}
