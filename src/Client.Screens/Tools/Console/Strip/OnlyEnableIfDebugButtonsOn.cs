namespace Vantro.Client.Tools;

/// <summary>Shows an object only while the buttons of developers are shown.</summary>
public sealed class OnlyEnableIfDebugButtonsOn : Behaviour
{
    [Stored] SceneObject _target;

    protected override void OnEnabled()
    {
        Hear(ref DebugButtonsEvent.OnDebugButtonsVisibilityChange, Apply);
        Apply();
    }

    void Apply() => _target.SetActive(DebugButtonsEvent.AreShown);
}
