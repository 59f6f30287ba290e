using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Leafs through all that a tech can become. The player's own stays as it is.</summary>
public class ForbiddenTechDetailsPopupViewController : ViewController<ForbiddenTechDetailsPopupContext>
{
    const int LevelOrTier = ForbiddenTech.DirtyFlagsConsts.LEVEL | ForbiddenTech.DirtyFlagsConsts.TIER;

    [Stored(Optional = true)] ScrollView? _scrollRect;
    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] TextLocalizer? _level;
    [Stored(Optional = true)] TextLocalizer? _tier;
    [Stored(Optional = true)] TextLocalizer? _descriptionText;
    [Stored(Optional = true)] ImageSelector? _tokenImage;
    [Stored(Optional = true)] BaseListContainer? _buffsDotList;
    [Stored(Optional = true)] BaseListContainer? _buffsList;
    [Stored(Optional = true)] GenericButtonWidget? _maxLevelButton;
    [Stored(Optional = true)] GenericButtonWidget? _maxTierButton;
    [Stored(Optional = true)] GenericButtonWidget? _increaseLevelButton;
    [Stored(Optional = true)] GenericButtonWidget? _decreaseLevelButton;
    [Stored(Optional = true)] GenericButtonWidget? _increaseTierButton;
    [Stored(Optional = true)] GenericButtonWidget? _decreaseTierButton;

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
        base.OnDidBindCanvasContext();
        Tech.DirtyFlagsObservable.Subscribe(OnTechChanged, LevelOrTier);
        if (_name != null)
            _name.SetIdentifierParams(Spec.IdRefs.LocaId);
        if (_descriptionText != null)
            _descriptionText.SetIdentifierParams(Spec.IdRefs.LocaId);
        if (_tokenImage != null)
            _tokenImage.SetIdentifierParams(Spec.IdRefs.ArtId);
        if (_buffsList != null)
            _buffsList.ClearAndGenerateContents(null, CanvasContext.BuffListContext);
        if (_buffsDotList != null)
            _buffsDotList.ClearAndGenerateContents(null, CanvasContext.BuffDotListContext);
        foreach (var (button, onClick, _) in Steps)
        {
            if (button != null)
                button.SubscribeToOnClick(onClick);
        }

        ShowLevelAndTier();
        if (_scrollRect != null)
            _scrollRect.VerticalPosition = 1;
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        base.OnAboutToReleaseCanvasContext();
        Tech.DirtyFlagsObservable.Unsubscribe(OnTechChanged);
        if (_buffsList != null)
            _buffsList.ClearContents();
        if (_buffsDotList != null)
            _buffsDotList.ClearContents();
        foreach (var (button, onClick, _) in Steps)
        {
            if (button != null)
                button.UnsubscribeFromOnClick(onClick);
        }
    }

    void OnTechChanged(int dirtyFlags) => ShowLevelAndTier();

    void ShowLevelAndTier()
    {
        if (_level != null)
            _level.SetTextParameters(Tech.Level, Spec.GetMaxLevelForTier(Tech.Tier));
        if (_tier != null)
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
