using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>A module of the common station: what its next level brings, what the bank pays for it, and who may order it.</summary>
public class AllianceStarbaseBuildViewController : ViewController<AllianceStarbaseModuleDataContext>, IDataContextProvider, IActionHandler
{
    static readonly int StateHash = NameHash.Of("State");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _moduleName;
    [Stored] TextLocalizer _moduleDescription;
    [Stored] ModuleStatusWidget _statusWidget;
    [Stored] ModuleInfoWidget _infoWidget;
    [Stored] SceneObject _resourceIconContainer;
    [Stored] ImageSelector _resourceIcon;
    [Stored] ColourSelector _resourceColour;
    [Stored] GenericHudResourcesWidget _resources;
    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];
    [Stored] BaseListContainer _buffStatsList;
    [Stored] MultiLevelStatWidget _multiLevelStatWidget;

    /// <summary>What else has to be so: the member's rank.</summary>
    [Stored] BaseListContainer _requirementsList;
    [Stored] TakeoverRequirementType[] _requirementTypes = [TakeoverRequirementType.Rank];

    /// <summary>The upgrade, and its job while that runs.</summary>
    [Stored] ActionableJobWidget _upgrade;

    /// <summary>What the upgrade says as long as there is nothing to upgrade.</summary>
    [Stored] ActionLocaleSetting _firstLevelSettings;
    [Stored] GenericButtonWidget _backToStationButton;

    /// <summary>Explains the station to those who have none yet.</summary>
    [Stored] GenericButtonWidget _infoButton;

    public enum AllianceStarbaseBuildState
    {
        Build, Upgrade, CannotUpgrade, MissingRequirements, MaxLevel, InProgress, ReadyToCollect, NotDeployed
    }

    ModuleData? Module => m_context?.ModuleData;
    static AllianceStarbaseManager AllianceStation => AllianceStarbaseManager.Instance;

    /// <summary>Whose rank is too low may order nothing new, but sees what is under way.</summary>
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        m_context is { HasPermissions: false } && type == ActionType.Upgrade && target.GetActionStatus(type).IsSameOrder(ActionStatus.Ready) ? ActionStatus.Disabled_Locked
            : m_context?.Owner.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        AllianceStation.RequestAction(target, type, index, costs, behaviourMask, callback);

    protected override void OnDidBindCanvasContext()
    {
        if (Module is not { } module)
            return;

        _statusWidget.Present(this, module);
        _infoWidget.Present(this, module);
        _moduleName.SetIdentifierParams(module.ModuleID);
        _moduleDescription.SetContext(AllianceStation.HasAllianceStarbase()
            ? new LocaleTextContext("starbase_module_{0}_description", "starbase_modules") { IdentifierParameters = [module.ModuleID] } : new LocaleTextContext("station_begins", "alliance_starbase"));
        _resourceIconContainer.SetActive(module.IsResourceBuilding);
        if (module.ResourceSpec is { } resource)
            ResourceSigns.Show(_resourceIcon, _resourceColour, resource);
        _upgrade.Present(this, module);
        _resources.Present(null, m_context.ResourceList); // the player’s own hold has no more for the bank
        ShowLevel();
        module.DirtyFlagsObservable.Subscribe(OnModuleChanged);
        Hear(m_context.DirtyFlagsObservable, OnContextChanged);
        OnBankChanged();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        Module?.DirtyFlagsObservable.Unsubscribe(OnModuleChanged);
        foreach (var widget in new Widget[] { _statusWidget, _infoWidget, _upgrade, _resources, _multiLevelStatWidget })
            widget.Drop();
    }

    protected override void AboutToShow()
    {
        OnClick(_backToStationButton, BackToStation);
        _backToStationButton.SceneObject.SetActive(AllianceStation.HasAllianceStarbase());
        OnClick(_infoButton, AllianceStation.Explain);
        _infoButton.SceneObject.SetActive(!AllianceStation.HasAllianceStarbase());
        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        _tabBar.SelectElement(0);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, OnBankChanged);
        Hear(ref AllianceEvents.AllianceStarbaseBuiltEvent, BackToStation);
        if (LocalPlayer.HasAlliance)
            AllianceManager.Instance.RequestAllianceInventory(null);
    }

    protected override void AboutToHide() => _tabBar.ClearContents();

    static void BackToStation() => SectionID.Alliance_Starbase_Management.Enter();

    static AllianceStarbaseBuildState StateOf(ModuleData module, AllianceStarbaseModuleDataContext context)
    {
        var status = module.CurrentStatus;
        return status == BuildStatus.UpgradeInProgress ? AllianceStarbaseBuildState.InProgress
            : status == BuildStatus.UpgradeComplete ? AllianceStarbaseBuildState.ReadyToCollect
            : module.IsMaxLevel ? AllianceStarbaseBuildState.MaxLevel
            : context.AllianceStarbaseState == StarbaseState.UNDEPLOYED && AllianceStation.HasAllianceStarbase() ? AllianceStarbaseBuildState.NotDeployed
            : status == BuildStatus.UpgradeAvailable_Requirements_Not_Met ? AllianceStarbaseBuildState.MissingRequirements
            : !context.HasPermissions ? AllianceStarbaseBuildState.CannotUpgrade
            : module.CurrentLevel == 0 ? AllianceStarbaseBuildState.Build
            : AllianceStarbaseBuildState.Upgrade;
    }

    void ShowLevel()
    {
        if (Module is not { } module)
            return;

        _upgrade.ActionGroupElement.LocaleSettings = module.CurrentLevel == 0 ? _firstLevelSettings : null;
        var rows = (module.Buffs ?? []).OfType<BuffData>().Select(buff => new BuffUpgradeData(buff, null, module.CurrentLevel >= module.MaxLevel)).ToList();
        _buffStatsList.ClearAndGenerateContents(this, rows);
        _multiLevelStatWidget.ReleaseDataContext();
        _multiLevelStatWidget.ReleaseComparedData();
        _multiLevelStatWidget.UseHighlightOnCurrentLevel();
        _multiLevelStatWidget.BindDataContext(this, rows);
        ShowState();
    }

    void ShowState()
    {
        if (Module is not { } module)
            return;
        _animator.SetIntegerSafe(StateHash, (int)StateOf(module, m_context));
        // At the highest level there is nothing left that anybody could order.
        _requirementsList.ClearAndGenerateContents(this, module.IsMaxLevel ? [] : _requirementTypes.Select(m_context.GetRequirement).Where(static need => !need.RequirementMet).ToList());
        canvasController.RefreshAppearance();
    }

    /// <summary>What the next level costs stands against what the bank has.</summary>
    void OnBankChanged()
    {
        ShowState();
        m_context?.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void OnContextChanged(int flags)
    {
        m_context.ResourceList.TriggerUpdatedStateEvent();
        if ((flags & AllianceStarbaseModuleDataContext.DirtyFlagsConsts.AllianceStarbaseState) != 0)
            ShowState();
    }

    void OnModuleChanged(int flags)
    {
        if ((flags & ModuleData.DirtyFlagsConsts.Level) != 0)
            ShowLevel();
        else
            ShowState();
    }
}
