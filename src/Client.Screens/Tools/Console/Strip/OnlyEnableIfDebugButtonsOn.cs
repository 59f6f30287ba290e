using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Shows an object only while the buttons of developers are shown.</summary>
public sealed class OnlyEnableIfDebugButtonsOn : Behaviour
{
    [Stored(Optional = true)] SceneObject? _target;

    protected override void OnEnabled()
    {
        Hear(ref DebugButtonsEvent.OnDebugButtonsVisibilityChange, Apply);
        Apply();
    }

    void Apply()
    {
        if (_target != null)
            _target.SetActive(DebugButtonsEvent.AreShown);
    }
}
