using System.Collections;
using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>An artifact in the hall: what it does, or its story.</summary>
public class ArtifactHallInventoryItemWidget : Widget<Artifact>
{
    static readonly int s_rarity = NameHash.Of("Rarity");
    static readonly int s_isLocked = NameHash.Of("IsLocked");
    static readonly int s_isMaxLevel = NameHash.Of("IsMaxLevel");
    static readonly int s_canUpgrade = NameHash.Of("CanUpgrade");
    static readonly int s_isShowingInfo = NameHash.Of("IsShowingInfo");
    static readonly int s_isDustingLevel = NameHash.Of("IsDustingLevel");
    static readonly int s_isNextLevelDusting = NameHash.Of("IsNextLevelDusting");
    static readonly int s_isReady = NameHash.Of("IsReady");
    static readonly int s_lacksRequirement = NameHash.Of("LacksRequirement");

    static readonly LocaleTextContext s_allPieces = new("unlockable_message", ArtifactHallLocaleSettings.ArtifactHallCategory);

    [Stored] Animator _animator;

    /// <summary>The light in which it stands.</summary>
    [Stored] Animator _lightAnimator;
    [Stored] TextLocalizer _nameTextLocalizer;
    [Stored] TextLocalizer _descriptionTextLocalizer;
    [Stored] TextLocalizer _levelTextLocalizer;

    /// <summary>Takes the level's place until there is one.</summary>
    [Stored] TextLocalizer _piecesTextLocalizer;

    /// <summary>Says what the hall has to be like when all else is there.</summary>
    [Stored] TextLocalizer _needTextLocalizer;

    /// <summary>What the bonus is called.</summary>
    [Stored] TextLocalizer _bonusNameTextLocalizer;
    [Stored] TextLocalizer _currentBonusTextLocalizer;
    [Stored] TextLocalizer _nextBonusTextLocalizer;
    [Stored] ImageSelector _imageSelector;
    [Stored] Widget _progressBar;
    [Stored] LayoutGroup _bonusHorizontalLayout;
    [Stored(Optional = true)] ResourceWidget? _barResourceWidget;

    bool _isShowingInfo;
    Routine? _layout;

    protected override void OnDidBindContext()
    {
        if (DataProvider is ArtifactHallInventoryViewController hall)
        {
            _isShowingInfo = hall.IsShowingInfo;
            Hear(ref hall.InfoButtonClickedEvent, SetShowingInfo);
        }

        _barResourceWidget.Present(DataProvider, ArtifactHallManager.Instance.ArtifactDustResourceData);
    }

    protected override void OnAboutToReleaseContext()
    {
        StopRoutine(_layout);
        _layout = null;
        _barResourceWidget.Drop();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (Context.IdRefs is { } ids)
        {
            _nameTextLocalizer.Name(ids.LocaId);
            _descriptionTextLocalizer.Name(ids.LocaId);
            _imageSelector.MaterialIdentifierSuffix = Context.IsLocked ? "_locked" : "";
            _imageSelector.SetIdentifierParams(ids.ArtId);
        }

        _levelTextLocalizer.SetTextParameters(Context.CurrentLevel, Context.MaxLevel);
        if (Context.Project.Buffs.FirstOrDefault() is { } buff)
        {
            _bonusNameTextLocalizer.Name(buff.LocaId);
            _currentBonusTextLocalizer.SetTextParameters(Context.IsLocked ? 0 : buff.GetValueAtRank(Context.CurrentLevel));
            if (!Context.IsMaxLevel)
                _nextBonusTextLocalizer.SetTextParameters(buff.GetValueAtRank(Context.CurrentLevel + 1));
        }

        _piecesTextLocalizer.SetContext(Context.HasEnoughResources ? s_allPieces
            : new LocaleTextContext("pieces_missing", ArtifactHallLocaleSettings.ArtifactHallCategory) { TextParameters = [Context.UpgradeResourceCostData?.Shortfall.Amount ?? 0] });
        if (RequirementTexts.NameMissing(Context.GetRequirements()) is { } need)
            _needTextLocalizer.SetContext(need);
        _progressBar.Present(DataProvider, Context.CurrentLevelProgress);
        UpdateState();
        SetShowingInfo(_isShowingInfo);
    }

    protected override void ClearWidgetData()
    {
        _imageSelector.ClearIdentifierParams();
        _progressBar.Drop();
    }

    void UpdateState()
    {
        foreach (var animator in new[] { _animator, _lightAnimator })
        {
            animator.SetIntegerSafe(s_rarity, (int)Context.Rarity);
            animator.SetBoolSafe(s_isLocked, Context.IsLocked);
        }

        _lightAnimator.SetBoolSafe(s_isReady, Context.IsLocked && Context.CanUpgrade);
        _animator.SetBoolSafe(s_lacksRequirement, Context is { IsMaxLevel: false, HasEnoughResources: true, CanUpgrade: false });
        _animator.SetBoolSafe(s_isMaxLevel, Context.IsMaxLevel);
        _animator.SetBoolSafe(s_canUpgrade, Context.CanUpgrade);
        _animator.SetBoolSafe(s_isDustingLevel, Context.IsDustingLevel);
        _animator.SetBoolSafe(s_isNextLevelDusting, Context.DoesNextLevelRequireDust);
    }

    void SetShowingInfo(bool showInfo)
    {
        _isShowingInfo = showInfo;
        _animator.SetBoolSafe(s_isShowingInfo, showInfo);
        if (!IsActiveAndEnabled)
            return;
        StopRoutine(_layout);
        _layout = StartRoutine(LayOutBonus());
    }

    /// <summary>Lays out the texts, which have their width a frame later.</summary>
    IEnumerator LayOutBonus()
    {
        yield return null;
        UiLayout.RebuildNow(_bonusHorizontalLayout.UiTransform!);
        _layout = null;
    }
}
