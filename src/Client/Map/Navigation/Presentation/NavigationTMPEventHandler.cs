#nullable disable
using System.Collections.Generic;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Navigation;

/// <summary>Shows and hides all texts below it.</summary>
public class NavigationTMPEventHandler : BaseNavigationEventHandler
{
    List<Label> _texts;

    /// <summary>The state last shown.</summary>
    public bool TMPUGUIEnabled { get; private set; }

    protected override void OnStarted()
    {
        base.OnStarted();
        _texts = GetComponentsInChildren<Label>(includeInactive: true);
        Toggle(false);
    }

    public override void Evaluate()
    {
        var isVisible = AreAllHandlersVisible;
        if (isVisible != TMPUGUIEnabled)
            Toggle(isVisible);
    }

    /// <returns>Whether a text has changed.</returns>
    public bool Toggle(bool enabled)
    {
        var hasChanged = false;
        foreach (var text in _texts)
        {
            hasChanged |= text.Enabled != enabled;
            text.Enabled = enabled;
        }

        TMPUGUIEnabled = IsVisible = enabled;
        return hasChanged;
    }
}
