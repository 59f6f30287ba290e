using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>What there is to say of an artifact, a table of its levels, and the button for the next one.</summary>
public class ArtifactInfoWidget : Widget<Artifact>, IDataContextProvider
{
    const string ArtifactLevelNormalColorId = "artifact/level/normal";
    const string ArtifactLevelDustingColorId = "artifact/level/dusting";

    static readonly int s_rarity = NameHash.Of("Rarity");
    static readonly int s_isLocked = NameHash.Of("IsLocked");
    static readonly int s_canUpgrade = NameHash.Of("CanUpgrade");
    static readonly int s_isMaxLevel = NameHash.Of("IsMaxLevel");
    static readonly int s_level = NameHash.Of("Level");
    static readonly int s_hasEnoughResources = NameHash.Of("HasEnoughResources");
    static readonly int s_requirementsMet = NameHash.Of("RequirementsMet");
    static readonly int s_isNextLevelDusting = NameHash.Of("IsNextLevelDusting");

    [Stored] Animator _animator;
    [Stored] ArtifactHallLocaleSettings _localeSettings;
    [Stored] TextLocalizer _rarity;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _description;
    [Stored] BuffUpgradeWidget _currentBuffWidget;
    [Stored] TextLocalizer _lore;
    [Stored(Optional = true)] ScrollView? _textScrollRect;
    [Stored] Widget _progressBar;
    [Stored] TextLocalizer _level;
    [Stored] GenericButtonWidget _upgradeButtonWidget;
    [Stored] BaseListContainer _requirementsList;
    [Stored] ColourDatabase _colourDatabase;
    [Stored] BaseListContainer _levelsList;
    [Stored] LocaleTextContext _mainHeaderTextContext = new("details_upgrade_by_level", ArtifactHallLocaleSettings.ArtifactHallCategory);
    [Stored] LocaleTextContext _dustingLevelsHeaderTextContext = new("details_dust_levels_header", ArtifactHallLocaleSettings.ArtifactHallCategory);

    protected override void OnDidBindContext()
    {
        OnClick(_upgradeButtonWidget, OnUpgradeButtonClicked);
        UpdateRequirementsList();
        Hear(Context.Project.DirtyFlagsObservable, OnRequirementsChanged, ResearchProject.DirtyFlagsConsts.Requirements);
        Hear(ref StarbaseEvents.OnStarbaseModulesChange, OnModulesChanged);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _rarity.Name((int)Context.Rarity);
        if (Context.IdRefs is { } ids)
        {
            _name.Name(ids.LocaId);
            _description.Name(ids.LocaId);
            _lore.Name(ids.LocaId);
        }

        if (_textScrollRect != null)
            _textScrollRect.VerticalPosition = 1;
        _level.SetTextParameters(LevelColour().ToHex(), Context.CurrentLevel, Context.MaxLevel);
        _progressBar.Present(this, Context.CurrentLevelProgress);
        UpdateState();
        ShowButton();
        _currentBuffWidget.SetShown(Context.Project.HasBuffs);
        if (ResearchProjectUtils.GetCurrentUpgradeData(Context.Project) is { } upgrade)
            _currentBuffWidget.Present(this, upgrade);
        ListLevels();
    }

    protected override void ClearWidgetData()
    {
        _progressBar.Drop();
        _currentBuffWidget.Drop();
        _requirementsList.ClearContents();
        _levelsList.ClearContents();
    }

    Color LevelColour()
    {
        var entry = _colourDatabase.GetEntryForIdentifier(Context.IsDustingLevel ? ArtifactLevelDustingColorId : ArtifactLevelNormalColorId);
        return entry?.Asset ?? Color.White;
    }

    void UpdateState()
    {
        _animator.SetIntegerSafe(s_rarity, (int)Context.Rarity);
        _animator.SetBoolSafe(s_isLocked, Context.IsLocked);
        _animator.SetBoolSafe(s_canUpgrade, Context.CanUpgrade);
        _animator.SetBoolSafe(s_isMaxLevel, Context.IsMaxLevel);
        _animator.SetIntegerSafe(s_level, Context.CurrentLevel);
        _animator.SetBoolSafe(s_hasEnoughResources, Context.HasEnoughResources);
        _animator.SetBoolSafe(s_requirementsMet, Context.AreRequirementsMet());
        _animator.SetBoolSafe(s_isNextLevelDusting, Context.DoesNextLevelRequireDust);
    }

    void ShowButton()
    {
        _upgradeButtonWidget.OverrideTextContext(Context.CanUpgrade && Context.IsLocked ? _localeSettings.UnlockArtifactButtonContext
            : Context.CanUpgrade || Context.DoesNextLevelRequireDust ? _localeSettings.UpgradeArtifactButtonContext
            : _localeSettings.CollectArtifactButtonContext);
        _upgradeButtonWidget.OverrideLayout(Context.DoesNextLevelRequireDust ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly);
        _upgradeButtonWidget.OverrideResourceContext(Context.UpgradeResourceData);
        _upgradeButtonWidget.SemaphoreButtonListener.SetSemaphoreIdentifiers(0, Context.Id);
        // Whoever lacks pieces or dust is led to them by the press.
        _upgradeButtonWidget.OverrideInteractable(Context.AreRequirementsMet());
        _upgradeButtonWidget.SetOffReason(RequirementTexts.NameMissing(Context.GetRequirements()));
        _upgradeButtonWidget.RefreshAppearance();
    }

    void ListLevels()
    {
        if (Context.MaxLevel == 0)
            return;

        var buff = Context.Project.Buffs.FirstOrDefault();
        var rows = Enumerable.Range(1, Context.MaxLevel)
            .Select(level => new ArtifactUpgradeContext(level, Context.Project.GetMilitaryMightOnLevel(level), buff != null, buff?.GetValueAtRank(level) ?? 0,
            level >= Context.DustingLevel, level == Context.CurrentLevel)).ToList();
        List<SimpleTuple<int, object>> headers = [new(0, new ArtifactUpgradeHeaderContext(_mainHeaderTextContext, false))];
        if (Context.MaxLevel >= Context.DustingLevel)
            headers.Add(new(Context.DustingLevel - 1, new ArtifactUpgradeHeaderContext(_dustingLevelsHeaderTextContext, true)));
        _levelsList.ClearAndGenerateContents(this, rows, headers);
    }

    void OnRequirementsChanged(int flags) => UpdateRequirementsList();

    /// <summary>A larger hall may be what was missing.</summary>
    void OnModulesChanged(List<int> modules)
    {
        UpdateState();
        ShowButton();
        UpdateRequirementsList();
    }

    void UpdateRequirementsList()
    {
        if (!Context.AreRequirementsMet())
            _requirementsList.ClearAndGenerateContents(this, Context.GetRequirements().ToList());
    }

    void OnUpgradeButtonClicked() => ArtifactHallManager.Instance.UpgradeArtifact(Context);
}
