using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Research;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>A condition that the game's data sets: a module, a project, a rank, a ship.</summary>
public class RequirementWidget : AbstractActionRequirementWidget<Requirement>
{
    static readonly int ShowRequirementLabelHash = NameHash.Of("ShowRequirementLabel");

    [Stored(Optional = true)] TextLocalizer? _levelLabel;

    /// <summary>Takes the level's place where points are counted.</summary>
    [Stored(Optional = true)] TextLocalizer? _pointsLabel;
    [Stored(Optional = true)] TextLocalizer? _requirementLabel;
    [Stored(Optional = true)] ImageSelector? _requirementTypeIcon;

    /// <summary>For a module whose finished upgrade can be collected from here.</summary>
    [Stored(Optional = true)] ModuleActionRequirementWidget? _collect;

    readonly LocaleTextContext _factionLocaleTextContext = Named("resource_name_{0}", "materials");
    readonly LocaleTextContext _researchLocaleTextContext = Named("research_project_name_{0}", "research");
    readonly LocaleTextContext _moduleLocaleTextContext = Named("starbase_module_{0}_name", "starbase_modules");
    readonly LocaleTextContext _allianceLocaleTextContext = Named("alliances_info_title_level", "alliances");
    readonly LocaleTextContext _commanderLevelLocaleTextContext = Named("drevaner_commander_level", "drevaner");
    readonly LocaleTextContext _commanderRankLocaleTextContext = Named("drevaner_commander_rank", "drevaner");
    readonly LocaleTextContext _shipTierLocaleTextContext = Named("ship_name_{0}", "ships");
    readonly LocaleTextContext _totalOfficerLevelLocaleTextContext = Named("total_officer_level", "officers");
    readonly LocaleTextContext _factionPointTextContext = Named("faction_points", "factions");
    readonly LocaleTextContext _xOfYTextContext = Named("x_of_y", "numbers");
    readonly LocaleTextContext _levelContext = Named("starbase_level", "starbase_modules");
    readonly LocaleTextContext _tierContext = Named("ship_management_tier", "ship_management");
    readonly LocaleTextContext _dockShipContext = Named("ship_management_dock_ship", "ship_management");

    CachedService<OfficerService> _officers;

    protected override object[] GetIdentifierParams(Requirement model) => [model.LocaId];

    protected override void OnDidBindContext()
    {
        if (_labelLocalizer != null && CastContext is { } named)
            _labelLocalizer.SetContext(NameOf(named.Type));
        base.OnDidBindContext();
        if (CastContext is not { } model)
            return;

        var countsPoints = model.Type is RequirementType.FactionRank or RequirementType.TotalOfficerLevel;
        _levelLabel.SetShown(!countsPoints);
        if (_levelLabel != null)
            _levelLabel.SetContext(new LocaleTextContext(model.Type == RequirementType.ShipTier ? _tierContext : _levelContext) { TextParameters = [model.Level] });
        _pointsLabel.SetShown(countsPoints);
        if (_pointsLabel != null)
            _pointsLabel.SetContext(PointsOf(model));
        if (_requirementLabel != null)
            _requirementLabel.SetContext(_dockShipContext);
        if (_requirementTypeIcon != null)
            _requirementTypeIcon.SetIdentifierParams((int)model.Type, PictureOf(model));
        if (_collect != null && model.TargetModuleData is { } module)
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
        if (_collect != null)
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
                if (model.TargetFactionsData?.ID == FactionIDConsts.AllianceFactionId && AllianceManager.Instance.IsLocalPlayerPartOfAlliance())
                    Open(SectionID.Alliance_Main, null);
                else
                    Open(SectionID.Shop_MainFactions, model.TargetFactionsData);
                break;
            case RequirementType.AllianceLevel:
                Open(SectionID.Alliance_Contribution, null);
                break;
            case RequirementType.OfficerRank or RequirementType.OfficerLevel:
                ShowOfficer(model.TargetOfficer);
                break;
            case RequirementType.TotalOfficerLevel:
                Open(SectionID.OfficerInventory, null);
                break;
            case RequirementType.ShipTier when model.TargetShip?.Fleet is { } fleet:
                Open(SectionID.ShipManagement_Details, fleet);
                break;
            case RequirementType.ShipTier when model.TargetShip is { IsSynthetic: true }:
                Open(SectionID.ShipConstruction_HullSelection, null);
                break;
        }
    }

    static LocaleTextContext Named(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };

    static void Open(SectionID section, object? argument) => Hub.SectionManager.TriggerSectionChange(section, argument);

    /// <summary>Who came from the officer goes back to him.</summary>
    static void ShowOfficer(Officer? officer)
    {
        if (!Hub.SectionManager.History.ContainsSectionID(SectionID.Drevaner_Showcase))
        {
            Open(SectionID.Drevaner_Showcase, officer);
            return;
        }

        Hub.SectionManager.PopHistoryToFirstThatIs(SectionID.Drevaner_Showcase);
        Hub.SectionManager.TriggerGoBackToLastValidSection(false);
    }

    static long PictureOf(Requirement model) => model.Type switch
    {
        RequirementType.FactionRank => model.TargetFactionsResourceData?.Spec.IdRefs?.ArtId ?? 0,
        RequirementType.ResearchLevel => model.TargetResearchProject?.IsSkill == true ? 1 : 0,
        _ => 0
    };

    LocaleTextContext NameOf(RequirementType type) => type switch
    {
        RequirementType.ResearchLevel => _researchLocaleTextContext,
        RequirementType.FactionRank => _factionLocaleTextContext,
        RequirementType.AllianceLevel => _allianceLocaleTextContext,
        RequirementType.OfficerRank => _commanderRankLocaleTextContext,
        RequirementType.OfficerLevel => _commanderLevelLocaleTextContext,
        RequirementType.TotalOfficerLevel => _totalOfficerLevelLocaleTextContext,
        RequirementType.ShipTier => _shipTierLocaleTextContext,
        _ => _moduleLocaleTextContext
    };

    LocaleTextContext PointsOf(Requirement model) => model.Type == RequirementType.TotalOfficerLevel
        ? new(_xOfYTextContext) { TextParameters = [(long)(_officers.Service?.CurrentTotalOfficerLevel ?? 0), model.Level] }
        : new(_factionPointTextContext) { TextParameters = [LocaleUtilities.LocalizeNumber((float)model.Level)] };
}
