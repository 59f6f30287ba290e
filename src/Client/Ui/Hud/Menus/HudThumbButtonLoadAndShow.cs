using System;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.SectionChange;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.HUD;

/// <summary>The menu at one edge of the screen. Each section may have buttons of its own in it.</summary>
public class HudThumbButtonLoadAndShow : HUDLoadAndShow<ThumbMenuContext>
{
    [Stored(Optional = true)] ThumbActions? _thumbActions;
    [Stored] ThumbActions.Type[] _usedActions = [];
    [Stored] SectionSpecificActions[] _sectionSpecificActions = [];

    protected override void OnDestroyed()
    {
        Forget();
        base.OnDestroyed();
    }

    public override void ClearInternalState()
    {
        base.ClearInternalState();
        Forget();
    }

    public void SetUsedActions(ThumbActions.Type[] usedActions) => Context.SetUsedActions(_thumbActions!, usedActions);

    public ThumbActions.Type[] GetActionsForSection(SectionID section) =>
        Array.Find(_sectionSpecificActions, actions => actions.SectionID == section)?.UsedActions ?? _usedActions;

    protected override void InitializeContext()
    {
        Context = new ThumbMenuContext();
        if (_thumbActions == null)
            return;

        SetUsedActions(GetActionsForSection(Hub.SectionManager.CurrentSection));
        Hub.SectionManager.OnEnterSection += OnEnterSection;
    }

    void Forget()
    {
        if (Hub.Initialized)
            Hub.SectionManager.OnEnterSection -= OnEnterSection;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionEnterPhases._04_SectionActivated || Context == null)
            return CheckFeedback.Ignore;

        SetUsedActions(GetActionsForSection(status.CurrentSection));
        if (Controller != null)
            Controller.RefreshAppearance();
        return CheckFeedback.Ignore;
    }
}
