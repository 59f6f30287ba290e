using System;
using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>The menu at one edge of the screen. Each section may have buttons of its own in it.</summary>
public class HudThumbButtonLoadAndShow : HUDLoadAndShow<ThumbMenuContext>
{
    [Stored] ThumbActions _thumbActions;
    [Stored] ThumbActions.Type[] _usedActions = [];
    [Stored] SectionSpecificActions[] _sectionSpecificActions = [];

    public ThumbActions.Type[] UsedActions => _usedActions;

    public void SetUsedActions(ThumbActions.Type[] usedActions) => Context.SetUsedActions(_thumbActions, usedActions, withUnbuilt: false);

    public ThumbActions.Type[] GetActionsForSection(SectionID section) =>
        Array.Find(_sectionSpecificActions, actions => actions.SectionID == section)?.UsedActions ?? _usedActions;

    protected override void InitializeContext()
    {
        Context = new ThumbMenuContext();
        SetUsedActions(GetActionsForSection(Sections.CurrentSection));
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref StarbaseEvents.OnStarbaseModulesChange, OnModulesChanged);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            ShowPlaces(status.CurrentSection);
        return CheckFeedback.Ignore;
    }

    /// <summary>A module may have been built that a place needs.</summary>
    void OnModulesChanged(List<int> modules) => ShowPlaces(Sections.CurrentSection);

    void ShowPlaces(SectionID section)
    {
        if (Context == null)
            return;
        SetUsedActions(GetActionsForSection(section));
        if (Controller != null)
            Controller.RefreshAppearance();
    }
}
