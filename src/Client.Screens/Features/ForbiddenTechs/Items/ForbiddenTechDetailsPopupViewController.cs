using System;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Leafs through all that a tech can become. The player's own stays as it is.</summary>
public class ForbiddenTechDetailsPopupViewController : ViewController<ForbiddenTechDetailsPopupContext>
{
    const int LevelOrTier = ForbiddenTech.DirtyFlagsConsts.LEVEL | ForbiddenTech.DirtyFlagsConsts.TIER;

    [Stored(Optional = true)] ScrollView? _scrollRect;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _level;
    [Stored] TextLocalizer _tier;
    [Stored] TextLocalizer _descriptionText;
    [Stored] ImageSelector _tokenImage;
    [Stored] BaseListContainer _buffsDotList;
    [Stored] BaseListContainer _buffsList;
    [Stored] GenericButtonWidget _maxLevelButton;
    [Stored] GenericButtonWidget _maxTierButton;
    [Stored] GenericButtonWidget _increaseLevelButton;
    [Stored] GenericButtonWidget _decreaseLevelButton;
    [Stored] GenericButtonWidget _increaseTierButton;
    [Stored] GenericButtonWidget _decreaseTierButton;

    ForbiddenTech Tech => CanvasContext.ForbiddenTech;
    ForbiddenTechSpec Spec => Tech.ForbiddenTechSpec!;

    (GenericButtonWidget? Button, Action OnClick, Func<bool> IsOn)[] Steps =>
    [
        (_maxLevelButton, MaxLevel, () => !Tech.IsAtMaxLevelForCurrentTier()),
        (_increaseLevelButton, IncreaseLevel, () => !Tech.IsAtMaxLevelForCurrentTier()),
        (_decreaseLevelButton, DecreaseLevel, () => !Tech.IsAtMinLevelForCurrentTier()),
        (_maxTierButton, MaxTier, () => !Tech.IsMaxed()),
        (_increaseTierButton, IncreaseTier, () => !Tech.IsAtMaxTier()),
        (_decreaseTierButton, DecreaseTier, () => Tech.Tier > 1)
    ];

    protected override void OnDidBindCanvasContext()
    {
        Hear(Tech.DirtyFlagsObservable, OnTechChanged, LevelOrTier);
        _name.SetIdentifierParams(Spec.IdRefs.LocaId);
        _descriptionText.SetIdentifierParams(Spec.IdRefs.LocaId);
        _tokenImage.SetIdentifierParams(Spec.IdRefs.ArtId);
        _buffsList.ClearAndGenerateContents(null, CanvasContext.BuffListContext);
        _buffsDotList.ClearAndGenerateContents(null, CanvasContext.BuffDotListContext);
        foreach (var (button, onClick, _) in Steps)
            OnClick(button, onClick);

        ShowLevelAndTier();
        if (_scrollRect != null)
            _scrollRect.VerticalPosition = 1;
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _buffsList.ClearContents();
        _buffsDotList.ClearContents();
    }

    void OnTechChanged(int dirtyFlags) => ShowLevelAndTier();

    void ShowLevelAndTier()
    {
        _level.SetTextParameters(Tech.Level, Spec.GetMaxLevelForTier(Tech.Tier));
        _tier.SetTextParameters(Tech.Tier, Spec.TierMax);
        foreach (var (button, _, isOn) in Steps)
        {
            if (button != null)
                button.OverrideInteractable(isOn());
        }
    }

    void MaxLevel() => Turn(Tech.Tier, (int)Spec.GetMaxLevelForTier(Tech.Tier));
    void MaxTier() => Turn(Spec.TierMax, Spec.GetMaxLevel());
    void IncreaseLevel() => Turn(Tech.Tier, Tech.IsAtMaxLevelForCurrentTier() ? Tech.Level : Tech.Level + 1);
    void DecreaseLevel() => Turn(Tech.Tier, Tech.IsAtMinLevelForCurrentTier() ? Tech.Level : Tech.Level - 1);

    void IncreaseTier()
    {
        if (!Tech.IsAtMaxTier())
            Turn(Tech.Tier + 1, FirstLevelOf(Tech.Tier + 1));
    }

    void DecreaseTier()
    {
        if (Tech.Tier > 1)
            Turn(Tech.Tier - 1, FirstLevelOf(Tech.Tier - 1));
    }

    int FirstLevelOf(int tier) => tier == 1 ? 1 : (int)Spec.GetMaxLevelForTier(tier - 1);

    void Turn(int tier, int level)
    {
        Tech.Tier = tier;
        Tech.UpdateLevel(level);
        Tech.DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
