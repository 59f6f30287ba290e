namespace Vantro.Orvex.Starbase.UI;

/// <summary>A condition that the game's data sets: a module, a project, a rank, a ship.</summary>
public class RequirementWidget : AbstractActionRequirementWidget<Requirement>
{
    static readonly int ShowRequirementLabelHash = NameHash.Of("ShowRequirementLabel");

    [Stored] TextLocalizer _levelLabel;

    /// <summary>Takes the level's place where points are counted.</summary>
    [Stored] TextLocalizer _pointsLabel;
    [Stored] TextLocalizer _requirementLabel;
    [Stored] ImageSelector _requirementTypeIcon;

    /// <summary>Stands at a module whose finished upgrade can be collected from here.</summary>
    [Stored] ModuleActionRequirementWidget _collect;

    readonly LocaleTextContext _factionPointTextContext = Named("factions_points_0", "factions");
    readonly LocaleTextContext _xOfYTextContext = Named("shared_x_of_y", "shared_common");
    readonly LocaleTextContext _dockShipContext = Named("ship_management_dock_ship", "ship_management");

    CachedService<OfficerService> _officers;

    protected override object[] GetIdentifierParams(Requirement model) => [model.LocaId];

    protected override void OnDidBindContext()
    {
        if (_labelLocalizer != null && CastContext is { } named)
            _labelLocalizer.SetContext(RequirementTexts.NameOf(named));
        base.OnDidBindContext();
        if (CastContext is not { } model)
            return;

        var countsPoints = RequirementTexts.CountsPoints(model);
        _levelLabel.SetShown(!countsPoints);
        _levelLabel.SetContext(RequirementTexts.LevelOf(model));
        _pointsLabel.SetShown(countsPoints);
        _pointsLabel.SetContext(PointsOf(model));
        _requirementLabel.SetContext(_dockShipContext);
        _requirementTypeIcon.SetIdentifierParams((int)model.Type, PictureOf(model));
        if (model.TargetModuleData is { } module)
            _collect.BindDataContext(this, new ModuleData.ModuleActionRequirement(module, new ModuleRequirement(module, (int)model.Level)));
    }

    protected override void OnAboutToReleaseContext()
    {
        _collect.Drop();
        base.OnAboutToReleaseContext();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetBoolSafe(ShowRequirementLabelHash, CastContext is { Type: RequirementType.ShipTier, TargetShip: { IsSynthetic: false, Fleet: null } });
        _collect.RefreshAppearance();
    }

    protected override void InteractedWithModel(Requirement model)
    {
        switch (model.Type)
        {
            case RequirementType.ModuleLevel when model.TargetModuleData is { IsAllianceModule: true } module:
                AllianceStarbaseManager.Instance.TrySectionChangeToModule(module);
                break;
            case RequirementType.ModuleLevel when model.TargetModuleData is { } module:
                ModuleDetailSectionDirector.RequestSectionChangeToModuleWithHistory(module.ModuleID);
                break;
            case RequirementType.ResearchLevel:
                ResearchDirector.RequestSectionChangeToProject(model.TargetResearchProject);
                break;
            case RequirementType.FactionRank:
                if (model.TargetFactionsData?.ID == FactionIDConsts.AllianceFactionId && LocalPlayer.HasAlliance)
                    SectionID.Alliance_Main.Enter();
                else
                    SectionID.Shop_MainFactions.Enter(model.TargetFactionsData);
                break;
            case RequirementType.AllianceLevel:
                SectionID.Alliance_Contribution.Enter();
                break;
            case RequirementType.OfficerRank or RequirementType.OfficerLevel:
                ShowOfficer(model.TargetOfficer);
                break;
            case RequirementType.TotalOfficerLevel:
                SectionID.OfficerInventory.Enter();
                break;
            case RequirementType.ShipTier when model.TargetShip?.Fleet is { } fleet:
                SectionID.ShipManagement_Details.Enter(fleet);
                break;
            case RequirementType.ShipTier when model.TargetShip is { IsSynthetic: true }:
                SectionID.ShipConstruction_HullSelection.Enter();
                break;
        }
    }

    static LocaleTextContext Named(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };

    /// <summary>To the officer's page, which is the one before for whoever has come from there.</summary>
    static void ShowOfficer(Officer? officer)
    {
        if (Sections.History.Last == SectionID.Drevaner_Showcase)
            SectionManager.GoBack();
        else
            SectionID.Drevaner_Showcase.Enter(officer);
    }

    static long PictureOf(Requirement model) => model.Type switch
    {
        RequirementType.FactionRank => model.TargetFactionsResourceData?.Spec.IdRefs?.ArtId ?? 0,
        RequirementType.ResearchLevel => model.TargetResearchProject?.IsSkill == true ? 1 : 0,
        _ => 0
    };

    LocaleTextContext PointsOf(Requirement model) => model.Type == RequirementType.TotalOfficerLevel
        ? new(_xOfYTextContext) { TextParameters = [(long)(_officers.Service?.CurrentTotalOfficerLevel ?? 0), model.Level] }
        : new(_factionPointTextContext) { TextParameters = [LocaleUtilities.LocalizeNumber((float)model.Level)] };
}
